/*
 * Runs the plant's overdrive, which raises the output that PowerProduced reports and costs health
 * in Tick. The flag and its alert icon change together in setOverdrive, so loading, switching,
 * wear, upgrading and destruction all go through it. sendOverdrive only sends a request;
 * ToggleOverdrive makes the switch, announces it and saves.
 */
#include "buildings/kinds/PowerPlant.h"

#include "base/rules/Yard.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/GameClock.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "ui/Dialogs.h"

Building6::Building6() : BuildingBase(BuildingType::PowerPlant), _spriteAlert(*_mc, "icon_halt") {
    if (!TUTORIAL::_completed)
        GLOBAL::_bPowerFactory = this;
}

void Building6::readRecord(const BuildingRecord& record) {
    // Health must be set before this runs: a plant recorded at zero health comes back with its
    // overdrive off.
    setOverdrive(record.pod && _hp > 0);
}

void Building6::writeRecord(BuildingRecord& record) const {
    record.pod = _powerOverdrive;
}

int Building6::PowerProduced() const {
    using BuildingRules::Overdrive;
    return BuildingRules::powerProduced(_buildingProps, _lvl, _powerOverdrive ? Overdrive::On : Overdrive::Off);
}

// ---- Overdrive ----

void Building6::sendOverdrive() {
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_POWEROVERFLOW, this);
}

void Building6::ToggleOverdrive(bool on) {
    setOverdrive(on);
    if (on) {
        SOUNDS::Play("ui_voice_overdriveenabled");
        GLOBAL::Message(Locales::Get("overdrive_des"), {.title = Locales::Get("overdrive_title")});
    } else {
        SOUNDS::Play("ui_voice_overdrivedisabled");
        // Mends what the overdrive has worn away.
        Repair();
    }
    BASE::Save();
}

void Building6::setOverdrive(bool on) {
    _powerOverdrive = on;
    _spriteAlert.show(on);
}

void Building6::Tick() {
    BuildingBase::Tick();
    // The drain falls on multiples of the period on the game clock, not on a count from the
    // switch, so the first may come early. Work on the plant suspends it.
    if (_powerOverdrive && !isUnderWork() && GLOBAL::Timestamp() % BuildingRules::overdriveDrainPeriod == 0)
        wearOut();
}

/// A plant that is worn out stops without an explosion.
void Building6::wearOut() {
    // Health stops at 0: with 5 left and a drain of 8 it becomes 0, and the overdrive ends.
    _hp = std::max(_hp - BuildingRules::overdriveDrain(_buildingProps, _lvl), 0);
    if (_hp == 0)
        setOverdrive(false);
}

void Building6::Upgraded(std::int64_t credits) {
    setOverdrive(false);
    BuildingBase::Upgraded(credits);
}

void Building6::Destroyed() {
    setOverdrive(false);
    BuildingBase::Destroyed();
}

// ---- Words ----

std::string Building6::Description() const {
    if (isAtTopLevel())
        return BuildingBase::Description();
    const ByLevel<int>& output = _buildingProps.produce;
    // The gain of the next level: outputs of 100 and 150 give 50. The top level has no next entry,
    // hence the early return.
    return Locales::Get("building6_upgrade_des", positional(output.at(_lvl + 1) - output.at(_lvl)));
}

std::string Building6::recycleWarning() const {
    const int now = BASE::_powerProduction, then = now - _buildingProps.produce.at(_lvl);
    // Productivity is mentioned only if losing this plant would lower it.
    const int productivity = CalcProductivity(BASE::_powerUsage, then);
    return productivity < BASE::_powerProductivity
               ? Locales::Get("msg_recycle_power_productivity", positional(now, then, productivity))
               : Locales::Get("msg_recycle_power", positional(now, then));
}
