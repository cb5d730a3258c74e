#pragma once

#include "platform/time/Clock.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/TextFieldScroll.h"

/// The arena's main window: the player's standing, five opponents, the reports, and the challenges that are left.
class Wnd_Arena : public Wnd_Base {
public:
    Wnd_Arena();

    // Each draws its share of what the `ArenaSystem` holds.

    void updateMainInfo();
    void updateChallengeInfo();
    void updateFreezeTime();
    void updateRewardResetTime();

private:
    void excuteBeforeOpen() override;

    void showPlayer();
    void showActivity();
    void askHowItGoesOn();
    void showOpponents();
    void showReports();
    void challenge(int slot) const;

    TextFieldScroll& _reports = TextFieldScroll::InitPage(field("reports"));
    platform::Duration _nextAsk{};                  ///< not before
    bool freezeEnd = false, rewardFirstEnd = false; ///< seen running, so the end is worth a request
};
