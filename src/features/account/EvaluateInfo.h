#pragma once

#include "core/NotBuiltYet.h"

/// The prompt to rate the game.
class EvaluateInfo {
public:
    static void showAlert() { notBuiltYet("EvaluateInfo::showAlert"); }
    static void setEvaluateStatus(bool /*hasRated*/) { notBuiltYet("EvaluateInfo::setEvaluateStatus"); }
    static bool couldShowEvaluate() { notBuiltYet("EvaluateInfo::couldShowEvaluate"); return false; }
};
