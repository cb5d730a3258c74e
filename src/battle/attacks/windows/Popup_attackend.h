#pragma once

#include "battle/attacks/windows/AttackOutcome.h"
#include "platform/display/MovieClip.h"
#include "platform/time/Clock.h"
#include "ui/controls/Gauge.h"

namespace wire {
class RseAttack;
} // namespace wire

/// Closes every attack: won or lost, how much was destroyed, what it has brought, and the way home.
class Popup_attackend : public platform::MovieClip {
public:
    /// The `battleType` of an answer that brings prizes.
    static constexpr int gemTrialResult = 16;

    explicit Popup_attackend(const AttackOutcome& outcome);

    /// The generals' experience and the gains of a guild war, as far as the server has told them.
    void updateGeneralExpPanel();
    /// Empties the places of the prizes.
    void detailAwardGrid();
    /// What else the answer to the result brings: festival finds, and the prizes of a gem trial.
    void showRewards(const wire::RseAttack& answer);

private:
    void showVerdict(const AttackOutcome& outcome);
    void showGuildGains();
    void setFestivalFont(const wire::RseAttack& answer);
    void processJewelPveResult(const wire::RseAttack& answer);
    void setUpButtons();
    void waitForSave();
    void openWayHome();
    void goHome();

    const bool _isWon;
    std::optional<Counter> _metal, _oil;
    platform::Timer _saveWatch;
    bool _isWayHomeOpen = false;
};
