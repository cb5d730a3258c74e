/*
 * Keeps the period of each festival type in one map for the whole file, and compares it with the
 * server's clock.
 */
#include "features/festivals/FestivalActivitySystem.h"

#include "core/functions/Calendar.h"
#include "festivals.pb.h"

#include <map>

namespace {

std::map<FestivalType, FestivalPeriod> festivalPeriods;

} // namespace

void FestivalActivitySystem::setData(const WireList<wire::FestivalActivityInfo>& periods) {
    for (const wire::FestivalActivityInfo& info : periods)
        festivalPeriods[FestivalType{info.type()}] = {info.begintime(), info.endtime()};
}

FestivalPeriod FestivalActivitySystem::period(FestivalType type) {
    // A type not yet told is inserted as 0 to 0, which does not hold the present second.
    return festivalPeriods[type];
}

bool FestivalActivitySystem::isRunning(FestivalType type) {
    return period(type).holds(GlobalFunction::getServerSecond());
}
