#pragma once

#include <string>

namespace platform {
class Bar;
}

// What the windows of the defences have in common.

/// The path of a building's large picture; `prefix` is that of its art.
std::string buildingPicture(int type, int level, const std::string& prefix = {});
/// The bar is empty if the whole is nothing.
void showShare(platform::Bar& bar, double part, double whole);
