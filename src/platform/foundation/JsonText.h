#pragma once

#include "platform/foundation/Json.h"

#include <string_view>

namespace platform {

/// For text from outside. Null if it is not JSON, or nested so deeply that copying it could overflow the stack.
Json parseJson(std::string_view text);

} // namespace platform
