#pragma once

#include "platform/foundation/Random.h"
#include "tests/harness/Matchers.h"
#include "tests/support/StarterBase.h"
#include "tests/support/WithGame.h"

/// A new account, and a player who knows nothing but what the screen shows: he taps where the finger points, taps a
/// pop-up that asks for it, and types his name when there is a field for it.
class Beginner : public Game {
public:
    explicit Beginner(platform::Size screen = {960, 640});

    /// Until that step has begun, or a later one. Throws if the tutorial stands still.
    void playUntil(int step);
    void playToTheEnd() { playUntil(120); }
    /// What every tutorial must end in, however it was played.
    void expectGraduate();

    /// Called once for each step that shows something, before anything is tapped.
    std::function<void(int step)> onLook;
    /// So many taps land anywhere on the screen before each one that is meant.
    int strayTaps = 0;
    std::vector<int> stagesReported;

private:
    void tapAstray();
    void followTheScreen();
    platform::Point fingertip();

    platform::Random _whim{7};
    int _lookedAt = 0;
};
