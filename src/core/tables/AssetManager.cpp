/*
 * Looks up a table's text, first among the server's files and then in the embedded copies, and
 * parses it as XML on request.
 */
#include "core/tables/AssetManager.h"

#include "core/rules/EmbeddedTables.h"
#include "core/tables/DataManager.h"
#include "core/tables/XMLParser.h"
#include "platform/foundation/Log.h"

std::optional<std::string> AssetManager::getDat(std::string_view name) {
    if (name.empty())
        return std::nullopt;
    std::optional<std::string> sent = DataManager::getInstance().getData(EmbeddedTables::serverNameOf(name));
    // An empty copy from the server counts as none, so the embedded one is read.
    return sent && !sent->empty() ? sent : EmbeddedTables::read(name);
}

std::optional<pugi::xml_document> AssetManager::getXml(std::string_view name) {
    const auto text = getDat(name);
    if (!text)
        return std::nullopt;
    auto document = XMLParser::parse(*text);
    if (!document)
        platform::warn("the table \"" + std::string(name) + "\" is not well-formed XML");
    return document;
}
