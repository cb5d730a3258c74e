/*
 * Offers a row of experience items, marks one and spends it on the general given at opening. The
 * items stand in experienceItems, and one index into it ties together the slot, the mark and the
 * item to be used. Counts are read from the bag at each updateInfo().
 */
#include "features/generals/windows/roster/Wnd_GeneralAddExp.h"

#include "core/functions/FieldTexts.h"
#include "features/generals/AdmiralActions.h"
#include "features/store/BagInfo.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

void Wnd_GeneralAddExp::excuteBeforeOpen() {
    generals::showHead(material(), given<AdmiralOptData>());
    for (int index = 0; index < std::ssize(experienceItems); ++index) {
        const auto [id, exp] = experienceItems[index];
        RemotePicture::show(slot(index).get<Holder>("book"), GlobalFunction::getCardPathByID(id));
        GlobalFunction::setTextByKey(&slot(index).get<TextField>("gain_tf"), "general_exptxt", exp);
        addTargetEvent(slot(index), MouseEvent::click, [this, index] { select(index); });
    }
    onClick("OKBtn", &Wnd_GeneralAddExp::useItem);
    updateInfo();
}

// Has to run again after the bag or the general changes, since useItem() only sends the request
// and redraws nothing itself.
void Wnd_GeneralAddExp::updateInfo() {
    generals::showExperience(material(), given<AdmiralOptData>());
    for (int index = 0; index < std::ssize(experienceItems); ++index) {
        const int count = BagInfo::getInstance().countOf(experienceItems[index].id);
        slot(index).get<TextField>("count_tf").setText(std::to_string(count));
        slot(index).get("selectMark").setVisible(index == _itemIndex);
    }
}

// The mark moves even if the item has no configuration; only the tip depends on that.
void Wnd_GeneralAddExp::select(int index) {
    _itemIndex = index;
    updateInfo();
    if (const Item* item = BagCardItemConfig::getCardConfigByItemId(experienceItems[index].id))
        showTipAt(slot(index), item->name + "<br />" + item->desc);
}

void Wnd_GeneralAddExp::useItem() {
    const int itemId = experienceItems[_itemIndex].id;
    // With none left in the bag the player gets a tip, and no request is made.
    if (BagInfo::getInstance().countOf(itemId) == 0)
        return generals::tip("numLimit_bagItemUse");
    AdmiralSystem::addExp(given<AdmiralOptData>(), itemId);
}
