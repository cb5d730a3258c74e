/*
 * Decides whether to ask for a rating: tutorial finished, feature switched on, and `EvaluateInfo`
 * agreeing.
 */
#include "game/popups/RatingPrompt.h"

#include "core/global/TutorialProgress.h"
#include "features/account/EvaluateInfo.h"
#include "launcher/GlobalConfig.h"

bool POPUPS::showEvaluateWindow() {
    return TUTORIAL::_completed && GlobalConfig::isOpenEvaluateFunc && EvaluateInfo::getInstance().couldShowEvaluate();
}
