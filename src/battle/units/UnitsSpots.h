#pragma once

#include "platform/foundation/Geometry.h"

/// Where units that are sent to one point are to stand.
namespace Units {

/// Where a unit that is sent to `goal` is to stand, so that a group does not pile up. The spot stays claimed until
/// a unit of that id gives it up.
platform::Point SpaceMapAdd(platform::Point goal, int id);
void SpaceMapRemove(int id);

} // namespace Units
