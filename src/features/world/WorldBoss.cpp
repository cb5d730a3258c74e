/*
 * Sends the request for a boss's state only on the own base and within the hours of the boss's
 * activity, tells which boss is current from a global flag, and puts names to item ids.
 */
#include "features/world/WorldBoss.h"

#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "features/store/ItemNames.h"
#include "features/world/BossExchanges.h"
#include "features/world/OpeningHours.h"
#include "features/world/windows/Wnd_PVE.h"
#include "world.pb.h"

void WorldBoss::open(const BossKind& boss) {
    const wire::PVEInfo event = Wnd_PVE::getPVEInfo(boss.activity);
    if (isHome() && OpeningHours{event.starttime(), event.endtime()}.admit())
        CommunicateWatcher::requestBossState(boss);
}

// Any flag other than the second boss's number, 2, gives the first boss, so there is a valid
// result even before a flag has been set.
const BossKind& WorldBoss::current() {
    return GLOBAL::worldBossFlag == worldBosses[1].number ? worldBosses[1] : worldBosses[0];
}

std::string WorldBoss::itemWithCount(int itemId, int count) {
    return Locales::counted(GlobalFunction::getCardNameByID(itemId), count);
}
