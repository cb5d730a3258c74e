#pragma once

#include "base/defences/rules/Remake.h"
#include "platform/foundation/Lifetime.h"

#include <optional>

namespace wire {
class RseBuildRemake;
}

class Building20;

/// Remakes mortar towers: one attempt, or one after the other until a chosen level is reached. The server decides each
/// attempt and charges for it. The repeat is driven by the remake window, and ends with it.
class AigoChangeManager {
public:
    static AigoChangeManager& getInstance();

    static const remake::Levels& levels();
    /// Null at the highest remake level.
    static const AigoChangeData* nextDataOf(const Building20& tower);
    /// The balances aside.
    static remake::Refusal whyNotChange(const Building20& tower);
    static std::string rankTooLowText(const AigoChangeData& next);
    static std::int64_t balanceOf(remake::Currency currency);

    /// One attempt by hand; nothing while the repeat runs.
    void change(Building20& tower, remake::Currency currency);

    void startAutoChange(Building20& tower, int targetLevel, remake::Currency currency);
    /// The next attempt of the repeat, if it runs.
    void autoChange();
    void clearAutoChange();
    bool isRepeating() const { return _repeat.has_value(); }

    /// What the server has answered to an attempt at this tower.
    void rseRseBuildRemakeHanler(Building20& tower, const wire::RseBuildRemake& answer);

private:
    struct Repeat {
        platform::Weak<Building20> tower;
        int targetLevel = 0;
        remake::Currency currency{};
    };

    void attempt(Building20& tower, remake::Currency currency);
    void stopWith(const std::string& message);

    std::optional<Repeat> _repeat;
};
