/*
 * Lets the player choose among the skill books in the bag and hands the choice to a callback.
 * offer() gathers pairs of book and bag record; from then on cards, tips and answer share one
 * index into that list.
 */
#include "features/generals/windows/skills/Wnd_GeneralSkillBookSelect.h"

#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

void Wnd_GeneralSkillBookSelect::offer(const std::vector<SkillBookInfoData>& books, Callback callback) {
    Arguments arguments{.callback = std::move(callback)};
    for (const SkillBookInfoData& book : books) {
        const BagItemData* record = BagInfo::getInstance().getBagItemByItemId(book.id);
        // A book counts as held only with a record, a count above 0 and configuration data. The
        // order of the books is kept, and the window opens even if none is left.
        if (record && record->count > 0 && record->configData())
            arguments.held.emplace_back(book, *record);
    }
    generals::open(WindowManager::GENERAL_SKILLBOOK_SELECT_WINDOW, std::move(arguments));
}

void Wnd_GeneralSkillBookSelect::excuteBeforeOpen() {
    showChoices(int(given<Arguments>().held.size()),
                {"General_skillBookSelectWindowItem", "general_selectSkillBook", "general_noSkillBook"});
}

void Wnd_GeneralSkillBookSelect::fillCard(MovieClip& card, int index) {
    const SkillBookInfoData& book = given<Arguments>().held[index].first;
    RemotePicture::show(card.get<Holder>("imgContainer"), GlobalFunction::getCardPathByID(book.id));
    AdmiralResLogic::setGlow(card.get("imgContainer"), book.quality);
    card.get<TextField>("name_txt").setText(GlobalFunction::getCardNameByID(book.id));
}

void Wnd_GeneralSkillBookSelect::onMarked(MovieClip& card, int index) {
    showTipAt(card, AdmiralSkillSystem::getBookSkillInfoTip(given<Arguments>().held[index].first));
}

std::function<void()> Wnd_GeneralSkillBookSelect::answerTo(int index) const {
    const auto& [held, callback] = given<Arguments>();
    // bind_front copies the callback, the book and the record, so the answer doesn't depend on the
    // window's arguments afterwards.
    return std::bind_front(callback, held[index].first, held[index].second);
}
