/*
 * Answers where a row of one day stands, what it costs to finish, and what changes when its reward
 * is taken, and converts the record to and from its message. Row 0 has no count of its own: its
 * goal, progress and state are worked out from the other rows. The record may be missing, so the
 * methods that read it check for that first.
 */
#include "features/tutorial/rules/TargetDay.h"

#include "tutorial.pb.h"

#include <algorithm>

DayProgress DayProgress::fromWire(const wire::NewTaskInfo& info) {
    // The first count is a filler for the whole day, which keeps row n at index n in both arrays.
    return {.count = {0, info.t1(), info.t2(), info.t3(), info.t4(), info.t5(), info.t6()},
            .isTaken = {info.gotall(), info.got1(), info.got2(), info.got3(), info.got4(), info.got5(), info.got6()}};
}

wire::NewTaskInfo DayProgress::toWire(int day) const {
    using Info = wire::NewTaskInfo;
    // The pair at index 0 serves row 1, and so on; the order of the pairs is the mapping.
    constexpr std::pair<void (Info::*)(std::int32_t), void (Info::*)(bool)> fieldsOfTargets[] = {
        {&Info::set_t1, &Info::set_got1}, {&Info::set_t2, &Info::set_got2}, {&Info::set_t3, &Info::set_got3},
        {&Info::set_t4, &Info::set_got4}, {&Info::set_t5, &Info::set_got5}, {&Info::set_t6, &Info::set_got6},
    };

    Info info;
    info.set_day(day);
    info.set_gotall(isTaken[wholeDay]);
    int row = 0;
    for (const auto& [setCount, setTaken] : fieldsOfTargets) {
        (info.*setCount)(count[++row]);
        (info.*setTaken)(isTaken[row]);
    }
    return info;
}

const FreshTargetReward& TargetDay::rewardOf(int row) const {
    return row == DayProgress::wholeDay ? config.day(day)->all_finish_reward : targets()[row - 1].reward;
}

int TargetDay::goalOf(int row) const {
    return row == DayProgress::wholeDay ? int(targets().size()) : targets()[row - 1].total;
}

int TargetDay::reachedOf(int row) const {
    if (day > today || !progress)
        return 0;
    if (row != DayProgress::wholeDay)
        return std::min(progress->count[row], goalOf(row));

    int reached = 0;
    // Each comparison adds 0 or 1. Goals of 3, 2 and 5 with counts of 3, 1 and 7 give 2.
    for (int target = 1; target < rowCount(); ++target)
        reached += progress->count[target] >= goalOf(target);
    return reached;
}

TargetState TargetDay::stateOf(int row) const {
    // Asked before the record, so a coming day without one is not taken for overdue.
    if (day > today)
        return TargetState::NotOpenYet;
    if (!progress)
        return TargetState::Overdue;
    if (progress->isTaken[row])
        return TargetState::Taken;

    bool isReached = true;
    for (int target = 1; target < rowCount(); ++target) {
        // A single target is judged alone, but the whole day needs all of them. A target already
        // taken passes whatever its count.
        if (row == target || row == DayProgress::wholeDay)
            isReached &= progress->isTaken[target] || progress->count[target] >= goalOf(target);
    }
    // Comes before the date, so a reward earned on a past day can still be taken without paying.
    if (isReached)
        return TargetState::Reached;
    return day < today ? TargetState::Overdue : TargetState::Open;
}

/// A whole day costs as much as all its targets that are not taken, also those that are reached.
std::optional<int> TargetDay::priceOf(int row) const {
    if (row != DayProgress::wholeDay)
        return config.cash;
    if (!progress)
        return std::nullopt;
    // The range leaves out the whole day's own flag and the places of targets that the day lacks.
    // At 10 credits each, four targets of which one is taken cost 30.
    return config.cash * int(std::count(progress->isTaken.begin() + 1, progress->isTaken.begin() + rowCount(), false));
}

/// Whoever buys a whole day has paid for each of its targets, which are then there to be taken.
void TargetDay::take(int row) {
    if (!progress)
        return;
    for (int target = 1; target < rowCount(); ++target) {
        // The larger value is kept, so a count beyond the goal is not lowered.
        if (row == target || row == DayProgress::wholeDay)
            progress->count[target] = std::max(progress->count[target], goalOf(target));
    }
    progress->isTaken[row] = true;
}
