// The windows of the defence event and of the drawings, as the veteran finds them.

#include "base/yard/Buildings.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/Action.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceData.h"
#include "features/defence/DefenceManager.h"
#include "features/defence/windows/DefenceBattleResultWindow.h"
#include "features/defence/windows/DrawingParts.h"
#include "features/defence/windows/Wnd_DefenceMain.h"
#include "features/defence/windows/Wnd_DefenceProgress.h"
#include "features/defence/windows/Wnd_LevelUpDrawing.h"
#include "net/PendingRequests.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

namespace {

// Sends one event operation and runs the follow-up once its answer arrives. Event operations share
// a single answer type, so the opid is what ties an answer to its question. The answer's content
// is dropped: callers care only that it has come.
void askEvent(
    DefenceProtocol operation, Action then = [] {}) {
    wire::RceDefenseActive request;
    request.set_opid(static_cast<int>(operation));
    // The opid is copied into the capture because the local request is gone by the time the answer
    // is tested.
    PendingRequests::send<wire::RseDefenseActive>(
        request, {.fits = [opid = request.opid()](const auto& answer) { return answer.opid() == opid; },
                  .then = [then](const auto&) { then(); }});
}

// Chains two requests: the start is sent only from the answer to the opening, and the sample's own
// step only from the answer to the start. Sending them side by side would lose that order.
Sample inTodaysRun(std::string name, Action then) {
    return Sample::onVeteran(std::move(name), [then] {
        askEvent(DefenceProtocol::DEFENCE_OPEN_WINDOW,
                 [then] { askEvent(DefenceProtocol::DEFENCE_START_ACTIVITY, then); });
    });
}

Sample progressPanel(const std::string& variant, Wnd_DefenceProgress::Panel panel) {
    // SwitchPanel puts up the wanted panel whatever the run's state would call for. opened() is
    // null while the window is closed, so the answer to the start must have left it open.
    return inTodaysRun("DefenceProgressWindow" + variant,
                       [panel] { Wnd_DefenceProgress::opened()->SwitchPanel(panel); });
}

/// The run's window would be measured with this one, though a player has had it before.
void openDiscounts() {
    WindowManager::getInstance().closeWindow(WindowManager::DefenceProgressWindow);
    askEvent(DefenceProtocol::DEFENCE_ENTER_DISCOUNT);
}

Sample afterAWave(std::string name, Action then) {
    // Builds on a started run, then replaces its window with a made-up wave result, so no battle
    // has to be fought.
    return inTodaysRun(std::move(name), [then] {
        WindowManager::getInstance().closeWindow(WindowManager::DefenceProgressWindow);
        DefenceData::selectDif = 2;
        wire::RseDefenseActive won;
        // Ids and counts are parallel lists, matched by position: one of item 60501 and two of
        // item 30114. Adding to one without the other would shift the pairs.
        for (const auto& [item, count] : {std::pair(60501, 1), {30114, 2}}) {
            won.add_itemid(item);
            won.add_itemcnt(count);
        }
        // The rewards are stored before the follow-up runs, so that a window opened by it can
        // already find them. Won and lost samples get the same rewards and differ only in the
        // outcome.
        DefenceRewardInfo::setRewardInfo(won);
        then();
    });
}

Sample waveResult(const std::string& variant, WaveOutcome outcome) {
    return afterAWave("defenceResult" + variant,
                      [outcome] { DefenceBattleResultWindow::showDefenceStatusWindow(outcome); });
}

void openCure() {
    // Needs at least two units. With a single one, both names would mean the same unit and there
    // would be no separate patient for each cure.
    Unit &wounded = *Units::_units.front(), &fallen = *Units::_units.back();
    wounded.Damage(1);
    fallen.Kill();
    // Both go to the manager before the window opens, because it asks for patients while opening
    // and leaves at once if neither cure has a price.
    for (Unit* unit : {&wounded, &fallen})
        DefenceManager::getInstance().addArmyModify(*unit);
    WindowManager::getInstance().openWindow(WindowManager::DefenceCureWindow);
}

// ---- Drawings ----

/// The veteran's last tower of each type holds drawings.
DrawingSlot firstSlotOf(BuildingType type) {
    // The yard must have a tower of this type, since back() has no answer for an empty list, and
    // at(0) throws if that tower has no drawing slots.
    BuildingBase* tower = BASE::getBuildingsByType(type).back();
    return {tower, DefenceDrawingInfoManager::getInstance().getDefDrawingByBuilding(*tower).at(0)};
}

Sample drawingsOf(const std::string& variant, BuildingType type) {
    return Sample::onVeteran("MainDefenceDrawingWindow" + variant, [type] {
        DefenceDrawingInfoManager::onClickDefenceDrawingEntrance(*firstSlotOf(type).building);
    });
}

// The window's name serves as the sample's name too. The slot is looked up when the sample runs,
// not when the table below is built.
Sample forASlot(WindowManager::Name window) {
    return Sample::onVeteran(std::string(window), [window] {
        WindowManager::getInstance().openWindow(window, firstSlotOf(BuildingType::GunTurret));
    });
}

void openRaisingWithMaterial() {
    const DrawingSlot slot = firstSlotOf(BuildingType::GunTurret);
    // The cast is unchecked, so the name and the class must stay a pair.
    auto* window = static_cast<Wnd_LevelUpDrawing*>(
        WindowManager::getInstance().openWindow(WindowManager::LevelUpDrawingWindow, slot));
    // The material is set after opening, because the window takes its slot while opening and needs
    // it to work out the success rate. at(0) throws if nothing in the list can serve as material.
    window->setChooseDrawing(DefenceDrawingInfoManager::getCanLevelUpDrawingList(slot.info, *slot.building).at(0));
}

const Samples defenceEventSamples{
    Sample::onVeteran("DefenceMainWindow", DefenceClass::enterFromHub),
    Sample::onVeteran("defenceFindGift", Wnd_DefenceMain::showFindGiftWindow),
    Sample::onVeteran("DefenceRankWindow", [] { askEvent(DefenceProtocol::DEFENCE_YES_RANK); }),
    progressPanel("", Wnd_DefenceProgress::Panel::Difficulty),
    progressPanel(".checkpoint", Wnd_DefenceProgress::Panel::Checkpoint),
    progressPanel(".startingBonus", Wnd_DefenceProgress::Panel::StartingBonus),
    inTodaysRun("DefenceDiscountWindow", openDiscounts),
    afterAWave("DefenceCureWindow", openCure),
    waveResult("", WaveOutcome::Won),
    waveResult(".lost", WaveOutcome::Lost),
    drawingsOf("", BuildingType::GunTurret),
    drawingsOf(".prismTower", BuildingType::PrismTower),
    forASlot(WindowManager::EquipDrawingWindow),
    forASlot(WindowManager::ChooseDrawingWindow),
    Sample::onVeteran("LevelUpDrawingWindow", openRaisingWithMaterial),
};

} // namespace
