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
/// "Supply Drop*5", and so on up to the first item that the item table lacks.
std::vector<std::string> convertToCardArray(const wire::GotItemInfo& list);
/// Each text on a line of its own, and the mark before all but the first.
std::string PartStringArrayWithMark(const std::vector<std::string>& texts, const std::string& mark = {});
inline std::string itemLinesOf(const wire::GotItemInfo& list) {
    return PartStringArrayWithMark(convertToCardArray(list));
}
