#include "core/tables/AssetManager.h"

#include "core/Debug.h"
#include "core/tables/DataManager.h"
#include "core/tables/EmbeddedTables.h"
#include "core/tables/XMLParser.h"

#include <map>

namespace {

const std::map<std::string_view, std::string_view> FILE_NAME_TRANSFER{
    {"freshtarget", "fresh_target"},
    {"AdmiralBaseData", "AdmiralData"},
    {"AdmiralCountData", "AdmiralCount"},
    {"AdmiralTrainUpgradeData", "AdmiralTrainUpgrade"},
    {"AdmiralUpgradeData", "AdmiralUpgrade"},
    {"AdmiralVisitData", "AdmiralVisit"},
    {"SkillInfoData", "SkillInfo"},
    {"VelmarRewardData", "VelmarReward"},
    {"NPCGroupCustomData", "ArmyGroupCustom"},
    {"NPCGroupSetData", "ArmyGroupSet"},
};

/// An empty file replaces nothing.
std::optional<std::string> sentByServer(std::string_view name) {
    if (name.empty())
        return std::nullopt;
    std::optional<std::string> text = DataManager::getInstance().getData(AssetManager::serverNameOf(name));
    return text && !text->empty() ? text : std::nullopt;
}

} // namespace

std::optional<std::string> AssetManager::getDat(std::string_view name) {
    if (auto text = sentByServer(name))
        return text;
    if (auto text = EmbeddedTables::read(name))
        return text;
    Debug::log("AssetManager, can't find dat:" + std::string(name));
    return std::nullopt;
}

std::optional<pugi::xml_document> AssetManager::getXml(std::string_view name) {
    if (const auto text = sentByServer(name))
        return XMLParser::parse(*text);
    if (const auto text = EmbeddedTables::copyOf(name))
        return XMLParser::parse(*text);
    Debug::log("AssetManager, can't find xml:" + std::string(name));
    return std::nullopt;
}

std::optional<pugi::xml_document> AssetManager::getEncXml(std::string_view name) {
    const auto text = getDat(name);
    return text ? XMLParser::parse(*text) : std::nullopt;
}

std::string_view AssetManager::serverNameOf(std::string_view name) {
    const auto other = FILE_NAME_TRANSFER.find(name);
    return other == FILE_NAME_TRANSFER.end() ? name : other->second;
}
