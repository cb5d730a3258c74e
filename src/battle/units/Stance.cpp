/*
 * Keeps the one stance that the player's troops share, and announces a change of it to the view
 * and, unless told not to, through `CommunicateWatcher`.
 */
#include "battle/units/Stance.h"

#include "battle/army/ArmyExchanges.h"
#include "battle/rules/UnitTypes.h"
#include "core/ViewControl.h"

void GLOBAL::setUnitStance(int stance, StanceChange how) {
    if (stance == unitStance && !how.force)
        return;
    // Stored before anyone is told, so that a listener who reads `unitStance` finds the new one.
    unitStance = stance;
    if (how.send)
        CommunicateWatcher::sendRecordData(stance);
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

void GLOBAL::addUnitStance() {
    if (unitStance == Units::STANCE_STANDGROUND)
        setUnitStance(Units::STANCE_NORMAL);
    else
        setUnitStance(unitStance == Units::STANCE_NORMAL ? Units::STANCE_AGGRESSIVE : Units::STANCE_STANDGROUND);
}
