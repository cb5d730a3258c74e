/*
 * Agrees only if the tutorial is completed, the configuration allows it and `EvaluateInfo`
 * consents, asked in that order.
 */
#include "ui/RatingPrompt.h"

#include "features/account/EvaluateInfo.h"
#include "features/tutorial/TUTORIAL.h"
#include "launcher/GlobalConfig.h"

bool POPUPS::showEvaluateWindow() {
    return TUTORIAL::_completed && GlobalConfig::isOpenEvaluateFunc && EvaluateInfo::getInstance().couldShowEvaluate();
}
