#pragma once

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

/// Reads the tables that are XML, and finds their records: the children named "node".
class XMLParser {
public:
    /// Nothing if the text is not well-formed.
    static std::optional<pugi::xml_document> parse(std::string_view text) {
        pugi::xml_document document;
        if (!document.load_buffer(text.data(), text.size()))
            return std::nullopt;
        return document;
    }

    /// The first record that fits; an empty node if none does.
    static pugi::xml_node getXMLById(pugi::xml_node table, const std::string& id) {
        return table.find_child_by_attribute("node", "id", id.c_str());
    }
    static pugi::xml_node getXMLByKey(pugi::xml_node table, const std::string& key) {
        return table.find_child_by_attribute("node", "key", key.c_str());
    }
};
