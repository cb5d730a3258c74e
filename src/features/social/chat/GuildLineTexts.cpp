// From the names and numbers of a guild line to its sentence.
#include "features/social/chat/GuildChatInfoManager.h"

#include "core/functions/Calendar.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/guild/GuildInfoManager.h"
#include "features/social/chat/ChatLines.h"
#include "features/store/ItemNames.h"
#include "social.pb.h"

namespace {

// ---- The ways to read an entry ----

namespace readAs {

int integerIn(const std::string& entry) {
    // Entries travel as text; this cuts the number down to 32 bits for the readers that need a
    // whole one.
    return toInt32(toNumber(entry));
}

// A pointer to the function, so that the tables below can name it like the other readers. Names
// written by players are read with it.
constexpr auto text = ChatLines::asSaid;

// Gives bare digits to be joined to a text key: an entry of 2 read by result leads to
// "GuildFightResult_2".
std::string code(const std::string& entry) {
    return std::to_string(integerIn(entry));
}
std::string integer(const std::string& entry) {
    return TextValue(integerIn(entry)).text;
}
// Unlike integer, this does not pass through 32 bits; the amounts of a donation are read with it.
std::string number(const std::string& entry) {
    return TextValue(toNumber(entry)).text;
}
std::string date(const std::string& entry) {
    return GlobalFunction::getShortDate(integerIn(entry));
}
std::string rank(const std::string& entry) {
    return GlobalFunction::getRankNameByLevel(integerIn(entry));
}
std::string position(const std::string& entry) {
    return GlobalFunction::getGuildRankNameByLevel(integerIn(entry));
}
std::string gift(const std::string& entry) {
    return GlobalFunction::getGuildGiftName(integerIn(entry));
}
std::string result(const std::string& entry) {
    return Locales::Get("GuildFightResult_" + code(entry));
}
std::string achievement(const std::string& entry) {
    return Locales::Get("GuildFightAchieve_" + code(entry));
}
std::string resource(const std::string& entry) {
    return Locales::Get("contribute_Res_" + code(entry));
}

} // namespace readAs

// ---- Which entry, read in which way, fills which placeholder ----

struct Reading {
    // Counts from 0 into the message's entries. One entry may appear in several readings.
    int entry;
    std::string (*read)(const std::string&);
    const char* placeholder;
};

/// Empty for a line that tells of no event.
std::vector<Reading> readingsOf(GuildLine kind) {
    using namespace readAs;
    // The kind is cast straight from the wire and may have no name in the enum; such a number ends
    // in the default branch.
    switch (kind) {
    case GuildLine::Fight:
    case GuildLine::Defence:
        // Entry 3, the result, is read twice, once for v10 and once for v11. The placeholders
        // follow the sentence and not the order of the entries, so a number in one column says
        // nothing about the other.
        return {{0, text, "v3"},         {1, rank, "v1"},      {2, position, "v2"}, {3, result, "v10"},
                {3, achievement, "v11"}, {4, integer, "v12"},  {5, integer, "v13"}, {6, integer, "v14"},
                {7, integer, "v15"},     {8, text, "v6"},      {9, integer, "v5"},  {10, text, "v9"},
                {11, rank, "v7"},        {12, position, "v8"}, {13, date, "v4"}};
    case GuildLine::LevelUp:
        return {{0, integer, "v2"}, {1, date, "v1"}};
    case GuildLine::PostOpened:
        return {{0, position, "v2"}, {1, date, "v1"}};
    case GuildLine::OfficerChange:
        // The fourth entry, appointed or dismissed, is missing here because it fills no
        // placeholder; keyOfEvent uses it to pick the sentence.
        return {{0, text, "v1"}, {1, position, "v2"}, {2, date, "v3"}};
    case GuildLine::GiftUnlocked:
        return {{0, gift, "v1"}, {1, date, "v2"}};
    case GuildLine::Donation:
        // Entry 1 is a code for what was given and becomes a name, while entries 2 to 6 are
        // amounts.
        return {{0, text, "v1"},   {1, resource, "v4"}, {2, number, "v3"}, {3, number, "v7"},
                {4, number, "v8"}, {5, number, "v5"},   {6, number, "v6"}, {7, date, "v2"}};
    case GuildLine::Expulsion:
    case GuildLine::Abdication:
        return {{0, text, "v1"}, {1, date, "v2"}};
    case GuildLine::LeaderOusted:
        // The new leader comes first in the message but fills v2; the old one fills v1.
        return {{0, text, "v2"}, {1, text, "v1"}, {2, date, "v3"}};
    default:
        // Chat lands here too. The empty list is what tells convertMsgToString to write the line
        // as ordinary speech, so an event needs at least one reading.
        return {};
    }
}

std::string keyOfEvent(const wire::RseGuildChannelMsg& message) {
    constexpr int variantEntry = 3;
    const std::string key = "GuildChatInfo_" + std::to_string(message.msgtype());
    if (static_cast<GuildLine>(message.msgtype()) != GuildLine::OfficerChange)
        return key;
    // A dismissal gives "GuildChatInfo_5_2". If the message has no fourth entry, it is told as an
    // appointment, with "_1", and the size is tested first so that msg is never asked for an entry
    // that is not there.
    return key + '_' + (message.msg_size() > variantEntry ? readAs::code(message.msg(variantEntry)) : "1");
}

/// "[NameRank(Position)]: text".
std::string ConvertToNormalChat(const wire::RseGuildChannelMsg& message) {
    // The name and the text are cleaned separately, and the brackets are added afterwards.
    std::string speaker =
        ChatLines::asSaid(message.username()) + GlobalFunction::getRankNameByLevel(message.armyrank());
    // An ordinary member's position is left out, and with it the parentheses.
    if (message.guildrank() != GuildInfoManager::NormalPosition)
        speaker += '(' + GlobalFunction::getGuildRankNameByLevel(message.guildrank()) + ')';
    // A message without entries still gives a line, with nothing after the colon.
    const std::string said = message.msg().empty() ? "" : ChatLines::asSaid(message.msg(0));
    return '[' + speaker + ']' + Locales::joint(":") + said;
}

} // namespace

std::string GuildChatInfoManager::convertMsgToString(const wire::RseGuildChannelMsg& message) {
    const std::vector<Reading> readings = readingsOf(static_cast<GuildLine>(message.msgtype()));
    if (readings.empty())
        return ConvertToNormalChat(message);
    TextValues values;
    // A message that is too short gives empty values for the entries it lacks, so every
    // placeholder of the kind is still filled.
    for (const auto& [entry, read, placeholder] : readings)
        values.push_back({placeholder, entry < message.msg_size() ? read(message.msg(entry)) : ""});
    return Locales::Get(keyOfEvent(message), values);
}
