#pragma once

/// Coming home to a damaged base. Both pop-ups start the repairs, and offer to finish them at once.
namespace POPUPS {

void ShowRepairPopup();
/// Who attacked while the player was away, and what they took.
void ShowAttackPopup();

/// The player has taken that offer, and the computer plans no attack on the base in this run.
inline bool _repairedInstantly = false;

} // namespace POPUPS
