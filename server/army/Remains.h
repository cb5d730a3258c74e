#pragma once

// The bodies and wrecks of a battle. They lie where the units fell until an hour has passed.

#include "base_record.pb.h"

#include <string>

namespace server {

/// The report says where the unit fell.
void leaveRemains(Base& battlefield, const Soldier& unit, const wire::Army& report);
/// As a load sends them: ground effects, in lists by the hour of the game clock.
std::string describeRemains(const Base& base);

} // namespace server
