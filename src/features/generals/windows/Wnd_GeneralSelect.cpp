#include "features/generals/windows/Wnd_GeneralSelect.h"

void Wnd_GeneralSelect::offer(Generals choices, Callback callback) {
    generals::open(WindowManager::GENERAL_SELECT_WINDOW, Arguments{std::move(choices), std::move(callback)});
}

void Wnd_GeneralSelect::excuteBeforeOpen() {
    showChoices(int(given<Arguments>().choices.size()), {"general_selectGeneral", "general_noGeneralToPick"});
}

void Wnd_GeneralSelect::fillCard(platform::MovieClip& card, int index) {
    const AdmiralOptData& general = given<Arguments>().choices[index];
    generals::showHead(card, general);
    card.get<platform::TextField>("corner_txt").setText(generals::levelLabel(general));
}

std::function<void()> Wnd_GeneralSelect::answerTo(int index) const {
    const auto& [choices, callback] = given<Arguments>();
    return std::bind_front(callback, choices[index]);
}
