/*
 * Holds what the games of chance know between two openings of the hub. The rules of the lucky roll
 * grow with the server's answers, the extra rewards are read from a table at the first question,
 * and the cards begin as placeholders until `processPkg` replaces them. The wheel keeps its state
 * and a short list of wins until `clear`.
 */
#include "features/activities/LuckyData.h"

#include "core/functions/Calendar.h"
#include "core/rules/DocumentReader.h"
#include "core/rules/Values.h"
#include "core/tables/AssetManager.h"
#include "ui/debug/Debug.h"

#include <ranges>

namespace {

std::map<std::int64_t, ActivityRegularOfTimes> luckyPlays;
bool hasLuckyPlays = false;

int wholeNumberIn(const std::string& cell) {
    return toInt32(toNumber(cell));
}

/// An operator's table is read by the places of its columns, whatever its header calls them.
std::map<ActivityType, ActivityReward> readExtraRewards() {
    constexpr std::size_t columns = 3;
    std::map<ActivityType, ActivityReward> rewards;
    auto rows = DocumentReader::processData(AssetManager::getDat(ActivityReward::table).value_or(""));
    for (DocumentReader::Row& row : rows | std::views::drop(1)) {
        Debug::assertThat(row.size() == columns, "活动固定奖励的配置文件每行必须为3列");
        // Brings the row to the three cells read below: a short one gains empty cells, a long one
        // loses the rest.
        row.resize(columns);
        const auto type = static_cast<ActivityType>(wholeNumberIn(row[0]));
        // If a type has several rows, the last one counts.
        rewards[type] = {type, wholeNumberIn(row[1]), wholeNumberIn(row[2])};
    }
    return rewards;
}

} // namespace

// ---- The lucky roll ----

int ActivityRegularOfTimes::getPrizeMedalById(int id) const {
    const auto prize = prizes.find(id);
    return prize == prizes.end() ? 0 : prize->second.coins;
}

std::optional<ActivityRegularOfTimes::Range> ActivityRegularOfTimes::getPrizeRank() const {
    if (prizes.empty())
        return std::nullopt;
    // `minmax` needs at least one element, hence the early return. Prizes of 50, 10 and 200
    // credits give 10 and 200.
    const auto [lowest, highest] = std::ranges::minmax(prizes | std::views::values, {}, &PrizeProbobility::coins);
    return Range{lowest.coins, highest.coins};
}

bool IALuckyGamblingData::isInited() {
    return hasLuckyPlays;
}

void IALuckyGamblingData::processDataFromPkg(const wire::RseLuckyGamblingConfig& config) {
    for (const wire::RseLuckyGamblingConfigItem& item : config.items()) {
        const ActivityRegularOfTimes newRule{.joinTimes = item.time(), .costCoins = item.creditneed()};
        // `emplace` leaves a rule that is already there untouched, so further items of the same
        // play add prizes but do not change its price.
        ActivityRegularOfTimes& rule = luckyPlays.emplace(item.time(), newRule).first->second;
        rule.prizes[item.id()] = {item.creditreward(), item.weight()};
        rule.totalWeight += item.weight();
    }
    // Set even if the answer had no items, so `isInited` tells an empty answer from none.
    hasLuckyPlays = true;
}

// The pointer stays valid while more plays are added, as a map does not move its elements.
const ActivityRegularOfTimes* IALuckyGamblingData::getConfigByTimes(std::int64_t play) {
    const auto found = luckyPlays.find(play);
    return found == luckyPlays.end() ? nullptr : &found->second;
}

int IALuckyGamblingData::getTotalJoinTimes() {
    // Counts the different plays, which is the number of the last one only while they run from 1
    // without a gap.
    return static_cast<int>(luckyPlays.size());
}

// ---- Extra rewards ----

const ActivityReward* IALuckyGoodsData::getActivityReward(ActivityType type) {
    // Read once, at the first call, so the tables must be loaded by then; later changes to them
    // are not seen.
    static const std::map<ActivityType, ActivityReward> rewards = readExtraRewards();
    const auto reward = rewards.find(type);
    return reward == rewards.end() ? nullptr : &reward->second;
}

// ---- The cards ----

IALuckyCardData& IALuckyCardData::getInstance() {
    static IALuckyCardData data;
    return data;
}

IALuckyCardData::IALuckyCardData() {
    constexpr int placeholder = 100;
    _set.set_refreshneedcredit(placeholder);
    _set.set_cardsquality("A");
    for (int place = 0; place < ActivitySize::cards; ++place) {
        wire::LuckyReward& card = *_set.add_cards();
        card.set_cardid(place);
        card.set_cardnum(placeholder);
    }
}

void IALuckyCardData::processPkg(const wire::RseLuckyCardGetInfo& set) {
    // Replaces the whole set, placeholders included. `forget` clears only the flag, so the old
    // cards can still be read after it.
    _set = set;
    _isInited = true;
}

// ---- The wheel ----

IALuckyDialData& IALuckyDialData::getInstance() {
    static IALuckyDialData data;
    return data;
}

void IALuckyDialData::addBroadCast(const std::vector<std::string>& values) {
    constexpr std::size_t mostKept = 20;
    // A broadcast with fewer values gives empty text for the rest instead of reading past the end.
    const auto value = [&](std::size_t place) { return place < values.size() ? values[place] : ""; };
    broadcasts.push_front({GlobalFunction::getServerSecond(), value(0), wholeNumberIn(value(1)), value(2)});
    // Each call adds one win, so dropping the oldest one is enough to stay at 20.
    if (broadcasts.size() > mostKept)
        broadcasts.pop_back();
}

void IALuckyDialData::clear() {
    info.reset();
    broadcasts.clear();
}
