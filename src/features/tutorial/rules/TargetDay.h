#pragma once

#include "features/tutorial/rules/FreshTargetConfig.h"

#include <array>
#include <optional>

namespace wire {
class NewTaskInfo;
}

enum class TargetState { Open, Reached, NotOpenYet, Overdue, Taken };

/// How far a player has come with the targets of one day. Row 0 is the whole day, row n its target n.
struct DayProgress {
    static constexpr int wholeDay = 0;

    std::array<int, 1 + FreshTargetConfig::mostTargetsADay> count{}; ///< the whole day has none
    std::array<bool, 1 + FreshTargetConfig::mostTargetsADay> isTaken{};

    static DayProgress fromWire(const wire::NewTaskInfo& info);
    wire::NewTaskInfo toWire(int day) const;
};

/// One day of the programme as it stands for one player. Its questions take a row that it has.
struct TargetDay {
    const FreshTargetConfig& config;
    int day = 0;   ///< one that the programme has
    int today = 0; ///< the player's
    std::optional<DayProgress> progress;

    const std::vector<FreshTargetSingleTarget>& targets() const { return config.day(day)->target; }
    int rowCount() const { return 1 + int(targets().size()); }
    const FreshTargetReward& rewardOf(int row) const;

    /// The whole day's goal is the number of its targets.
    int goalOf(int row) const;
    /// At most the goal.
    int reachedOf(int row) const;
    TargetState stateOf(int row) const;
    /// The credits for which an overdue row is finished. Nothing if there is no record to work them out from.
    std::optional<int> priceOf(int row) const;
    /// Notes that a row's reward is paid out.
    void take(int row);
};
