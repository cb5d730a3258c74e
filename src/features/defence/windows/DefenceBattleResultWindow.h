#pragma once

enum class WaveOutcome {
    Won,
    WonTooLate, ///< the event had ended, so it earns nothing
    Lost
};

/// The pop-up that tells how a wave has ended, and leads on to the next.
class DefenceBattleResultWindow {
public:
    static void showDefenceStatusWindow(WaveOutcome outcome);
};
