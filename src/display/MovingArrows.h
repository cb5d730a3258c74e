#pragma once

#include "platform/foundation/Lifetime.h"

#include <vector>

class BuildingBase;

/// The four arrows around buildings that are being moved.
namespace GMainDisplay {

void setUpMovingArrows();

using BuildingList = std::vector<platform::Weak<BuildingBase>>;

/// No buildings hide them.
void showMovingArrows(BuildingList buildings = {});
void updateMovingArrowsPos(int dx, int dy, BuildingList buildings);
void hideMovingArrows();

} // namespace GMainDisplay
