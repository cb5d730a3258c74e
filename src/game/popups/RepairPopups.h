#pragma once

/// Coming home to a damaged base. Both pop-ups start the repairs, and offer to finish them at once.
namespace POPUPS {

enum class Save { No, AtOnce };
void ShowRepairPopup(Save save = Save::No);
/// Who attacked while the player was away, and what they took.
void ShowAttackPopup();

/// The player has taken that offer, and the computer plans no attack on the base in this run.
inline bool _repairedInstantly = false;

} // namespace POPUPS
