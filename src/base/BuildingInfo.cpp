/*
 * Keeps one pop-up for the selected building and ties its buttons to that building's actions. Show
 * stores the building and has SetupContextMenu build the panel; a press comes back through
 * carryOut, which runs the action and usually hides the pop-up. Tick compares the building's work
 * with what the panel shows, and either rebuilds it or refreshes its status. The building and
 * panel are weak references, so each entry point tests them before use.
 */
#include "base/BuildingInfo.h"

#include "base/defences/MineAndTowerExchanges.h"
#include "base/windows/BuildingInfoPopUp.h"
#include "base/yard/Selecting.h"
#include "battle/drills/UIWarning.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/PrismTower.h"
#include "core/ViewControl.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "platform/time/Clock.h"
#include "ui/BackKey.h"
#include "ui/Layers.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// Each rebuild restarts this span: a ground tap 399 ms after it is ignored, one at 400 ms closes
// the pop-up.
constexpr Duration closeGuard = 400ms;
Duration popUpBuiltAt{};

/// At one step the tutorial has the player tap a building; at the next, only this button answers.
constexpr struct {
    // The step at which the arrow points at the button; the restriction to that button holds at
    // step + 1.
    int step;
    std::string_view key;
} tutoredButtons[] = {{TutorialStage::selectBarracks, "barracks"}, {TutorialStage::selectPowerPlant, "upgrade"}};

// At selectBarracks + 1, "upgrade" differs from "barracks" and is refused, while "barracks"
// passes. At steps that follow no table entry, every key passes.
bool tutorialAllowsAction(std::string_view key) {
    return std::ranges::none_of(
        tutoredButtons, [key](const auto& tutored) { return TUTORIAL::isAt(tutored.step + 1) && key != tutored.key; });
}

void carryOut(const BuildingAction& action) {
    if (!BuildingInfo::_building || !tutorialAllowsAction(action.key))
        return;
    // Runs before Hide, because closing may deselect the building that the action needs.
    action.run(*BuildingInfo::_building);
    if (!action.keepsPopUpOpen)
        BuildingInfo::Hide();
}

/// These windows work on the selected building.
bool isSelectionInUse() {
    const WindowManager::Name windows[] = {WindowManager::ShopWindow, WindowManager::ZaobingWindow,
                                           WindowManager::AcademyPopupWindow};
    return std::ranges::any_of(windows, [](auto name) { return WindowManager::getInstance().getWindowLabel(name); });
}

} // namespace

void BuildingInfo::Show(BuildingBase& building) {
    if (MainUIs::UIWarning_)
        return;
    _building = &building;
    // The answer arrives later through setLightPowerNum, which refreshes the pop-up by calling
    // Tick.
    if (auto* prismTower = building.as<Building46>())
        CommunicateWatcher::requestLightPower(*prismTower, LightPowerOp::Query);
    SetupContextMenu();
    SOUNDS::Play("ui_click");
    building.ShowRange();
}

void BuildingInfo::Hide() {
    if (isOpen())
        close();
}

void BuildingInfo::HideByTap() {
    if (Clock::now() - popUpBuiltAt >= closeGuard)
        Hide();
}

void BuildingInfo::Tick() {
    auto* panel = static_cast<BuildingInfoPopUp*>(_mc.get());
    if (!panel)
        return;
    // The building can be destroyed while its panel is open; close then skips HideRange.
    if (!_building)
        return close();
    const BuildingStatus status = BuildingStatus::of(*_building);
    // Other work has other buttons. While the building is dragged, they can wait.
    if (status.work != panel->shownWork() && panel->visible())
        SetupContextMenu();
    else
        panel->showStatus(status);
}

void BuildingInfo::SetupContextMenu() {
    // Empties _mc before dismissing the old panel. The selection stays, since a rebuild does not
    // go through close.
    dismiss(std::exchange(_mc, {}).get());
    auto& panel = GLOBAL::_layerWindows->add<BuildingInfoPopUp>(*_building, carryOut);
    panel.takePlace(*_building);
    _mc = &panel;
    popUpBuiltAt = Clock::now();

    // Looked up again on each rebuild, as the former button belonged to the dismissed panel.
    for (const auto& [step, key] : tutoredButtons)
        if (TUTORIAL::isAt(step))
            _tutorialBtn = panel.button(key);
    if (auto* producer = _building->as<BuildingProducer>(); producer && !producer->isUnderWork())
        producer->ShowRallyPoint();
    closeWithBackKey(&panel, Hide);
    ViewControl::tell(ViewControl::SCENECHANGE);
}

void BuildingInfo::close() {
    dismiss(std::exchange(_mc, {}).get());
    // A shop, production or academy window opened from here still needs the selection, so it is
    // kept.
    if (!isSelectionInUse())
        BASE::BuildingDeselect();
    if (_building)
        _building->HideRange();
    BuildingProducer::HideRallyPoint();
    ViewControl::tell(ViewControl::SCENECHANGE);
}
