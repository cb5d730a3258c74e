#pragma once

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

/// Reads the tables that are XML.
class XMLParser {
public:
    /// Nothing if the text is not well-formed.
    static std::optional<pugi::xml_document> parse(std::string_view text) {
        pugi::xml_document document;
        if (!document.load_buffer(text.data(), text.size()))
            return std::nullopt;
        return document;
    }
};
