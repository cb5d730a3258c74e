#pragma once

#include "platform/foundation/Geometry.h"

#include <optional>
#include <string_view>

namespace platform {

/// Of a PNG or JPEG, from its head alone: a few bytes can hold more pixels than anybody wants to wait for.
std::optional<Size> sizeOfPicture(std::string_view file);

/// Whether this is a PNG whose data unpacks to so many bytes at most. Its head does not tell, and a decoder unpacks all
/// of it, however few rows there are.
bool unpacksWithin(std::string_view png, std::size_t most);

} // namespace platform
