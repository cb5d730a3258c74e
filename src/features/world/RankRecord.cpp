/*
 * Turns the JSON rows of the rank lists into records, the records into table cells, and the
 * player's own standing into the lines shown with a list. The reading resolves the key names that
 * differ between kinds, so that the later steps need only the record's kind. A row passes through
 * the reader once and is dropped there if it is unusable. The player's own lines come from the
 * live state of the game instead, except that a general's name and score are taken from the list
 * if the player's place is found in it.
 */
#include "features/world/RankRecord.h"

#include "core/global/Formats.h"
#include "core/global/Player.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/generals/AdmiralBaseData.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralValues.h"
#include "features/guild/GuildInfoManager.h"
#include "features/weapons/FightPointSystem.h"
#include "launcher/account/ServerInfo.h"

using namespace platform;

namespace {

// Needs a row that is an object, which read() makes sure of before its first call.
int numberAt(const Json& row, const char* key) {
    return toInt32(numberIn(row.value(key, Json())));
}

/// Nothing for a general whom the table lacks.
std::optional<std::string> generalNameIn(const Json& row) {
    // An id of 0 means that there is no general. That gives a text, not nothing, so the row is
    // kept.
    const int id = numberAt(row, "generalId");
    if (id == 0)
        return Locales::Get("hasNotGeneral");
    // An unknown id makes read() drop the whole row, whatever the kind of the list.
    const AdmiralBaseData* general = AdmiralBaseData::getAdmriaDataById(id);
    if (!general)
        return std::nullopt;
    return AdmiralResLogic::getNameByTrainLevelDesc(numberAt(row, "generalTrainLevel"), general->quality,
                                                    general->getName());
}

// The order here is the order of the columns after the place, and it differs by kind: the guild
// list puts the score before the names.
std::vector<std::string> cellsBehindThePlace(const RankRecord& record) {
    const std::string score = GLOBAL::FormatNumber(static_cast<double>(record.score));
    switch (record.kind) {
    case RankKind::FightPoint:
        return {record.userName, score};
    case RankKind::BattleGenerals:
        return {record.userName, score, std::to_string(record.generalBattleNum)};
    case RankKind::GeneralPoints:
        // The one kind whose cells are markup, as needHtmlText() says. The general's name is
        // markup already, so the player's name has to be converted to match.
        return {record.generalName, score, std::to_string(record.generalLevel), PlayerName{record.userName}.asMarkup()};
    case RankKind::GuildHonor:
        return {score, record.guildName, record.userName};
    case RankKind::PersonalHonor:
        return {record.userName, score, record.guildName};
    }
    // Reached only by a value outside the enumerators, since each of them returns above.
    return {};
}

// Without a guild both lines carry the same text, and the place is not shown at all.
std::vector<std::string> ownGuildValues(RankKind kind, const std::string& place) {
    GuildInfoManager& guild = GuildInfoManager::getInstance();
    if (!guild.hasGuild())
        return {Locales::Get("hasNoGuildData"), Locales::Get("hasNoGuildData")};
    return {place, GLOBAL::FormatNumber(kind == RankKind::GuildHonor ? guild.getRankListGuildInfo().guildHonor
                                                                     : guild.getRankListPersonalInfo().honor)};
}

} // namespace

std::optional<RankRecord> RankRecord::read(RankKind kind, const Json& row) {
    if (!row.is_object())
        return std::nullopt;
    const std::optional<std::string> generalName = generalNameIn(row);
    if (!generalName)
        return std::nullopt;
    // The literals differ in length, but each pair deduces to two `const char*`, which gives the
    // branches of the conditional one common type.
    const auto [nameKey, scoreKey] = kind == RankKind::GuildHonor      ? std::pair{"cname", "ghonor"}
                                     : kind == RankKind::PersonalHonor ? std::pair{"uname", "uhonor"}
                                                                       : std::pair{"name", "score"};
    return RankRecord{.kind = kind,
                      .top = numberAt(row, "top"),
                      .uid = textAt(row, "uid"),
                      .userName = textAt(row, nameKey),
                      .serverName = ServerInfo::getServerNameByServerId(numberAt(row, "sid")),
                      .score = numberAt(row, scoreKey),
                      .generalBattleNum = numberAt(row, "admiralNum"),
                      .generalName = *generalName,
                      .generalLevel = numberAt(row, "generalLevel"),
                      .guildName = textAt(row, "gname")};
}

// For a fight point row at place 3 in the list of all servers the cells are "3", the player's
// name, the score and the server's name.
std::vector<std::string> RankRecord::getRanklistShowData(RankChannel channel) const {
    std::vector<std::string> cells = cellsBehindThePlace(*this);
    cells.insert(cells.begin(), std::to_string(top));
    // Only here do rows from different servers meet, so only here is the server's name added. It
    // follows the other cells in being markup or plain text.
    if (channel == RankChannel::AllServers)
        cells.push_back(needHtmlText() ? PlayerName{serverName}.asMarkup() : serverName);
    return cells;
}

// A `top` of 0 becomes a text in place of a number, and the first line is the place for each kind,
// unless a guild list finds the player without a guild.
std::vector<std::string> ownRankValues(RankKind kind, int top, const std::vector<RankRecord>& list) {
    const std::string place = top == 0 ? Locales::Get("NotOnTheList") : std::to_string(top);
    switch (kind) {
    case RankKind::FightPoint:
        return {place, GLOBAL::FormatNumber(FightPointSystem::getMyFightPoint())};
    case RankKind::BattleGenerals: {
        const auto [count, score] = AdmiralSystem::getAdmiralNumAndScore(BASE::_loginID);
        return {place, std::to_string(count), GLOBAL::FormatNumber(score)};
    }
    // Three sources in turn: the row of the list at the player's own place, then the best general
    // that the game knows of, then a text with a score of "0". The test for `top > 0` keeps a
    // player who is not ranked from matching a row whose place was read as 0.
    case RankKind::GeneralPoints:
        // The server has ranked all of them; the game may not have seen more than those who are posted.
        if (const auto own = std::ranges::find(list, top, &RankRecord::top); top > 0 && own != list.end())
            return {place, own->generalName, GLOBAL::FormatNumber(own->score)};
        if (const std::optional<AdmiralOptData> best = AdmiralSystem::getTopScoreAdmiralData())
            return {place, AdmiralResLogic::getNameDesc(*best), GLOBAL::FormatNumber(AdmiralSystem::calcuScore(*best))};
        return {place, Locales::Get("hasNotGeneral"), "0"};
    // Both honour lists end here.
    default:
        return ownGuildValues(kind, place);
    }
}
