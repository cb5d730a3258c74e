/*
 * Reads the guild tables once, in the constructor of `GuildTables`, and answers lookups from them
 * afterwards. Levels, positions and gifts are found by the place of their row, so the order of the
 * rows is part of the data; prices and shares of fights are found by their id. Lookups that return
 * a pointer give null without a row, and those that return a row by value give one with its
 * defaults, so that callers can reckon with it unchecked. The `columns` functions at the end tie
 * the names of the columns to the fields.
 */
#include "features/guild/rules/GuildTables.h"

#include "platform/foundation/Strings.h"

#include <array>

namespace {

/// Counts from 1.
template <class Row>
const Row* rowNumber(int number, const Table<Row>& table) {
    // Number 1 is `rows()[0]`. The pointer leads into the table itself, so it holds only as long
    // as the table's rows stay as they are.
    return number >= 1 && number <= std::ssize(table.rows()) ? &table.rows()[number - 1] : nullptr;
}

// Returns a copy, so the result does not depend on the table any more.
template <class Row>
Row orNothing(const Row* row) {
    return row ? *row : Row{};
}

/// "7,1,8,2" is one of item 7 and two of item 8. A last number without a partner is passed over.
bool readRewards(std::string_view cell, QVGuildWelfareCfgItem& gift) {
    const std::vector<std::string> numbers = platform::split(cell, ",");
    // Testing `at + 1` keeps the second read within the list: with "7,1,8" the loop ends after the
    // first pair, and the 8 is never read.
    for (std::size_t at = 0; at + 1 < numbers.size(); at += 2) {
        QVGuildWelfareCfgItem::Reward reward;
        // The first cell that can't be read ends the work; pairs before it are already in the
        // gift.
        if (!readCell(numbers[at], reward.itemid) || !readCell(numbers[at + 1], reward.itemnum))
            return false;
        gift.rewardsVec.push_back(reward);
    }
    return true;
}

} // namespace

// Asks `textOf` for one text per table, under the name in `Row::table`, and in the order of the
// list below. The two fight tables are bound by their `Table` base, which is enough because
// `GuildFightTable` adds no data of its own.
GuildTables::GuildTables(const std::function<std::string(std::string_view)>& textOf) {
    const auto read = [&]<class... Row>(Table<Row>&... tables) { ((tables = Table<Row>(textOf(Row::table))), ...); };
    read(_levels, _createLimit, _positions, _gifts, _extraFights, _extraFightPrices, _shares);
}

// ---- Levels ----

int QVGuildCfgItem::seatsOf(int position) const {
    const std::array seats{s1, s2, s3, s4, s5, s6, s7};
    // Position 1 is `seats[0]`. Ordinary members, position 8, have no slots and get 0, as does a
    // number outside the range.
    return position >= LeaderPositionId && position <= MaxPosLv ? seats[position - 1] : 0;
}

const QVGuildCfgItem* QVGuildCfg::getGuildInfoByLv(int level) const {
    return rowNumber(level, _levels);
}

QVGuildCfgItem QVGuildCfg::levelOrNothing(int level) const {
    return orNothing(getGuildInfoByLv(level));
}

// Compares each level with the one before it and lists a slot for each seat gained. If a position
// has 1, 1 and 3 seats at levels 1 to 3, it yields one slot of level 1 and two of level 3.
std::vector<QVGuildCfg::Slot> QVGuildCfg::getPosCfgArray() const {
    std::vector<Slot> slots;
    for (int position = LeaderPositionId; position <= MaxPosLv; ++position) {
        for (int level = 1; level <= getMaxGuildLv(); ++level) {
            // Level 0 has no row and counts as noughts, so all seats of level 1 are new.
            const int added = levelOrNothing(level).seatsOf(position) - levelOrNothing(level - 1).seatsOf(position);
            // A count that falls would be negative here, and as a number of copies it must not be;
            // it adds nothing.
            slots.insert(slots.end(), std::max(added, 0), {position, level});
        }
    }
    return slots;
}

// ---- Positions, gifts and founding ----

const QVGuildPositionCfgItem* QVGuildPositionCfg::getPosition(int position) const {
    return rowNumber(position, _positions);
}

QVGuildPositionCfgItem QVGuildPositionCfg::rightsOf(int position) const {
    return orNothing(getPosition(position));
}

// Searches from the lowest position upwards and stops at the first that may unlock gifts. The
// leader is the answer if no other position may, without a look at the leader's own row.
int QVGuildPositionCfg::getLowPositionToUnlock() const {
    for (int position = getPosCnt(); position > LeaderPositionId; --position) {
        if (rightsOf(position).canUnlockWelfare)
            return position;
    }
    return LeaderPositionId;
}

const QVGuildWelfareCfgItem* QVGuildWelfareCfg::getWelfareByLv(int giftLv) const {
    return rowNumber(giftLv, _gifts);
}

std::vector<QVGuildWelfareCfgItem> QVGuildWelfareCfg::getGiftsByLv(int guildLevel) const {
    std::vector<QVGuildWelfareCfgItem> opening;
    // Keeps the order of the table. A level that opens nothing gives an empty list.
    std::ranges::copy_if(gifts(), std::back_inserter(opening),
                         [guildLevel](const QVGuildWelfareCfgItem& gift) { return gift.openLv == guildLevel; });
    return opening;
}

GuildCreateLimitCfg GuildTables::createLimit() const {
    return orNothing(rowNumber(1, _createLimit));
}

// ---- Fights ----

const GuildExtraFightCfg* GuildTables::extraFights() const {
    return rowNumber(1, _extraFights);
}

// There is no price if the table of extra fights or that of prices has no row.
std::optional<int> GuildTables::extraFightPrice(int purchasesMade) const {
    // The ids must run from 1 without a gap, because the number of different ids serves as the
    // last id. With ids 1 to 5, the third purchase (2 made) looks up id 3, and the ninth (8 made)
    // id 5.
    const auto* row = _extraFightPrices.getItemById(std::min(purchasesMade + 1, _extraFightPrices.getItemsCount()));
    return row && extraFights() ? std::optional(row->price) : std::nullopt;
}

// 57 percent falls into bracket 57 / 10 + 1 = 6. Without a row all shares are 0, by which neither
// side wins anything and the defender keeps the whole stake.
GuildCombatShares GuildTables::sharesAt(int percentDamaged) const {
    return orNothing(_shares.getItemById(damageBracket(percentDamaged)));
}

// ---- The columns ----

Columns<QVGuildCfgItem> QVGuildCfgItem::columns() {
    using Row = QVGuildCfgItem;
    return {{"honor", &Row::levelUpNeedHonor},
            {"contri", &Row::levelUpNeedContri},
            {"time", &Row::levelUpNeedTime},
            {"levelupneedrank", &Row::levelUpNeedRank},
            {"mbsize", &Row::memberSize},
            {"s1", &Row::s1},
            {"s2", &Row::s2},
            {"s3", &Row::s3},
            {"s4", &Row::s4},
            {"s5", &Row::s5},
            {"s6", &Row::s6},
            {"s7", &Row::s7},
            {"fightTimes", &Row::fightTimesPerDay},
            {"honorbase", &Row::honorbase},
            {"contribase", &Row::contribase}};
}

Columns<GuildCreateLimitCfg> GuildCreateLimitCfg::columns() {
    using Row = GuildCreateLimitCfg;
    return {
        {"viplv", &Row::needVipLv}, {"poslv", &Row::needPositionLv}, {"medal", &Row::needMedal}, {"lv", &Row::needLv}};
}

Columns<QVGuildPositionCfgItem> QVGuildPositionCfgItem::columns() {
    using Row = QVGuildPositionCfgItem;
    return {{"unlockhonor", &Row::unlockhonor},
            {"unlockcontri", &Row::unlockcontri},
            {"unlocktime", &Row::unlocktime},
            {"needposlv", &Row::needposlv},
            {"needhonor", &Row::needhonor},
            {"giftchangetimes", &Row::giftchangetimes},
            {"gdhonor", &Row::guildHonor},
            {"conval", &Row::contri},
            {"gdconval", &Row::guildContri},
            {"canadminposition", &Row::canAdminPosition},
            {"canagree", &Row::canAgree},
            {"cankick", &Row::canKick},
            {"canupgrade", &Row::canUpgrade},
            {"canalter", &Row::canAlterAnnouncement},
            {"canunlockwelfare", &Row::canUnlockWelfare},
            {"canexit", &Row::canExit}};
}

Columns<QVGuildWelfareCfgItem> QVGuildWelfareCfgItem::columns() {
    using Row = QVGuildWelfareCfgItem;
    // The id only fills `giftLv`; `getWelfareByLv` goes by the place of the row. The two agree
    // only while row n carries id n.
    return {{"id", &Row::giftLv},
            {"price", &Row::price},
            {"unlocktime", &Row::unlockTime},
            {"unlockhonor", &Row::unlockHonor},
            {"unlockcontri", &Row::unlockContri},
            {"openlv", &Row::openLv},
            {"rewards", readRewards}};
}

Columns<GuildExtraFightCfg> GuildExtraFightCfg::columns() {
    return {{"viplv", &GuildExtraFightCfg::viplv}, {"timesPerBuy", &GuildExtraFightCfg::timesPerBuy}};
}

Columns<GuildExtraFightPriceCfgItem> GuildExtraFightPriceCfgItem::columns() {
    return {{"id", &GuildExtraFightPriceCfgItem::id}, {"price", &GuildExtraFightPriceCfgItem::price}};
}

// The four shares are declared in the base `GuildCombatShares`, so a pointer to one of them has
// the base's type. `Percent` turns it into a pointer to a member of the row, as the list of
// columns needs.
Columns<GuildCombatRewardPunishCfgItem> GuildCombatRewardPunishCfgItem::columns() {
    using Row = GuildCombatRewardPunishCfgItem;
    using Percent = int Row::*;
    return {{"id", &Row::id},
            {"destroyPct", &Row::destroyPct},
            {"attackerPunishPct", Percent(&Row::attackerPunishPct)},
            {"attackerRewardPct", Percent(&Row::attackerRewardPct)},
            {"defenserPunishPct", Percent(&Row::defenserPunishPct)},
            {"defenserRewardPct", Percent(&Row::defenserRewardPct)}};
}
