/*
 * Keeps the first top-up's state and the two times of the single top-up's rebate, and dispatches
 * an event after each write, so that listeners already read the new value. Both times share one
 * event. Whether the rebate's icon shows is not kept but worked out on each call, from the
 * activity's listed period and the end time held here.
 */
#include "features/activities/TopUpRewards.h"

#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/functions/Calendar.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/rules/ActivityRules.h"

namespace {

int statusOfFirstPay = FirstPayStatus::over;
std::int64_t lastRebate = 0, endOfRebates = 0;

} // namespace

int GlobalReference::firstPayStatus() {
    return statusOfFirstPay;
}

void GlobalReference::setFirstPayStatus(int status) {
    statusOfFirstPay = status;
    dispatcher.dispatchEvent(GameEvent::FIRST_PAY_STATUS_CHANGED);
}

std::int64_t GlobalReference::lastSinglePayGetAwardTime() {
    return lastRebate;
}

std::int64_t GlobalReference::endSinglePayGetAwardTime() {
    return endOfRebates;
}

void GlobalReference::setLastSinglePayGetAwardTime(std::int64_t time) {
    lastRebate = time;
    dispatcher.dispatchEvent(GameEvent::SINGLE_PAY_VALUE_CHANGED);
}

void GlobalReference::setEndSinglePayGetAwardTime(std::int64_t time) {
    endOfRebates = time;
    dispatcher.dispatchEvent(GameEvent::SINGLE_PAY_VALUE_CHANGED);
}

bool GlobalReference::shouldShowSinglePayIcon() {
    constexpr ActivityType rebate = ActivityType::ACTIVITY_TYPE_SINGLE_PAY;
    const bool isListed = InnerActivitySystem::getActivityBebinTimeByType(rebate) != 0 &&
                          InnerActivitySystem::getActivityEndTimeByType(rebate) != 0;
    // After the activity has stopped, the icon stays until the server's clock reaches the end of
    // the rebates.
    return isListed &&
           (InnerActivitySystem::getActivityIsRunning(rebate) || GlobalFunction::getServerSecond() < endOfRebates);
}
