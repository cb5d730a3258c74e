#pragma once

#include <nlohmann/json.hpp>

namespace platform {

/// A keyed record, a list or a value. Keys keep the order in which they were put in.
using Json = nlohmann::ordered_json;

} // namespace platform
