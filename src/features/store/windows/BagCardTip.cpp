/*
 * Shows one bag entry beside its slot and turns clicks on its buttons into requests to `BagInfo`.
 * The tip keeps its own copy of the entry for display, but looks the record up again by id on each
 * button click, since the bag may have changed meanwhile. Most requests pass through the window
 * that asks for a count; a single use goes out directly, and the rename card opens a window of its
 * own.
 */
#include "features/store/windows/BagCardTip.h"

#include "core/text/Locales.h"
#include "features/store/ConvertFunc.h"
#include "features/store/windows/StoreParts.h"
#include "launcher/account/SpecialFunction.h"
#include "platform/display/Button.h"
#include "ui/ScaleManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/LiveField.h"

using namespace platform;

namespace {

void showTimeLeft(TextField& expiry, std::int64_t gotAt) {
    // The closure holds the field by reference, so it must not run once the field is gone.
    LiveField::keep(expiry, [&expiry, gotAt] { expiry.setText(ConvertFunc::convertTimeEndedDate(gotAt)); });
}

} // namespace

BagCardTip::BagCardTip(const BagItemData& entry) : BasePanel("bagCardTip"), _entry(entry) {}

void BagCardTip::setShow() {
    field("useCaption").setText(_entry.isTemp ? Locales::Get("bag_putInBag") : Locales::Get("useBtnTf_useCardWindow"));
    // Fetching from the temporary bag is allowed even for items that cannot be used.
    part<Button>("useBtn").setEnabled(_entry.isTemp || _entry.couldUseNum() > 0);

    const Item* item = _entry.configData();
    if (!item)
        return;
    field("itemName").setText(item->name);
    field("description").setHtmlText(item->desc);
    showItemPicture(material(), "itemPicture", item->id);
    if (_entry.isTemp)
        showTimeLeft(field("expiry"), _entry.getTime);
}

void BagCardTip::registerEvent() {
    onClick("useBtn", [this] {
        if (record())
            useOrFetch(*record());
    });
    onClick("throwBtn", [this] {
        if (record())
            askHowMany(*record(), _entry.isTemp ? BagOperation::ThrowTempCard : BagOperation::ThrowCard);
    });
    addTargetEvent(material(), MouseEvent::click, &BagCardTip::clear);
}

void BagCardTip::placeBeside(const DisplayObject& slot) {
    const ScaleManager& screen = ScaleManager::getInstance();
    const Point inDesign = ConvertFunc::computeMcPos_BagCardTip(slot, material());
    // The position is worked out in design units, so it is scaled to the screen before the
    // container can convert it.
    const Point onScreen{inDesign.x * screen.scaleX(), inDesign.y * screen.scaleY()};
    material().setPosition(panelContainer()->globalToLocal(onScreen));
}

void BagCardTip::clear() {
    BasePanel::clear();
    panelContainer()->removeFromParent();
}

const BagItemData* BagCardTip::record() const {
    const BagInfo& bag = BagInfo::getInstance();
    return _entry.isTemp ? bag.getTempBagItemById(_entry.id) : bag.getBagItemById(_entry.id);
}

void BagCardTip::useOrFetch(const BagItemData& record) {
    // This test comes first, so a rename card in the temporary bag is fetched, not used.
    if (record.isTemp)
        askHowMany(record, BagOperation::UseTempCard);
    else if (record.itemId == ItemId::renameCard)
        WindowManager::getInstance().openWindow(WindowManager::ModifyNameWindow, record.id);
    else if (record.couldUseNum() == 1)
        BagInfo::getInstance().useCardById(record.id, BagOperation::UseCard, 1);
    else
        askHowMany(record, BagOperation::UseCard);
}

/// Up to the whole record, of which the slot may show only a part.
void BagCardTip::askHowMany(const BagItemData& record, BagOperation operation) {
    // Only the id is captured: the record may have left the bag by the time the player confirms.
    const auto carryOut = [id = record.id, operation](int count, bool) {
        BagInfo::getInstance().useCardById(id, operation, count);
    };
    const bool isThrow = operation == BagOperation::ThrowCard || operation == BagOperation::ThrowTempCard;
    SpecialFunction::openUseCardWindow({
        .max = record.count,
        .isTemp = record.isTemp,
        .isThrow = isThrow,
        .isUseOnly = !isThrow && record.couldUseNum() == 1,
        .itemId = record.itemId,
        .callBack = carryOut,
    });
}
