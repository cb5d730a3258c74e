/*
 * Sets the first-login flag by comparing day numbers: 23:59 and 00:01 UTC differ.
 */
#include "features/activities/MonthCard.h"

#include "core/GlobalConsts.h"
#include "core/functions/Calendar.h"

void GlobalReference::noteLastLogin(std::int64_t time) {
    todayFirstLogin = GlobalFunction::getServerSecond() / GlobalConsts::SecsPerDay != time / GlobalConsts::SecsPerDay;
}
