#pragma once

#include "base/yard/Saving.h"

/// Coming home to a damaged base. Both pop-ups start the repairs, and offer to finish them at once.
namespace POPUPS {

/// On `ViewControl::HOMECOMING`: the one that fits.
void welcomeHome();

/// Can have the repairs that it starts saved at once.
void ShowRepairPopup(BASE::Urgency saving = BASE::Urgency::WhenDue);
/// Who attacked while the player was away, and what they took.
void ShowAttackPopup();

} // namespace POPUPS
