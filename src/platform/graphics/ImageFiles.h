#pragma once

#include "platform/foundation/Geometry.h"

#include <optional>
#include <string_view>

namespace platform {

/// Of a PNG or JPEG, from its head alone: a few bytes can hold more pixels than anybody wants to wait for.
std::optional<Size> sizeOfPicture(std::string_view file);

} // namespace platform
