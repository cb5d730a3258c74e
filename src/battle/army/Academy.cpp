/*
 * Keeps the research of the base on the map as a level and the seconds left for each unit type.
 * Data has to come before Setup, which marks buildings as busy from the times it finds. Tick
 * counts those times down, while the server's answers start, cancel or complete a research. Starts
 * and ends go through setSecondsLeft, so that the building's busy mark follows, and each gained
 * level goes through raiseLevel, which spreads the news.
 */
#include "battle/army/Academy.h"

#include "base/QUESTS.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "battle/rules/Training.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/generals/AllTechLogic.h"
#include "features/social/Notify.h"
#include "ui/TextTipManager.h"

namespace {

/// Null also for an unknown type.
BuildingBase* researchBuildingOf(int unitType) {
    const UnitKind* kind = UnitCatalogue::find(unitType);
    return kind ? Academy::buildingFor(kind->group) : nullptr;
}

} // namespace

void Academy::Data(const std::map<int, Research>& research) {
    _upgrades = research;
    // An entry that the record brings stays as it is, even at level 0.
    for (const int unitType : {Units::UNIT_FOOT_RIFLE, Units::UNIT_FOOT_SAW})
        _upgrades.try_emplace(unitType, Research{.level = 1});
}

void Academy::Setup() {
    // The keys exist already, so setSecondsLeft adds nothing to the map during this loop.
    for (const auto& [unitType, research] : _upgrades)
        if (research.time > 0)
            setSecondsLeft(unitType, research.time);
}

void Academy::Tick(std::int64_t seconds) {
    for (auto& [unitType, research] : _upgrades) {
        const BuildingBase* building = research.time > 0 ? researchBuildingOf(unitType) : nullptr;
        if (!building || !building->isSound())
            continue;
        // With 5 seconds left, a tick of 3 leaves 2, and a tick of 5 or more completes the
        // research; any surplus is dropped. Completing changes the entry in place, so the loop
        // stays valid.
        if (research.time > seconds)
            research.time -= int(seconds);
        else
            FinishUpgradeB(unitType);
    }
    Update();
}

int Academy::GetUpgradingUnit(int group) {
    for (const auto& [unitType, research] : _upgrades)
        if (const UnitKind* kind = UnitCatalogue::find(unitType); research.time > 0 && kind && kind->group == group)
            return unitType;
    return 0;
}

BuildingBase* Academy::buildingFor(int group) {
    return (group == Units::GROUP_FOOT ? GLOBAL::_bAcademy : GLOBAL::_bTechCenter).get();
}

void Academy::StartUpgrade(int unitType) {
    BuildingBase* building = researchBuildingOf(unitType);
    if (!building)
        return;
    // The lookup cannot fail here, since researchBuildingOf has already found the type.
    const training::Cost cost = training::researchCost(*UnitCatalogue::find(unitType), levelOf(unitType) + 1);
    BASE::ChargeEach(cost.r1, cost.r2);
    // At least one second, because 0 stands for no research: it would never complete, and the
    // building would not be busy.
    setSecondsLeft(unitType, std::max(cost.seconds, 1));
    building->DroneNeeded(Resource::Metal, cost.r1);
    building->DroneNeeded(Resource::Oil, cost.r2);
    BASE::Save();
    Update();
}

void Academy::CancelUpgrade(int unitType) {
    const UnitKind* kind = UnitCatalogue::find(unitType);
    if (!kind || secondsLeft(unitType) == 0)
        return;
    // The level does not rise while research runs, so this is the price that StartUpgrade charged.
    // The time already spent takes nothing off.
    const training::Cost cost = training::researchCost(*kind, levelOf(unitType) + 1);
    setSecondsLeft(unitType, 0);
    // A type that was never unlocked leaves the map again. This must follow setSecondsLeft, which
    // would create the entry anew.
    if (levelOf(unitType) == 0)
        _upgrades.erase(unitType);
    BASE::FundEach(cost.r1, cost.r2);
    BASE::Save();
    Update();
}

void Academy::FinishUpgradeB(int unitType) {
    // The countdown may have completed it before the server's word arrives; this keeps the level
    // from rising twice.
    if (secondsLeft(unitType) == 0)
        return;
    setSecondsLeft(unitType, 0);
    raiseLevel(unitType);
}

void Academy::InstantUpgradeB(int unitType, int level) {
    const UnitKind* kind = UnitCatalogue::find(unitType);
    // The level serves as a check, so an answer that comes twice has no further effect. The rise
    // itself is one step, as from 2 to 3 when 3 was bought.
    if (!kind || level > kind->topLevel() || levelOf(unitType) >= level)
        return;
    if (secondsLeft(unitType) > 0)
        FinishUpgradeB(unitType);
    else
        raiseLevel(unitType);
}

void Academy::setSecondsLeft(int unitType, int seconds) {
    // Creates the entry at level 0 if the type is being unlocked.
    _upgrades[unitType].time = seconds;
    if (BuildingBase* building = researchBuildingOf(unitType)) {
        building->_upgrading = seconds > 0;
        building->Update();
    }
}

void Academy::raiseLevel(int unitType) {
    const int level = ++_upgrades[unitType].level;
    AllTechLogic::updateBufProperties();
    Update();

    // A base that is only looked at counts its research down too, but that is no news for the player.
    const Obj_unitData* unit = Units::dataOf(unitType);
    if (!unit || !isHome())
        return;
    GLOBAL::_playerCreatureUpgrades[unitType] = level;
    QUESTS::Check();
    PopupStreamPost(unitType);
    SOUNDS::Play("ui_voice_upgradecomplete");
    TextTipManager::getInstance().addTip(Locales::Get("shengji_tishi", {{"v7", unit->name}, {"v8", level}}));
}

/// Offers to share the news of its level, if there is something to tell of it.
void Academy::PopupStreamPost(int unitType) {
    // Needs a type that has unit data, which raiseLevel has checked before calling.
    if (const int level = levelOf(unitType); Units::dataOf(unitType)->stream.contains(level))
        Notify::Popup(Notify::UNITS, {.uid = unitType, .lvl = level});
}
