/*
 * Shows posted generals on a fixed row of slots, for the player and for somebody else.
 * LineUpWindow keeps the list and fills the slots from it, and both the tips and the buttons ask
 * generalOn who stands on a slot. The player's own window adds locks and buttons on top and can be
 * refreshed through updateList, while the other one only shows.
 */
#include "features/generals/windows/Wnd_GeneralCenter.h"

#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralResLogic.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/windows/Wnd_GeneralSelect.h"
#include "features/world/RankListManager.h"
#include "platform/layout/Controls.h"

using namespace platform;

void LineUpWindow::showLineUp(Generals posted) {
    _posted = std::move(posted);
    for (int index = 0; index < AdmiralTypes::postingSlots; ++index) {
        Sprite& card = slot(index);
        if (const auto general = generalOn(index)) {
            generals::showHead(card, *general);
        } else {
            AdmiralResLogic::showPortrait(card.get<Holder>("imgContainer"), nullptr);
            card.get<TextField>("name_txt").setHtmlText(Locales::Get("general_centerNotPos"));
        }
    }
}

void LineUpWindow::offerTips(const std::optional<std::string>& booksOf) {
    for (int index = 0; index < AdmiralTypes::postingSlots; ++index) {
        DisplayObject& portrait = slot(index).get("imgContainer");
        // The general is looked up at the tap, not when the listener is added. So the tips stay
        // right after showLineUp has replaced the list, and a vacant slot shows none.
        addTargetEvent(portrait, MouseEvent::mouseUp, [this, &portrait, index, booksOf] {
            if (const auto general = generalOn(index))
                AdmiralResLogic::showAdmiralInfoTip(portrait, *general, booksOf);
        });
    }
}

// Returns a copy, or nothing for a slot beyond the end of the list. With two generals posted,
// slots 0 and 1 are taken and slot 2 is vacant.
std::optional<AdmiralOptData> LineUpWindow::generalOn(int index) const {
    return index < std::ssize(_posted) ? std::optional(_posted[index]) : std::nullopt;
}

// ---- The own ----

void Wnd_GeneralCenter::excuteBeforeOpen() {
    // Listeners are added once, here, and not in updateList, which may run many times and would
    // add them again.
    for (int index = 0; index < AdmiralTypes::postingSlots; ++index)
        addTargetEvent(slot(index).get("btn"), MouseEvent::click, [this, index] { chooseFor(index); });
    offerTips("");
    offerHelp("general_centerTitle", "general_help_3");
    updateList();
}

void Wnd_GeneralCenter::updateList() {
    const int openSlots = AdmiralSystem::getAllowedPosCount();
    Generals posted = AdmiralSystem::getPosAdmiralList();
    // Cuts off generals beyond the open slots: four posted with three open leaves three. The
    // minimum also keeps resize from padding a shorter list with blank generals, which would count
    // as posted.
    posted.resize(std::min<std::size_t>(posted.size(), openSlots));
    showLineUp(std::move(posted));

    for (int index = 0; index < AdmiralTypes::postingSlots; ++index) {
        Sprite& card = slot(index);
        // With three open slots, index 3 is locked, loses its button and names the level that
        // getLvByCount gives for 4 slots.
        const bool isOpen = index < openSlots, isTaken = generalOn(index).has_value();
        card.get("lock").setVisible(!isOpen);
        card.get("btn").setVisible(isOpen);
        card.get<PaintedButton>("btn").setTone(isTaken ? "steel" : "green");
        card.get<TextField>("btn.btn_txt")
            .setText(Locales::Get(isTaken ? "general_centerChange" : "general_centerPos"));
        // Replaces the text for a vacant slot that showLineUp has just written, so it must come
        // after that call.
        if (!isOpen)
            card.get<TextField>("name_txt")
                .setText(Locales::Get("general_centerNotOpen", positional(admiralTables().getLvByCount(index + 1))));
    }
}

void Wnd_GeneralCenter::chooseFor(int index) {
    Wnd_GeneralSelect::offer(AdmiralSystem::getAdmiralListWithOutPos(),
                             [onTheSlot = generalOn(index)](const AdmiralOptData& chosen) {
                                 AdmiralSystem::admiralChangeOrPos(chosen, onTheSlot);
                             });
}

// ---- Another player's ----

void Wnd_CheckBattleGeneral::excuteBeforeOpen() {
    field("title").setHtmlText(Locales::Get("title_CheckBattleGeneral"));
    // This window shares its symbol with the command centre, so the hint and the help button that
    // belong there are hidden.
    for (const char* ofTheOwn : {"tip_tf", "bangzhu_bt"})
        part(ofTheOwn).setVisible(false);
    showLineUp(AdmiralSystem::getAdmiralList_Ranklist(RankListManager::getInstance().getCurrentGeneralInfo()));
    offerTips(std::nullopt);
}
