/*
 * Fills in the shared roll window for the marshal's skill, with both prices following counts kept
 * in the pool.
 */
#include "features/ranks/windows/Wnd_marshalSkillReset.h"

#include "core/tables/AssetManager.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "platform/foundation/Numbers.h"
#include "ranks.pb.h"

void Wnd_marshalSkillReset::excuteBeforeOpen() {
    MilitaryRankManager::marshalSkillRefreshWnd = this;
    SkillRollWindow::excuteBeforeOpen();
}

void Wnd_marshalSkillReset::showRefreshResult(int skill) {
    // Counted before the base class shows the result, so a price asked for from then on includes
    // this roll: 2 becomes 3. Adding 1.0 makes the sum a double, which cannot overflow as an int
    // would.
    _pool.rolls = platform::wholePartInt(_pool.rolls + 1.0);
    SkillRollWindow::showRefreshResult(skill);
}

int Wnd_marshalSkillReset::currentSkill() const {
    const wire::MarshalSkill* marshal = MilitaryRankManager::getMarshalData();
    // Without marshal data the skill reads 0.
    return marshal ? marshal->skillid() : 0;
}

RankPrice Wnd_marshalSkillReset::rollPrice() const {
    return priceAfter(_pool.rolls, AssetManager::table<MarshalRollPrice>());
}

RankPrice Wnd_marshalSkillReset::resetPrice() const {
    return priceAfter(_pool.resets, AssetManager::table<MarshalPoolPrice>());
}
