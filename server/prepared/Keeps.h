#pragma once

#include <string_view>
#include <vector>

namespace server {

/// The hand-drawn hearts of the prepared bases, in the letters of a `BasePlan`. None has more walls, storages or
/// towers than this level of the command centre allows.
std::vector<std::string_view> keepsFor(int centreLevel);

} // namespace server
