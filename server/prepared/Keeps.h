#pragma once

#include <string_view>
#include <vector>

namespace server {

/// The hand-drawn hearts of the prepared bases, in the letters of a `BasePlan`: command centre, storages and walls, no
/// more than this level of the command centre allows. Towers stand outside, where the base has its front.
std::vector<std::string_view> keepsFor(int centreLevel);

} // namespace server
