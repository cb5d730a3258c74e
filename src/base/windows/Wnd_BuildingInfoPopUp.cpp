/*
 * Hosts a building's pop-up panel in a window and refreshes it every second. The building is held
 * weakly, so it is tested before each use, and the window closes once it is gone or its work has
 * changed.
 */
#include "base/windows/Wnd_BuildingInfoPopUp.h"

#include "base/windows/BuildingInfoPopUp.h"
#include "buildings/BuildingBase.h"
#include "core/global/GameClock.h"
#include "platform/layout/Controls.h"

using namespace platform;

void Wnd_BuildingInfoPopUp::excuteBeforeOpen() {
    _building = arguments<Weak<BuildingBase>>();
    if (!_building)
        return closeWindow();
    field("title_tf").setText(_building->name());
    auto& panel =
        part<Holder>("panel").add<BuildingInfoPopUp>(*_building, [this](const auto& action) { carryOut(action); });

    // Other work has other buttons.
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, [this, &panel] {
        if (!_building || BuildingStatus::of(*_building).work != panel.shownWork())
            return closeWindow();
        panel.showStatus(BuildingStatus::of(*_building));
    });
}

void Wnd_BuildingInfoPopUp::carryOut(const BuildingAction& action) {
    // Closing comes first, so the action starts when this window has already been told to go.
    closeWindow();
    if (_building)
        action.run(*_building);
}
