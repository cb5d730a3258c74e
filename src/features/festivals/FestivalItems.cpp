/*
 * Turns item ids and counts into display text, one item at a time or as a joined line.
 */
#include "features/festivals/FestivalItems.h"

#include "core/text/Locales.h"
#include "features/store/ItemNames.h"
#include "platform/foundation/Strings.h"
#include "shared.pb.h"

std::string festivalItemText(int itemId, int count) {
    const std::string name = GlobalFunction::getCardNameByID(itemId);
    return name.empty() ? "" : Locales::counted(name, count);
}

std::string festivalItemsText(const WireList<wire::ItemInfo>& items) {
    std::vector<std::string> texts;
    for (const wire::ItemInfo& item : items)
        texts.push_back(festivalItemText(item.itemid(), item.itemcnt()));
    // Items without a name gave empty texts. They go before the join, or separators would stand
    // side by side.
    std::erase(texts, "");
    return platform::join(texts, Locales::joint("、"));
}
