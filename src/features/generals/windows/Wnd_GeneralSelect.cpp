/*
 * Offers a list of generals and passes the chosen one to a callback. Both travel in the window's
 * arguments, and PickerWindow runs the choice.
 */
#include "features/generals/windows/Wnd_GeneralSelect.h"

#include "features/generals/AdmiralResLogic.h"
#include "platform/layout/Controls.h"

void Wnd_GeneralSelect::offer(Generals choices, Callback callback) {
    generals::open(WindowManager::GENERAL_SELECT_WINDOW, Arguments{std::move(choices), std::move(callback)});
}

void Wnd_GeneralSelect::excuteBeforeOpen() {
    showChoices(int(given<Arguments>().choices.size()),
                {"General_selectWindowItem", "general_selectGeneral", "general_noGeneral"});
}

void Wnd_GeneralSelect::fillCard(platform::MovieClip& card, int index) {
    AdmiralResLogic::showPortrait(card.get<platform::Holder>("imgContainer"), &given<Arguments>().choices[index]);
}

std::function<void()> Wnd_GeneralSelect::answerTo(int index) const {
    const auto& [choices, callback] = given<Arguments>();
    // Binds copies of the callback and the general, so the result still works after PickerWindow
    // has closed the window and its arguments are gone.
    return std::bind_front(callback, choices[index]);
}
