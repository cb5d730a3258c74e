/*
 * Draws the slots for rank skills and the marshal slot on one page of the rank window, and turns
 * clicks on them into offers and requests. The constructor connects the buttons once; update and
 * showMarshalSlot then redraw from a rank row and from MilitaryRankManager, so no slot state is
 * kept here. Sending a request changes nothing on the page: the new state appears at the next
 * update.
 */
#include "features/ranks/windows/RankSkillsTab.h"

#include "core/text/Locales.h"
#include "features/ranks/MarshalPrices.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/windows/RankParts.h"
#include "ranks.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"
#include "ui/controls/TipAt.h"
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"

using namespace platform;

namespace {

// Empty if the skill in the slot has no card, which showSlot draws as a slot still to be opened.
std::optional<SkillCard> ownRankSkill(int slot) {
    return MilitaryRankSkillData::cardOf(MilitaryRankManager::skillIn(slot));
}

std::optional<SkillCard> ownMarshalSkill() {
    const wire::MarshalSkill* marshal = MilitaryRankManager::getMarshalData();
    return marshal ? MarshalSkillData::cardOf(marshal->skillid()) : std::nullopt;
}

// The slot number indexes the price table directly, so the table needs an entry for slots 1 to
// rankSkillSlots. The price is fixed when the offer is made, but the player's exploit is read when
// the button is pressed, so exploit spent in between counts.
void offerToOpenSlot(int slot) {
    const int price = OPEN_SKILL_CONST_EXPLOIT[slot];
    const auto open = [slot, price] {
        POPUPS::Next();
        if (MilitaryRankManager::exploit < price)
            return tellInBox("military_rank_txt22", Locales::Get("exploit_not_enough"));
        CommunicateWatcher::requestOpenSlot(slot);
    };
    POPUPS::DisplayZerlbot(Locales::Get("military_rank_txt22"), Locales::Get("military_rank_txt23", positional(price)),
                           {.button = Locales::Get("btn_ok"), .action = open});
}

void offerToOpenMarshalSlot() {
    const auto open = [] {
        CommunicateWatcher::requestOpenSlot(marshalSlot);
        ALERT_COMMOM_LP::hied();
    };
    ALERT_COMMOM_LP::showAlert(
        {.text = Locales::Get("marshal_skill_costAndOpen", positional(GLOBAL::openMarshalSkillPrice)), .ok = open});
}

} // namespace

RankSkillsTab::RankSkillsTab(Wnd_Base& window, Sprite& page) : _window(window), _page(page) {
    for (int slot = 1; slot <= rankSkillSlots; ++slot)
        connectSlot(slot);
    page.get("marshal.marshalBtn").addEventListener(MouseEvent::click, this, &RankSkillsTab::onMarshalButton);
    DisplayObject& picture = page.get("marshal.picture");
    picture.addEventListener(MouseEvent::click, this, [&picture] {
        if (const std::optional<SkillCard> skill = ownMarshalSkill())
            showTipAt(picture, skill->tip());
    });
    // A press comes before its click, so the old mark is cleared before the click on a picture
    // sets the new one.
    const auto unmarkSlots = [this] {
        for (int slot = 1; slot <= rankSkillSlots; ++slot)
            placeOf(slot).get("filled.mark").setVisible(false);
    };
    window.material().addEventListener(MouseEvent::mouseDown, this, unmarkSlots);
}

void RankSkillsTab::update(const RankRow& rank) {
    for (int slot = 1; slot <= rankSkillSlots; ++slot)
        showSlot(slot, rank.skillCount);
    showMarshalSlot(rank.id);
}

// ---- Rank skills ----

MovieClip& RankSkillsTab::placeOf(int slot) const {
    // Slots count from 1 but their clips from 0: slot 1 is drawn in skillItem_0.
    return _page.get<MovieClip>("skillItem_" + std::to_string(slot - 1));
}

void RankSkillsTab::connectSlot(int slot) {
    MovieClip& place = placeOf(slot);
    place.get("unopened.openBtn").addEventListener(MouseEvent::click, this, [slot] { offerToOpenSlot(slot); });
    place.get("filled.refreshBtn").addEventListener(MouseEvent::click, this, [slot] {
        CommunicateWatcher::requestPool(slot, PoolOrder::Fetch);
    });
    place.get("filled.picture").addEventListener(MouseEvent::click, this, [&place, slot] {
        if (const std::optional<SkillCard> skill = ownRankSkill(slot)) {
            place.get("filled.mark").setVisible(true);
            showTipAt(place.get("filled.picture"), skill->tip());
        }
    });
}

/// Of the slots that the rank does not allow, only the first shows.
void RankSkillsTab::showSlot(int slot, int usableSlots) {
    MovieClip& place = placeOf(slot);
    const bool isUsable = slot <= usableSlots;
    // A skill in a slot beyond the rank's count is treated as absent. This keeps the states below
    // apart: exactly one of filled, unopened and locked is visible.
    const std::optional<SkillCard> skill = isUsable ? ownRankSkill(slot) : std::nullopt;
    // With two usable slots, slots 1 and 2 show, slot 3 shows as locked, and those from 4 on are
    // hidden.
    place.setVisible(slot <= usableSlots + 1);
    place.get("filled").setVisible(skill.has_value());
    place.get("unopened").setVisible(isUsable && !skill);
    place.get("locked").setVisible(!isUsable);

    showSkill(place.get<Sprite>("filled"), skill);
    // Names the rank that is found by taking this slot's number as a skill count. Without such a
    // rank the text stays as it was.
    if (const MilitaryRankData* rank = MilitaryRankData::getRankDataBySkillCount(slot))
        place.get<TextField>("locked.opensAt").setHtmlText(Locales::Get("military_rank_txt30", positional(rank->name)));
}

// ---- The marshal skill ----

void RankSkillsTab::showMarshalSlot(int rank) {
    Sprite& place = _page.get<Sprite>("marshal");
    const bool isAllowed = rank >= rankOfMarshalSlot;
    // A marshal record counts only if the rank allows the slot; below that rank the place is drawn
    // vacant even if there is a record.
    const bool isOwned = isAllowed && MilitaryRankManager::getMarshalData();
    place.get("marshalBtn").setVisible(isAllowed);
    place.get("notYet").setVisible(!isAllowed);
    place.get("vacant").setVisible(!isOwned);
    place.get<TextField>("marshalBtn.tf").setText(Locales::Get(isOwned ? "marshal_btn_1" : "marshal_btn_0"));
    showSkill(place, isOwned ? ownMarshalSkill() : std::nullopt);
}

// Without a marshal record the button offers to open the slot; with one it leaves this window for
// that of the marshal skill.
void RankSkillsTab::onMarshalButton() {
    if (!MilitaryRankManager::getMarshalData())
        return offerToOpenMarshalSlot();
    _window.closeWindow();
    WindowManager::getInstance().openWindow(WindowManager::marshalSkillWindow);
}
