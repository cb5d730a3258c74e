#pragma once

#include <algorithm>
#include <cstdint>

/// `opType` of the arena's one request, and of its answer.
enum class ArenaOp {
    MainInfo = 1,
    RankLists = 2,
    RewardInfo = 3,
    ClaimReward = 4,
    LiftFreeze = 5,
    BuyChallenge = 6,
    Challenge = 7,
    FreezeState = 8,
    RewardState = 9
};

/// `battleType` of the attack's messages.
constexpr int arenaBattleType = 13;

/// The rest between two challenges, and what it costs to cut it short.
struct ArenaFreeze {
    static constexpr int usualLength = 600;

    int length() const { return totalFreezeTime > 0 ? totalFreezeTime : usualLength; }
    /// The share of the full price that is still to be waited, rounded up.
    int priceWith(std::int64_t secondsLeft) const {
        return static_cast<int>((fullPrice * std::max<std::int64_t>(secondsLeft, 0) + length() - 1) / length());
    }

    int fullPrice = 0;
    int totalFreezeTime = 0; ///< seconds
};
