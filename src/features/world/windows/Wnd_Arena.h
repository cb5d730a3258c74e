#pragma once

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
    void showOpponents();
    void showReports();
    void challenge(int slot) const;

    TextFieldScroll& _reports = TextFieldScroll::InitPage(field("reports"));
    std::int64_t _nextInquiry = 0; ///< by the game clock: when the server may be asked again whether the season runs
    bool freezeEnd = false;        ///< a freeze was seen running, so its end is worth a request
    bool rewardFirstEnd = false;   ///< the same for the reward's countdown
    /// The server's day may turn a moment later than the game clock's, so it is asked until it names the next end.
    std::int64_t _nextRewardInquiry = 0;
};
