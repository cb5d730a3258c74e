/*
 * Keeps the server's list of PvE activities and shows a paged strip of cards built from it. The
 * list lives outside the window, so a new one can be stored while the hub is closed; an open hub
 * is redrawn at once. Each second the cards are refilled from the current list, and a card's
 * button closes the hub before running the card's own action.
 */
#include "features/world/windows/Wnd_PVE.h"

#include "core/global/GameClock.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/world/windows/PveCards.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"
#include "world.pb.h"

#include <algorithm>

using namespace platform;

namespace {

std::vector<wire::PVEInfo> pveInfos;

} // namespace

Wnd_PVE::Wnd_PVE() : Wnd_Base({.windowClassName = "pveWindow", .isNeedBlock = true}) {}

void Wnd_PVE::setPVEInfo(const WireList<wire::PVEInfo>& activities) {
    pveInfos.assign(activities.begin(), activities.end());
    if (auto* hub = WindowManager::getInstance().getCurrentWindowOpened<Wnd_PVE>(WindowManager::PVE_WINDOW))
        hub->showActicities();
}

// The result is a copy, so a caller's entry does not change when the next list comes in.
wire::PVEInfo Wnd_PVE::getPVEInfo(PveActivity activity) {
    if (const auto info = std::ranges::find(pveInfos, int(activity), &wire::PVEInfo::pveid); info != pveInfos.end())
        return *info;
    wire::PVEInfo missing;
    missing.set_displayswitch(false);
    return missing;
}

void Wnd_PVE::excuteBeforeOpen() {
    // Emptied before the first drawing, so until a new list arrives the cards are filled with
    // switched-off activities instead of old ones.
    pveInfos.clear();
    _cards.showPageIn(field("pager.pageNum_txt"));
    _cards.turnWith(part<Button>("pager.prevBtn"), part<Button>("pager.nextBtn"));
    _cards.setScrollable(TUTORIAL::_completed);
    part<Sprite>("pager").setMouseChildren(TUTORIAL::_completed);
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, [this] { _cards.refresh(); });
    showActicities();
}

void Wnd_PVE::showActicities() {
    const std::vector<PveCard> listed = PveCard::listed();
    // Both callbacks carry their own copy of the cards, since they run after this local list is
    // gone.
    _cards.setCards(
        {.symbol = "pveCard",
         .count = int(listed.size()),
         .fill = [listed](MovieClip& artwork,
                          int index) { listed[index].fill(artwork, getPVEInfo(listed[index].activity)); },
         .connect = [this, listed](MovieClip& artwork, int index) { connectCard(artwork, listed[index]); }});
    _cards.showPage(1);
}

void Wnd_PVE::connectCard(MovieClip& artwork, const PveCard& card) {
    artwork.get<TextField>("title").setText(Locales::Get(card.titleKey));
    RemotePicture::show(artwork.get<Holder>("picture"), "world/" + std::string(card.picture) + ".jpg");
    addTargetEvent(artwork.get("enterBtn"), MouseEvent::click, [this, card] { enter(card); });
    if (card.isCampaign() && !TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &artwork.get("enterBtn");
}

void Wnd_PVE::enter(const PveCard& card) {
    if (!TUTORIAL::_completed && !(card.isCampaign() && TUTORIAL::isAt(TutorialStage::enterCampaign)))
        return;
    // The card belongs to the click handler's capture. Copying its action first makes the call
    // independent of what closing does to that handler.
    const auto open = card.open;
    closeWindow();
    open();
}
