#pragma once

#include <string>
#include <vector>

// The list of items that rewards, boxes and packages carry over the wire.

namespace wire {
class GotItemInfo;
}

struct GotItem {
    int itemId = 0;
    int itemCount = 0;
};

/// One for each id; a count that is missing reads 0.
std::vector<GotItem> itemsOf(const wire::GotItemInfo& list);
/// "Supply Drop*5", each on a line of its own. It ends at the first item that the item table lacks.
std::string itemLinesOf(const wire::GotItemInfo& list);
