// From the numbers and names of a broadcast to its sentence.
#include "features/social/ticker/BroadcastData.h"

#include "core/text/Locales.h"
#include "features/generals/AdmiralBaseData.h"
#include "features/social/ticker/BroadcastView.h"
#include "features/store/BagCardItemConfig.h"
#include "features/weapons/ClientWeaponTables.h"
#include "launcher/account/ServerInfo.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/text/Markup.h"
#include "social.pb.h"

#include <algorithm>
#include <climits>

using namespace platform;

namespace {

using Texts = std::vector<std::string>;

/// The operator's own, and the only one whose values may hold markup.
constexpr int SystemBroadId = 10000;

/// The values of a broadcast, counted from 1. One that is missing is empty.
struct Values {
    // A reference, not a copy, so a Values must not outlive the vector it was made from;
    // placeholdersOf makes one for a single call.
    const Texts& raw;

    int count() const { return static_cast<int>(raw.size()); }
    // Places start at 1, and the lower end isn't checked, so 0 must not be asked for. Each value
    // passes through PlayerName on its way out, so what the rules build from it is already markup;
    // only raw goes round that.
    std::string operator[](int place) const { return place <= count() ? PlayerName{raw[place - 1]}.asMarkup() : ""; }
    // A missing value and one that doesn't parse both become 0, which bossRewards reads as no
    // rewards.
    int number(int place) const { return wholePartInt(parseNumber((*this)[place]).value_or(0)); }
    /// The text whose key ends in that value.
    std::string text(const std::string& family, int place) const { return Locales::Get(family + (*this)[place]); }

    // An id without a card still gets a name, the default one, so the sentence has no gap.
    std::string item(int place) const {
        const auto* card = BagCardItemConfig::getCardConfigByItemId(number(place));
        return card ? card->name : Locales::Get("Default_CardName");
    }

    Texts all() const {
        Texts values;
        for (int place = 1; place <= count(); ++place)
            values.push_back((*this)[place]);
        return values;
    }
};

std::string nameOfWeapon(WeaponKind kind, int id) {
    const WeaponRow* row = weaponTables().find(kind, id);
    return row ? Locales::Get(row->name) : "";
}

/// Value 4 says how many pairs of item and count follow.
std::string bossRewards(const Values& v) {
    constexpr int first = 5;
    Texts rewards;
    // Ends at the promised number of pairs or when the values run out. With 8 values and a 2 in
    // place 4, the pairs start at places 5 and 7. With only 7 values, place 7 fails the second
    // test because its count would be missing, and one reward is left.
    for (int place = first; std::ssize(rewards) < v.number(first - 1) && place < v.count(); place += 2)
        rewards.push_back(v.item(place) + Locales::joint(" x") + v[place + 1]);
    return join(rewards, Locales::joint("、"));
}

// The rule for ids without a row: value 2 is an item's id and gives way to the item's name. With
// fewer than two values nothing is replaced.
Texts withItemAsSecond(const Values& v) {
    Texts values = v.all();
    if (values.size() >= 2)
        values[1] = v.item(2);
    return values;
}

struct Rule {
    int firstId, lastId;
    // The order of the result is what counts: its first text becomes v1 in the sentence, the
    // second v2, wherever they stood in the broadcast.
    Texts (*placeholders)(const Values&);
};

// clang-format off
/// The first that covers an id holds for it; all other ids name an item.
const Rule rules[] = {
    {INT_MIN, 100, [](const Values& v) { return v.all(); }},
    {400, 499, [](const Values& v) {
        const AdmiralBaseData* general = AdmiralBaseData::getAdmriaDataById(v.number(2));
        return Texts{v[1], general ? general->getName() : ""};
    }},
    {501, 501, [](const Values& v) { return Texts{v[1], nameOfWeapon(WeaponKind::Component, v.number(2))}; }},
    {502, 502, [](const Values& v) { return Texts{v[1], nameOfWeapon(WeaponKind::Signet, v.number(2))}; }},
    {503, 503, [](const Values& v) { return Texts{v[1], nameOfWeapon(WeaponKind::Book, v.number(2))}; }},
    {504, 599, [](const Values& v) { return Texts{v[1], std::string()}; }},
    {601, 601, [](const Values& v) { return v.count() < 4 ? Texts{} : Texts{v[1], v[2], v[3], v[1], v.text("arena_res", 4)}; }},
    {602, 602, [](const Values& v) { return v.count() < 2 ? Texts{} : Texts{v[1], v.text("arena_winDesc_", 2), v[2]}; }},
    {603, 609, [](const Values&) { return Texts{}; }},
    {650, 650, [](const Values& v) { return Texts{v[1], v.text("military_rank_name_", 2), v[3]}; }},
    {701, 701, [](const Values& v) { return Texts{v.text("wBossTitle", 1)}; }},
    {702, 702, [](const Values& v) { return Texts{v.text("worldBossName", 1)}; }},
    {704, 704, [](const Values& v) { return Texts{v[2], v.text("worldBossName", 1)}; }},
    {705, 705, [](const Values& v) { return Texts{v[2], v.text("towerType", 3), bossRewards(v), v.text("worldBossName", 1)}; }},
    {SystemBroadId, SystemBroadId, [](const Values& v) { return v.raw; }},
};
// clang-format on

TextValues placeholdersOf(const BroadcastDataItem& item) {
    // Both ends of a row belong to it. Id 503 gets the name of a Book, while 504 falls to the row
    // that reaches to 599. Ids between the rows, such as 500 or 703, find none and go to
    // withItemAsSecond.
    const Rule* rule = std::ranges::find_if(
        rules, [&](const Rule& row) { return item.msgid >= row.firstId && item.msgid <= row.lastId; });
    TextValues placeholders;
    // The name is built from the size before the push, so the first value is v1, not v0.
    for (std::string& value : (rule == std::end(rules) ? withItemAsSecond : rule->placeholders)({item.msg}))
        placeholders.push_back({'v' + std::to_string(placeholders.size() + 1), std::move(value)});
    return placeholders;
}

std::string serverTag(int serverId) {
    // An empty tag makes the mark in the sentence vanish, brackets and all.
    if (serverId == BroadcastDataItem::noServer)
        return {};
    // The name goes into markup here, so it has to be escaped; otherwise a "<" in it would be read
    // as a tag.
    return "<font color=\"#99FF00\">[" + escapeMarkup(ServerInfo::getServerNameByServerId(serverId)) + "]</font>";
}

} // namespace

BroadcastDataItem BroadcastDataItem::from(const wire::RseBroadcast& message) {
    return {message.msgid(), {message.msg().begin(), message.msg().end()}, message.serverid()};
}

std::string BroadcastView::broadcastContentDeal(const BroadcastDataItem& item) {
    const std::string key = "broadcast_message_" + std::to_string(item.msgid);
    const std::string text = Locales::Get(key, placeholdersOf(item));
    // A key that comes back unchanged counts as a text that doesn't exist, and broadcast_message_0
    // stands in, without values or server.
    if (text == key)
        return Locales::Get("broadcast_message_0");
    // The server is not one of the numbered values, so its mark is filled in afterwards, and only
    // where it first occurs.
    return replaceFirst(text, "#serverName#", serverTag(item.serverid));
}
