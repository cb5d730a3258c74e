#pragma once

#include <cstdint>
#include <string_view>

/// The limit on play time, where the operator has one.
namespace GLOBAL {

/// "1" switches the limit on.
void setIswallow(std::string_view marker);
void setGametotaltime(std::int64_t seconds);

void checkPlayTime();

} // namespace GLOBAL
