#pragma once

#include "net/WireList.h"

#include <string>

namespace wire {
class ItemInfo;
}

/// "Supply Drop x2". Empty for an item that the item table lacks.
std::string festivalItemText(int itemId, int count);
/// Those that the item table has, in one line.
std::string festivalItemsText(const WireList<wire::ItemInfo>& items);
