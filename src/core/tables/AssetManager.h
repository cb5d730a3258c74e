#pragma once

#include <optional>
#include <pugixml.hpp>
#include <string>
#include <string_view>

/// The client's data tables by name. A copy that the server sent wins over the one that the build embedded.
/// The server's own code takes its tables from `EmbeddedTables`, which knows nothing of the client's state.
class AssetManager {
public:
    /// The table's text, for `DocumentReader`. Whenever there is none, a warning says why.
    static std::optional<std::string> getDat(std::string_view name);
    /// Nothing if the document is missing or not well-formed.
    static std::optional<pugi::xml_document> getXml(std::string_view name);
    /// The same, since each embedded copy knows whether it is enciphered.
    static std::optional<pugi::xml_document> getEncXml(std::string_view name) { return getXml(name); }

    /// What the server calls the file that replaces the table, without its extension.
    static std::string_view serverNameOf(std::string_view name);
};
