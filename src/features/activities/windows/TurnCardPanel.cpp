/*
 * Shows a set of cards face up, turns and gathers them when the player plays, and lets one be
 * picked, whose reward the server chooses. The set is held by IALuckyCardData rather than by the
 * panel, so a later panel finds it without asking. _state leads from normal through the effect and
 * the choice to the request. showSet brings it back to normal and is where a finished, failed or
 * aborted play ends.
 */
#include "features/activities/windows/TurnCardPanel.h"

#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/store/BUY.h"
#include "launcher/operator/TalkingDataManager.h"
#include "ui/Dialogs.h"

using namespace platform;

namespace {

const wire::RseLuckyCardGetInfo& cardSet() {
    return IALuckyCardData::getInstance().set();
}

} // namespace

TurnCardPanel::TurnCardPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_CARD, "IAActivityCardPanel") {}

void TurnCardPanel::initActivityOther() {
    // The handlers and _picked refer into _cards, so it must not be resized once they exist.
    for (RewardCell& card : _cards)
        addTargetEvent(card.artwork(), MouseEvent::click, [this, &card] { onClickCard(card); });
    if (const auto extra = extraReward())
        GlobalFunction::setTextByKey(&field("jihui_tf"), "qv_IA_activity_chance_desc2", extra->first, extra->second);
    onClick("playBtn", &TurnCardPanel::onClickPlay);
    onClick("updatelevel_btn", &TurnCardPanel::onClickUpdate);
    enable("updatelevel_btn", activityIsRunning());
}

void TurnCardPanel::requestActivityInfo() {
    if (activityIsRunning() && !IALuckyCardData::getInstance().isInited())
        return CommunicateWatcher::requestLuckyCardGetInfo();
    showSet();
}

void TurnCardPanel::onActivityBegin() {
    requestActivityInfo();
    enable("updatelevel_btn", true);
}

void TurnCardPanel::updatePanel(const wire::Message& answer) {
    if (as<wire::RseLuckyCardGetInfo>(answer))
        showSet();
}

void TurnCardPanel::showSet() {
    const int price = cardSet().drawneedcredit();
    field("playBtn_tf")
        .setText(price == 0 ? Locales::Get("qv_IA_activity_free_play")
                            : Locales::Get("qv_IA_activity_need_medal2", positional(price)));
    GlobalFunction::setTextByKey(&field("updatelevel_needmedal_tf"), "qv_IA_activity_need_medal2",
                                 cardSet().refreshneedcredit());
    field("curlevel_tf").setText(cardSet().cardsquality());
    showCredits();
    for (int place = 0; place < ActivitySize::cards; ++place) {
        layCard(_cards[place], CardSide::Face);
        _cards[place].show(rewardAt(cardSet().cards(), place));
    }
    _state = State::STATE_NORMAL;
}

void TurnCardPanel::onClickUpdate() {
    // With no set there is no price to check: the click only asks for the set, and the player has
    // to click again.
    if (!IALuckyCardData::getInstance().isInited())
        return requestActivityInfo();
    // The state is tested first, so the credit check is not made in the middle of a play.
    if (_state != State::STATE_NORMAL || !checkCreditsOrLeaveHub(cardSet().refreshneedcredit()))
        return;
    TalkingDataManager::getInstance().setPay("幸运翻牌刷新", 1, cardSet().refreshneedcredit());
    CommunicateWatcher::requestLuckyCardGetInfo(CommunicateWatcher::Refresh::ForCredits);
}

/// Nothing is sent yet: the server charges the draw when the pick arrives.
void TurnCardPanel::onClickPlay() {
    if (CommunicateWatcher::awaitsDraw(ActivityType::ACTIVITY_TYPE_CARD))
        return;
    if (!IALuckyCardData::getInstance().isInited())
        return requestActivityInfo();
    const int price = cardSet().drawneedcredit();
    if (_state != State::STATE_NORMAL || !BUY::checkCredits(price))
        return;
    if (price > 0)
        TalkingDataManager::getInstance().setPay("幸运翻牌", 1, price);
    // Leaves the normal state before anything moves, so a second click on the button or on a card
    // does nothing.
    _state = State::STATE_PLAY_EFFECT;
    playEffect();
}

void TurnCardPanel::playEffect() {
    static constexpr Duration slide = 200ms;
    const double middle = _cards[ActivitySize::cards / 2].artwork().x();
    for (const RewardCell& card : _cards) {
        MovieClip* artwork = &card.artwork();
        // home is read now, while the cards are still in place; read after the slide it would be
        // the middle for all of them.
        const Action spread = [this, artwork, home = artwork->x()] {
            Tween::to(this, artwork, slide).x(home).ease(Ease::linear()).onComplete([this] {
                // The cards take the same times, so the first to arrive opens the choice for the
                // whole table.
                _state = State::STATE_WAIT_CHOOSE;
            });
        };
        turnCard(this, card, CardSide::Back,
                 [=, this] { Tween::to(this, artwork, slide).x(middle).ease(Ease::linear()).onComplete(spread); });
    }
}

void TurnCardPanel::onClickCard(RewardCell& card) {
    if (_state == State::STATE_NORMAL)
        return card.showTip();
    if (_state != State::STATE_WAIT_CHOOSE || !activityIsRunning())
        return;
    _state = State::STATE_REQUEST_RESULT;
    // The card tapped need not be the one the server draws; showResult puts the won reward on it.
    _picked = &card;
    CommunicateWatcher::requestLuckyCard();
}

void TurnCardPanel::showResult(const wire::Message& answer) {
    const auto* draw = as<wire::RseLuckyCardDraw>(answer);
    if (!draw)
        return;
    RewardCell* picked = std::exchange(_picked, nullptr);
    if (!picked) {
        // The draw of an earlier panel has changed the set.
        if (_state == State::STATE_NORMAL)
            showSet();
        return;
    }
    if (!draw->succ()) {
        GLOBAL::ErrorMessage(Locales::Get("error_net1"));
        return showSet();
    }
    // cardid counts from 1: card 1 is _cards[0], and 0 is outside the table.
    const bool isOnTheTable = draw->cardid() >= 1 && draw->cardid() <= ActivitySize::cards;
    // The prize is read from the cell as showSet filled it, since only its number is taken from
    // the answer.
    const auto won = isOnTheTable ? _cards[draw->cardid() - 1].reward() : std::nullopt;
    if (!won) {
        tellPlayFailed();
        return showSet();
    }
    // Filled while its back is up, so the change of reward is not seen.
    picked->show(won);
    turnCard(this, *picked, CardSide::Face);
    announce({.text = InnerActivitySystem::getRewardTip(*won), .delay = cardTurnTime + 800ms, .then = [this] {
                  showSet();
              }});
}

void TurnCardPanel::abortPlay() {
    _picked = nullptr;
    showSet();
    // Asks the server only if no set has been loaded; otherwise it shows the same set once more.
    requestActivityInfo();
}
