#pragma once

#include "features/store/GotItems.h"

namespace platform {
class Sprite;
}

/// Fills the "itemIcon"s named "item1", "item2" and so on, and hides those that are left. A tap tells what an item is.
void showRewardSlots(platform::Sprite& row, const std::vector<GotItem>& items);
