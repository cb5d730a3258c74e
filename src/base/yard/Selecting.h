#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <optional>
#include <vector>

class BuildingBase;

/// Selecting buildings, and what shows while one is selected.
namespace BASE {

enum class Info { Show, No };
/// A tap on a building: selects it, or sends the selected units into it or against it.
void BuildingSelect(BuildingBase& building, Info info = Info::Show, std::optional<platform::Point> tap = {});
/// Also gives up a placing, and ends a move and the choice of a rally point.
void BuildingDeselect();
/// Where a like building may adjoin another. Rows run along the grid, so each is a diagonal of the screen.
enum class Diagonal { Any, UpLeft, DownRight, UpRight, DownLeft };
/// The nearest of the same type that adjoins this one there; null if none does.
BuildingBase* getNeighberBuilding(const BuildingBase& building, Diagonal side = Diagonal::Any);
/// Moves the row of like buildings in which this one stands.
void MoveInRow(BuildingBase& building);
void ShowFootprints();
void HideFootprints();
void ShowAllRanges();
void HideAllRanges();
void stopSelectTweens();
void Shake(int frames);
void ShakeB();

inline std::vector<platform::Weak<BuildingBase>> movingBuildings; ///< go along with the selected one

} // namespace BASE
