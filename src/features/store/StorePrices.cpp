/*
 * Supplies the price rules with this player's state, so that callers pass only times and amounts.
 */
#include "features/store/StorePrices.h"

#include "core/global/LoggedIn.h"
#include "core/global/TutorialProgress.h"
#include "features/social/Velmar.h"

int STORE::TimeToCredits(std::int64_t seconds, ShortTimes shortTimes) {
    return CreditPrices::ofTime(seconds, terms(), shortTimes);
}

int STORE::ResourcesAndTimeToCredits(std::int64_t amount, std::int64_t seconds) {
    return CreditPrices::ofResourcesAndTime(amount, seconds, terms());
}

// Read afresh on each call, so the same time can get another price once the tutorial ends or a
// membership begins.
CreditTerms STORE::terms() {
    return {
        .isInTutorial = !TUTORIAL::_completed,
        .hasToppedUp = GLOBAL::ShouchongGot > 0,
        .isMember = GLOBAL::IsVip || (Velmar::velmarlock && Velmar::getInstance().velmarLevel > 0),
    };
}
