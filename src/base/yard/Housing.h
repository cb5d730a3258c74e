#pragma once

/// Room for units.
namespace BASE {

enum class Housing { Ground, Air };
enum class AtLevel { Present, Next };
int GetHousingUsed(Housing kind = Housing::Ground);
int GetHousingCapacity(Housing kind = Housing::Ground, AtLevel level = AtLevel::Present);
/// Below 0 if the base is overcrowded.
int GetHousingSpace(Housing kind = Housing::Ground);
/// What the ground army takes, with all that is queued or in production.
int GetTotalUnitsStorage();
int GetAttackCapacity();
int GetDroneCount(AtLevel level = AtLevel::Present);

} // namespace BASE
