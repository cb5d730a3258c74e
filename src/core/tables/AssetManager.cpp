#include "core/tables/AssetManager.h"

#include "core/tables/DataManager.h"
#include "core/tables/EmbeddedTables.h"
#include "core/tables/XMLParser.h"
#include "platform/foundation/Log.h"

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

} // namespace

std::optional<std::string> AssetManager::getDat(std::string_view name) {
    if (name.empty())
        return std::nullopt;
    std::optional<std::string> sent = DataManager::getInstance().getData(serverNameOf(name));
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

std::string_view AssetManager::serverNameOf(std::string_view name) {
    const auto other = FILE_NAME_TRANSFER.find(name);
    return other == FILE_NAME_TRANSFER.end() ? name : other->second;
}
