#include "display/MultiTouchUtil.h"

#include "session.pb.h"

void MultiTouchUtil::setLocks(const wire::MiscLock& switches) {
    LOCK_All = switches.selectall();
    LOCK_Base = switches.selectbase();
    LOCK_NPC = switches.selectnpc();
    LOCK_NPCGroup = switches.selectarmygroup();
    LOCK_PlayerAttack = switches.selectplayer();
}
