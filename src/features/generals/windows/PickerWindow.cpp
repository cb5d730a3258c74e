/*
 * Lets the player mark one card and confirm it. The derived class calls showChoices and supplies
 * the content of the cards and the answer; a click on a card goes to mark, and the button goes to
 * confirm.
 */
#include "features/generals/windows/PickerWindow.h"

#include "platform/display/Button.h"
#include "ui/controls/PagedStrip.h"

using namespace platform;

void PickerWindow::showChoices(int count, Look look) {
    field("title").setText(Locales::Get(look.titleKey));
    field("btn.btn_txt").setText(Locales::Get(look.titleKey));
    field("tip_tf").setText(Locales::Get(look.emptyKey));
    part("tip_tf").setVisible(count == 0);
    onClick("btn", &PickerWindow::confirm);

    const auto fill = [this](MovieClip& card, int index) {
        // While `_marked` is empty it equals no index, so no card carries the mark before the
        // first click.
        card.get("selectMark").setVisible(index == _marked);
        fillCard(card, index);
    };
    const auto connect = [this](MovieClip& card, int index) {
        addTargetEvent(card, MouseEvent::click, [this, &card, index] { mark(card, index); });
    };
    _pages.setCards({.symbol = look.card, .count = count, .fill = fill, .connect = connect});
}

void PickerWindow::mark(MovieClip& card, int index) {
    _marked = index;
    _pages.refresh();
    part<Button>("btn").setEnabled(true);
    onMarked(card, index);
}

void PickerWindow::confirm() {
    if (!_marked)
        return;
    // The answer is fetched before closing, since answerTo may read what the window holds. After
    // closeWindow only this local function is used.
    const auto answer = answerTo(*_marked);
    closeWindow();
    answer();
}
