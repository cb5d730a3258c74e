#pragma once

#include "core/rules/Table.h"
#include "features/world/rules/PveKinds.h"

struct BossKind {
    std::string id() const { return std::to_string(baseId); }

    int number = 0; ///< `GLOBAL::worldBossFlag`
    int baseId = 0;
    PveActivity activity = PveActivity::None;
};

inline constexpr BossKind worldBosses[] = {{1, 200, PveActivity::WorldBoss}, {2, 201, PveActivity::SecondBoss}};

/// Null if the id is no boss's.
inline const BossKind* findBoss(std::string_view id) {
    const BossKind* boss = std::ranges::find(worldBosses, id, &BossKind::id);
    return boss == std::end(worldBosses) ? nullptr : boss;
}

constexpr int secondsOfBossFight = 120;

/// `flag` of a request for a ranking.
enum class BossRanking { WholeBase = 0, Centre = 1 };
/// `ret` of the answer that tells of a reward.
enum class BossResult { NoReward = 0, Fallen = 1, HeldOut = 2 };
/// `reward` of a boss's state.
enum class BossRewardState { None = 0, Ready = 1, Claimed = 2 };

/// The credits that end a cooldown at once: a fifth of the minute's price for each full twelve seconds, and one more.
constexpr double bossCooldownPrice(int pricePerMinute, std::int64_t secondsLeft) {
    constexpr int stepsInAMinute = 5, secondsInAStep = 12;
    if (secondsLeft <= 0)
        return 0;
    return double(pricePerMinute * (secondsLeft / secondsInAStep) + stepsInAMinute) / stepsInAMinute;
}

/// How one kind of a boss's defences differs from an ordinary one.
struct BossAmendment {
    int ActivityType = 0;    ///< the boss's number
    int AmendmentType = 0;   ///< 1 command centre, 2 mortar, 3 gun turret, 4 golden tank, 5 golden gun
    int BloodAmendment = 1;  ///< a factor
    int AttackAmendment = 0; ///< a percentage that is taken off

    static constexpr std::string_view table = "WorldBossAmendment";
    static Columns<BossAmendment> columns();
};

/// Null if the table has no such row.
const BossAmendment* findAmendment(const Table<BossAmendment>& amendments, int amendmentType, int bossNumber);
