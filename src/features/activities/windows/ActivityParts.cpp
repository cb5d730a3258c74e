/*
 * Holds the pieces that several panels build on: cells that show a reward, the turning of playing
 * cards, the question before a purchase, and the check of the balance. A cell keeps the reward it
 * shows, so its tip and the panels can read it back later. The purchase dialog keeps the action of
 * its latest `show` and runs it on a click; the dialog stays open until someone hides it.
 */
#include "features/activities/windows/ActivityParts.h"

#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/store/BUY.h"
#include "features/store/ItemNames.h"
#include "platform/display/InputEvents.h"
#include "platform/layout/Controls.h"
#include "ui/Dialogs.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

// ---- Rewards ----

std::vector<RewardCell> RewardCell::row(const Sprite& layout, const std::string& name, int count) {
    std::vector<RewardCell> cells;
    for (int place = 0; place < count; ++place)
        cells.emplace_back(layout.get<MovieClip>(name + std::to_string(place)));
    return cells;
}

// Without a reward the cell is emptied, so nothing of an earlier one stays behind. The name field
// is optional in a layout, the picture and the count are not.
void RewardCell::show(std::optional<wire::LuckyReward> reward) {
    _reward = std::move(reward);
    Holder& picture = _artwork->get<Holder>("cardpos");
    _reward ? InnerActivitySystem::getRewardImage(picture, _reward->cardid()) : RemotePicture::show(picture, "");
    _artwork->get<TextField>("rewardcount_tf").setText(_reward ? "x" + std::to_string(_reward->cardnum()) : "");
    if (auto* name = _artwork->find<TextField>("name_tf"))
        name->setText(_reward ? GlobalFunction::getCardNameByID(_reward->cardid()) : "");
}

void RewardCell::showTip() const {
    if (const std::string text = _reward ? GlobalFunction::getCardDescByID(_reward->cardid()) : ""; !text.empty())
        showTipAt(*_artwork, text);
}

// Takes a 64-bit place, so that a number from an answer is checked before it is narrowed to an
// index. Callers may pass -1 for "no such place".
std::optional<wire::LuckyReward> rewardAt(const google::protobuf::RepeatedPtrField<wire::LuckyReward>& rewards,
                                          std::int64_t place) {
    return place >= 0 && place < rewards.size() ? std::optional(rewards[static_cast<int>(place)]) : std::nullopt;
}

// ---- Playing cards ----

void layCard(const RewardCell& card, CardSide up) {
    // A turn cut off halfway leaves the card at width 0, and one still running would change the
    // side again. Both are undone before the side is set.
    Tween::cancelAll(&card.artwork());
    card.artwork().setScaleX(1);
    card.artwork().get("back").setVisible(up == CardSide::Back);
}

void turnCard(Owner owner, const RewardCell& card, CardSide up, Action then) {
    MovieClip* artwork = &card.artwork();
    // Of the 800 ms, the first 400 close the card to width 0. The side is swapped there, where the
    // change can't be seen, and the other 400 open it again.
    Tween::to(owner, artwork, cardTurnTime / 2).scaleX(0).ease(Ease::linear()).onComplete([=] {
        artwork->get("back").setVisible(up == CardSide::Back);
        Tween::to(owner, artwork, cardTurnTime / 2).scaleX(1).ease(Ease::linear()).onComplete(then);
    });
}

// ---- Paying ----

ActivityBuyDialog::ActivityBuyDialog(Sprite& artwork) : _artwork(artwork) {
    hide();
    _artwork.get("closeBtn").addEventListener(MouseEvent::click, this, &ActivityBuyDialog::hide);
    // Reads `_buy` at the click and not now, since each `show` replaces it.
    _artwork.get("buyBtn").addEventListener(MouseEvent::click, this, [this] { _buy(); });
}

void ActivityBuyDialog::show(const std::string& title, const std::string& question, int price, Action buy) {
    _buy = std::move(buy);
    _artwork.get<TextField>("title").setText(title);
    _artwork.get<TextField>("question").setHtmlText(question);
    _artwork.get<TextField>("price").setText(GLOBAL::FormatNumber(price));
    _artwork.setVisible(true);
}

// A price equal to the balance passes. If it is too high, the player is told here, so a caller
// only has to stop.
bool checkCreditsOrLeaveHub(std::int64_t price) {
    if (price <= BASE::_credits)
        return true;
    SOUNDS::Play("ui_error");
    BUY::creditIsNotEnought(InnerActivitySystem::closeWindow);
    return false;
}

void tellPlayFailed() {
    GLOBAL::Message(Locales::Get("error_net1"));
}
