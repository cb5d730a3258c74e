#pragma once

#include "core/rules/Table.h"
#include "features/activities/rules/ActivityType.h"

#include <chrono>

/// `optcode` of `RceLuckyMagicBox`.
enum class MagicBoxOperation { kOptGetInfo = 1, kOptBuyBox, kOptPlay };
/// `optcode` of `RceQVSinglePay` and `RceQVFirstPay`.
enum class TopUpOperation { kOptGetInfo = 1, kOptGetAward };
/// `opid` of `RceBuyTower`.
enum class TowerOperation { Offer = 1, Buy };

/// The values of `GlobalReference::firstPayStatus`.
namespace FirstPayStatus {
constexpr int over = 0, noTopUpYet = 1, rewardWaits = 2;
}

/// How many things each game shows.
namespace ActivitySize {
constexpr int cards = 3;
constexpr int resourceCards = 4;
constexpr int eggs = 6;
constexpr int wheelCells = 16;
constexpr int wheelDraws = 8;
constexpr int boxCards = 8;
constexpr int boxFeatured = 4;
constexpr int scratchCards = 9;
constexpr int signInTiers = 5;
} // namespace ActivitySize

/// The broadcasts that tell of a win.
constexpr int lotteryBroadcast = 12, wheelBroadcast = 205;
/// In the place of an item's id on the magic box's wheel.
constexpr int playAgainCard = 0;
/// From one claim of a single top-up's rebate to the next.
constexpr std::int64_t secondsBetweenRebates = 24 * 60 * 60;

/// The product that buys a month card is known by its id.
bool isMonthCardProduct(std::string_view productId);

/// The day on which a Unix time falls, in UTC.
std::chrono::sys_days dayAt(std::int64_t moment);

/// What every play of an activity brings on top of its prize.
struct ActivityReward {
    ActivityType type{};
    int cardID = 0;
    int cardNum = 0;

    static constexpr std::string_view table = "wenhuashu";
    static Columns<ActivityReward> columns() {
        return {
            {"type", &ActivityReward::type}, {"item", &ActivityReward::cardID}, {"count", &ActivityReward::cardNum}};
    }
};

/// The item whose picture stands for an amount on a scratch card.
struct ScratchData {
    int crashNum = 0;
    int itemId = 0;

    static constexpr std::string_view table = "ScratchData";
    static Columns<ScratchData> columns() {
        return {{"crashNum", &ScratchData::crashNum}, {"itemId", &ScratchData::itemId}};
    }
};
