#pragma once

#include "platform/foundation/Lifetime.h"

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform
class BuildingBase;

/// The pop-up of the selected building: what the building is doing, and what can be done with it.
/// While it shows, the HUD is hidden and the map can still be moved.
class BuildingInfo {
public:
    /// Replaces the pop-up that shows. Does nothing during a drill or the defence event.
    static void Show(BuildingBase& building);
    /// Also lets go of the building.
    static void Hide();
    /// For a tap on the ground. Does nothing in the pop-up's first moments, so that the tap which opened it does not
    /// close it again.
    static void HideByTap();
    static bool isOpen() { return bool(_mc); }

    /// Once a second, after the buildings, and when the server has accepted an action.
    static void Tick();
    /// The server has told how much light power the prism tower holds.
    static void setLightPowerNum() { Tick(); }

    static inline platform::Weak<platform::Sprite> _mc; ///< its panel, while it is open
    static inline platform::Weak<BuildingBase> _building;
    static inline platform::Weak<platform::DisplayObject> _tutorialBtn; ///< the tutorial's arrow points at it

private:
    static void SetupContextMenu();
    static void close();
};
