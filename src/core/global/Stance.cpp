/*
 * Keeps the units' stance in one shared value and passes a change on to the record data and to the
 * button in the right-hand UI, if there is one.
 */
#include "core/global/Stance.h"

#include "battle/rules/UnitTypes.h"
#include "game/session/PlayerExchanges.h"
#include "ui/hud/MainUIs.h"

void GLOBAL::setUnitStance(int stance, StanceChange how) {
    if (stance == unitStance && !how.force)
        return;
    unitStance = stance;
    if (how.send)
        CommunicateWatcher::sendRecordData(stance);
    if (MainUIs::UIRight_)
        MainUIs::UIRight_->updateUnitStanceBtn();
}

void GLOBAL::addUnitStance() {
    // The cycle runs from stand ground to normal to aggressive and back to stand ground.
    if (unitStance == Units::STANCE_STANDGROUND)
        setUnitStance(Units::STANCE_NORMAL);
    else
        setUnitStance(unitStance == Units::STANCE_NORMAL ? Units::STANCE_AGGRESSIVE : Units::STANCE_STANDGROUND);
}
