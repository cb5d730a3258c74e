#pragma once

#include "features/tutorial/rules/TutorialStages.h"

/// How far the new player has come. Everybody asks; only the tutorial (`features/tutorial/`) writes.
namespace TUTORIAL {

inline bool _completed = false;
inline int _tutorialStep = 0; ///< 1 to 120; `TutorialStage` has names for them

// Each is false once the tutorial is over.
inline bool isAt(int step) {
    return !_completed && _tutorialStep == step;
}
inline bool isBefore(int step) {
    return !_completed && _tutorialStep < step;
}
inline bool isWithin(int firstStep, int lastStep) {
    return !_completed && firstStep <= _tutorialStep && _tutorialStep <= lastStep;
}

/// Whether it has come as far as the first attack.
inline bool allowsBattle() {
    return !isBefore(TutorialStage::startBattle);
}

} // namespace TUTORIAL

/// What stands at the foot of the screen moves up by so much, to clear its text.
constexpr double aboveTutorialText = 100;
