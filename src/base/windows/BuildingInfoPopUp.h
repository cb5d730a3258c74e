#pragma once

#include "base/windows/BuildingActions.h"
#include "base/windows/BuildingStatus.h"
#include "platform/display/MovieClip.h"

#include <functional>

/// The panel of the selected building: its name, level and status above a row of buttons, at the foot of the screen.
/// A scrap heap has only one button, which stands above it.
class BuildingInfoPopUp : public platform::Sprite {
public:
    using Handler = std::function<void(const BuildingAction&)>;

    BuildingInfoPopUp(const BuildingBase& building, const Handler& onAction);

    /// Once it is on its layer.
    void takePlace(const BuildingBase& building);

    void showStatus(const BuildingStatus& status);
    BuildingStatus::Work shownWork() const { return _shownWork; }
    /// Null if that action is not offered.
    platform::DisplayObject* button(std::string_view key) const { return _buttons.getChildByName(key); }

private:
    void showIdentity(const BuildingBase& building);
    void addButtons(const BuildingBase& building, const Handler& onAction);

    const bool isSimple; ///< the form of the scrap heap
    platform::MovieClip& _mc;
    platform::Sprite& _buttons;
    BuildingStatus::Work _shownWork = BuildingStatus::Work::None;
    std::int64_t _endOfWork = 0; ///< as first reckoned, or earlier
};
