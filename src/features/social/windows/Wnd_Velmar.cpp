/*
 * Fills the membership window and passes on the player's claims. Opening it connects the handlers,
 * and one refresh then shows either the member's part or the part for joining and fills the gift
 * rows. The list in `_listed` ties display and clicks together: each refresh writes it, and a
 * click on a row finds its gift there by place. A change event of the membership runs the same
 * refresh, so the rows and the list stay in step.
 */
#include "features/social/windows/Wnd_Velmar.h"

#include "core/tables/AssetManager.h"
#include "core/text/Locales.h"
#include "features/generals/AdmiralBaseData.h"
#include "features/social/Velmar.h"
#include "features/social/windows/RewardSlots.h"
#include "features/store/ItemNames.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

// As many as `listedMemberGifts` can return. A fourth gift would need another row, since the
// refresh goes no further than this.
constexpr std::size_t memberGiftRows = 3;

std::string rowOfMemberGift(std::size_t place) {
    // The gift rows count from 1 because item_0 is the discount's: place 0 gives
    // "isvelmar.item_1".
    return "isvelmar.item_" + std::to_string(place + 1);
}

/// Null if the table lacks the one that is offered.
const AdmiralBaseData* membersGeneral() {
    return AdmiralBaseData::getAdmriaDataById(Velmar::getInstance().generalID());
}

/// The daily pack is always listed, the other two until they are taken.
std::vector<MemberGift> listedMemberGifts() {
    std::vector gifts{MemberGift::DailyPack};
    if (Velmar::getInstance().isOnOffer(MemberGift::NewcomerPack))
        gifts.push_back(MemberGift::NewcomerPack);
    // The general must be in the table as well, as its row takes a name and a portrait from there.
    if (Velmar::getInstance().isOnOffer(MemberGift::General) && membersGeneral())
        gifts.push_back(MemberGift::General);
    return gifts;
}

std::vector<GotItem> itemsOfPack(MemberGift pack) {
    std::vector<GotItem> items;
    // A pack without a row in the reward table gives an empty list, which leaves its reward lines
    // blank.
    if (const auto* row = VelmarRewardData::getRewardDataById(AssetManager::table<VelmarRewardData>(), pack)) {
        for (const auto& [id, count] : row->contents())
            items.push_back({id, count});
    }
    return items;
}

} // namespace

Wnd_Velmar::Wnd_Velmar() : Wnd_Base({.windowClassName = "VELMARWINDOW", .isNeedBlock = true}) {}

void Wnd_Velmar::excuteBeforeOpen() {
    Velmar& membership = Velmar::getInstance();
    addTargetEvent(membership, Velmar::changed, &Wnd_Velmar::updateVelmarInfo);
    for (const char* link : {"isvelmar.linkBtn", "notvelmar.linkBtn"})
        onClick(link, [&membership] { membership.showVelmarOpenLink(); });
    // The handlers keep the place and not the gift, because a refresh can put another gift into
    // the same row.
    for (std::size_t place = 0; place < memberGiftRows; ++place)
        onClick(rowOfMemberGift(place) + ".btn", [this, place] { take(place); });

    updateVelmarInfo();
    if (membership.velmarLevel > 0)
        membership.requestGiftState();
}

void Wnd_Velmar::updateVelmarInfo() {
    const Velmar& membership = Velmar::getInstance();
    part("isvelmar").setVisible(membership.velmarLevel > 0);
    part("notvelmar").setVisible(membership.velmarLevel <= 0);
    part("isvelmar.item_0").setVisible(membership.ifDiscount);
    part("notvelmar.item_0").setVisible(membership.ifDiscount);

    _listed = listedMemberGifts();
    // Goes through all the rows, not just the listed gifts, so that a row left over is hidden:
    // with two gifts listed, the third row disappears.
    for (std::size_t place = 0; place < memberGiftRows; ++place) {
        Sprite& row = part<Sprite>(rowOfMemberGift(place));
        row.setVisible(place < _listed.size());
        if (row.visible())
            showGift(row, _listed[place]);
    }
}

void Wnd_Velmar::showGift(Sprite& row, MemberGift gift) {
    const AdmiralBaseData* general = gift == MemberGift::General ? membersGeneral() : nullptr;
    const std::string privilege = Locales::Get("Drelkvelmar_rewardDesc_" + std::to_string(static_cast<int>(gift)));
    row.get<TextField>("txt").setText(general ? privilege + Locales::joint(":") + general->getName() : privilege);
    // Only the daily pack can come up as "taken", since the other two are listed only while they
    // are on offer.
    row.get<MovieClip>("btn").gotoAndStop(Velmar::getInstance().isOnOffer(gift) ? "take" : "taken");
    RemotePicture::show(row.get<Holder>("portrait"), general ? general->portrait() : "");

    const std::vector<GotItem> items = itemsOfPack(gift);
    showRewardSlots(row, items);
    // Ends at the first reward line that the row lacks. Lines beyond the items are blanked, so
    // that no text of an earlier gift stays. The name is empty for such a place, which also keeps
    // `items[place]` from being read out of range.
    for (std::size_t place = 0; auto* line = row.find<TextField>("reward_" + std::to_string(place + 1)); ++place) {
        const std::string name = place < items.size() ? GlobalFunction::getCardNameByID(items[place].itemId) : "";
        line->setText(name.empty() ? "" : Locales::counted(name, items[place].itemCount));
    }
}

void Wnd_Velmar::take(std::size_t place) {
    // The daily pack keeps its row once it is taken, so a click can come with nothing to claim.
    // `at` throws for a place beyond the list, so the plain index below is in range.
    if (Velmar::getInstance().isOnOffer(_listed.at(place)))
        Velmar::getInstance().velmarGetReward(_listed[place]);
}
