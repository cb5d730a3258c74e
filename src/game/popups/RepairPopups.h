#pragma once

/// Coming home to a damaged base. Both pop-ups start the repairs, and offer to finish them at once.
namespace POPUPS {

/// On `ViewControl::HOMECOMING`: the one that fits, and a level that was reached meanwhile.
void welcomeHome();

void ShowRepairPopup();
/// Who attacked while the player was away, and what they took.
void ShowAttackPopup();

} // namespace POPUPS
