#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace GlobalFunction {

/// A file of the storage folder, on platforms that keep copies there. Nothing if it is missing or empty.
std::optional<std::string> getLocal(std::string_view name);

} // namespace GlobalFunction
