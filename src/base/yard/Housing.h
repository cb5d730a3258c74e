#pragma once

/// Room for units.
namespace BASE {

enum class Housing { Ground, Air };
enum class AtLevel { Present, Next };
int GetHousingUsed(Housing kind = Housing::Ground);
int GetHousingCapacity(Housing kind = Housing::Ground, AtLevel level = AtLevel::Present);
/// What the ground army takes, with all that is queued or in production.
int GetTotalUnitsStorage();
int GetAttackCapacity();

} // namespace BASE
