#pragma once

/// How far the new player has come. Everybody asks; only the tutorial (`features/tutorial/`) writes.
namespace TUTORIAL {

inline bool _completed = false;
inline int _tutorialStep = 0; ///< 1 to 120

/// Whether it has come as far as the first attack.
inline bool allowsBattle() {
    constexpr int stepOfFirstBattle = 32;
    return _completed || _tutorialStep >= stepOfFirstBattle;
}

} // namespace TUTORIAL

/// What stands at the foot of the screen moves up by so much, to clear its text.
constexpr double aboveTutorialText = 100;
