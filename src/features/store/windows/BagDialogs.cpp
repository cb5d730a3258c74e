/*
 * Fills the bag's small windows from the arguments they were opened with and ties their buttons to
 * the actions handed in. Cancelling is wired in the shared constructor; confirming goes through
 * `onConfirm`, except when renaming.
 */
#include "features/store/windows/BagDialogs.h"

#include "core/text/Locales.h"
#include "features/store/ItemNames.h"
#include "features/store/Renaming.h"
#include "features/store/windows/StoreParts.h"
#include "platform/display/Button.h"

using namespace platform;

namespace {

struct CountQuestion {
    const char* text;
    const char* button;
};

CountQuestion questionFor(const UseCardArguments& asked) {
    // Throwing is tested first, so throwing out of the temporary bag does not get the text for
    // fetching.
    if (asked.isThrow)
        return {"throwNumDesc_UseCardWindow", "throwBtnTf_useCardWindow"};
    if (asked.isTemp)
        return {"putBagNumDesc_UseCardWindow", "putBagBtnTf_useCardWindow"};
    return {"useNumDesc_UseCardWindow", "useBtnTf_useCardWindow"};
}

} // namespace

BagDialog::BagDialog(std::string_view symbol) : Wnd_Base({.windowClassName = symbol, .isNeedBlock = true}) {
    onClick("cancelBtn", &BagDialog::closeWindow);
}

void BagDialog::onConfirm(Action action) {
    onClick("okBtn", [this, action = std::move(action)] {
        // The handler still uses `action` after this call, and for `Wnd_UseCard` that action reads
        // the stepper, so closing must not destroy the window at once. An empty action just
        // closes.
        closeWindow();
        if (action)
            action();
    });
}

void Wnd_UseCard::excuteBeforeOpen() {
    const auto asked = arguments<UseCardArguments>();
    const CountQuestion question = questionFor(asked);
    field("title_tf").setText(GlobalFunction::getCardNameByID(asked.itemId));
    showItemPicture(material(), "picture", asked.itemId);
    field("question").setText(Locales::Get(question.text));
    field("okCaption").setText(Locales::Get(question.button));

    // Fetching may take several even of an item that is used one at a time.
    const bool takesSeveral = !asked.isUseOnly || asked.isTemp;
    part<Button>("moreBtn").setEnabled(takesSeveral);
    part<Button>("maxBtn").setEnabled(takesSeveral);
    _count.start({.min = asked.min, .max = asked.max, .repeatsAfter = 60});
    onClick("maxBtn", [this, most = asked.max] { _count.setCount(most); });
    // The count is read on confirming, so it is the one the player last set.
    onConfirm([this, asked] {
        if (asked.callBack)
            asked.callBack(_count.count(), asked.isTemp);
    });
}

void Wnd_ExpendBag::excuteBeforeOpen() {
    const auto offer = arguments<ExpendBagArguments>();
    field("question").setHtmlText(Locales::Get("expendDesc_ExpendBagWindow", positional(offer.gridNum, offer.cost)));
    onConfirm(offer.confirmFunc);
}

void Wnd_ModifyName::excuteBeforeOpen() {
    field("newName").takeFocus();
    // `onConfirm` is not used, as it would close the window before the name has been judged.
    onClick("okBtn", [this] { Renaming::request(field("newName").text(), arguments<int>()); });
}
