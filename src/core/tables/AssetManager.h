#pragma once

#include "core/rules/Table.h"

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

/// The client's data tables by name. A copy that the server sent wins over the one that the build embedded.
class AssetManager {
public:
    /// The table's rows, read when they are first asked for.
    template <class Row>
    static const Table<Row>& table() {
        static const Table<Row> rows(getDat(Row::table).value_or(""));
        return rows;
    }

    /// The table's text, for `DocumentReader`. Whenever there is none, a warning says why.
    static std::optional<std::string> getDat(std::string_view name);
    /// Nothing if the document is missing or not well-formed.
    static std::optional<pugi::xml_document> getXml(std::string_view name);
    /// The same, since each embedded copy knows whether it is enciphered.
    static std::optional<pugi::xml_document> getEncXml(std::string_view name) { return getXml(name); }
};
