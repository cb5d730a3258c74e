/*
 * Turns item lists from the wire into pairs of id and count, and those into texts for display.
 */
#include "features/store/GotItems.h"

#include "core/text/Locales.h"
#include "features/store/BagCardItemConfig.h"
#include "shared.pb.h"

std::vector<GotItem> itemsOf(const wire::GotItemInfo& list) {
    std::vector<GotItem> items;
    // The ids set the length, so counts beyond the last id are ignored.
    for (int index = 0; index < list.itemid_size(); ++index)
        items.push_back({list.itemid(index), index < list.itemcnt_size() ? list.itemcnt(index) : 0});
    return items;
}

std::vector<std::string> convertToCardArray(const wire::GotItemInfo& list) {
    std::vector<std::string> texts;
    for (const auto& [id, count] : itemsOf(list)) {
        const Item* item = BagCardItemConfig::getCardConfigByItemId(id);
        if (!item)
            break;
        texts.push_back(Locales::counted(item->name, count));
    }
    return texts;
}

std::string PartStringArrayWithMark(const std::vector<std::string>& texts, const std::string& mark) {
    std::string lines;
    // `lines` is empty only before the first text, since every text brings a line feed. "a" and
    // "b" with the mark "-" give "a\n-b\n".
    for (const std::string& text : texts)
        lines += (lines.empty() ? "" : mark) + text + "\n";
    return lines;
}
