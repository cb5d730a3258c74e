#include "features/activities/TopUpRewards.h"

#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "features/activities/rules/ActivityRules.h"

namespace {

int statusOfFirstPay = FirstPayStatus::over;

} // namespace

int GlobalReference::firstPayStatus() {
    return statusOfFirstPay;
}

void GlobalReference::setFirstPayStatus(int status) {
    statusOfFirstPay = status;
    dispatcher.dispatchEvent(GameEvent::FIRST_PAY_STATUS_CHANGED);
}
