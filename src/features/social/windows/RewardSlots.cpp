/*
 * Puts a list of items into the numbered slots of a row. The artwork, not the list, sets how many
 * can show.
 */
#include "features/social/windows/RewardSlots.h"

#include "features/store/BagCardItemConfig.h"
#include "platform/display/InputEvents.h"
#include "platform/display/Sprite.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/TipAt.h"

using namespace platform;

void showRewardSlots(Sprite& row, const std::vector<GotItem>& items) {
    // Slots count from 1 and places from 0, so "item1" takes `items[0]`. The loop ends at the
    // first missing number.
    for (std::size_t place = 0; Sprite* slot = row.find<Sprite>("item" + std::to_string(place + 1)); ++place) {
        const Item* item =
            place < items.size() ? BagCardItemConfig::getCardConfigByItemId(items[place].itemId) : nullptr;
        slot->setVisible(item);
        // A row can be filled again, so the old tap goes before a new one is added.
        slot->removeEventListeners(slot);
        if (!item)
            continue;
        ItemIcon{.picture = item->picture(), .count = items[place].itemCount}.showIn(*slot);
        slot->addEventListener(MouseEvent::click, slot,
                               [slot, tip = item->name + '\n' + item->desc] { showTipAt(*slot, tip); });
    }
}
