#pragma once

#include "platform/foundation/Lifetime.h"

class WeaponCenterPanel;

/// The weapon centre's window.
namespace WeaponCenterSystem {

/// It opens with the server's answer.
void openWeaponCenter();
void closeWeaponCenter();

/// Null while it is closed.
inline platform::Weak<WeaponCenterPanel> popups;
void forgetWindow();

void showWeaponCenterPanel();

} // namespace WeaponCenterSystem
