/*
 * Sells boxes and extra turns and spins a needle to the card the server picks. _box holds the
 * server's last known figures; answers change it and updateData draws from it. playEffect sends
 * the request and starts the needle, onFrame turns it, and showResult only notes the card. Once
 * that is known and the shortest spin is over, speedDown brings the needle to it. comeToRest ends
 * each play, whether it succeeded, failed or was aborted.
 */
#include "features/activities/windows/MagicBoxPanel.h"

#include "core/GlobalConsts.h"
#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/store/BUY.h"
#include "features/store/ItemNames.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

// In degrees, clockwise from the top.
constexpr double needleAtRest = -180, cardArc = 360.0 / ActivitySize::boxCards, kRotateSpeed = 720, kSpeedDown = 360;
constexpr Duration kWaitSecond = 2s, speedDownTime = 2s, idleBeforePulse = 15s;

bool playsAgain(const RewardCell& card) {
    return card.reward() && card.reward()->cardid() == playAgainCard;
}

void showBoxCard(RewardCell& card, std::optional<wire::LuckyReward> reward) {
    card.show(std::move(reward));
    card.artwork().get("playAgain").setVisible(playsAgain(card));
}

} // namespace

MagicBoxPanel::MagicBoxPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_MAGIC_BOX, "IAActivityMagicBoxPanel") {}

void MagicBoxPanel::initActivityOther() {
    // The handlers keep references to the cells, so neither vector may grow or be replaced once
    // they are set up.
    for (const auto* cards : {&_wheel, &_featured})
        for (const RewardCell& card : *cards)
            addTargetEvent(card.artwork(), MouseEvent::click, [&card] {
                playsAgain(card) ? showTipAt(card.artwork(), Locales::Get("qv_playagain_tip")) : card.showTip();
            });
    onClick("helpBtn", [this] { showTipAt(part("helpBtn"), Locales::Get("qv_activity9_desc")); });
    onClick("playBtn", &MagicBoxPanel::onClickBuyBox);
    onClick("wheelButton.turnBtn", &MagicBoxPanel::onClickWheel);
    addTargetEvent(Clock::events(), Clock::frame, &MagicBoxPanel::onFrame);
    enable("wheelButton.turnBtn", false);
    _stateSince = Clock::now();
}

void MagicBoxPanel::requestActivityInfo() {
    CommunicateWatcher::requestMagicBox(MagicBoxOperation::kOptGetInfo);
}

void MagicBoxPanel::updatePanel(const wire::Message& answer) {
    const auto* info = as<wire::RseLuckyMagicBoxGetInfo>(answer);
    const auto* bought = as<wire::RseLuckyMagicBoxBuy>(answer);
    if (!info && !bought)
        return;
    if (const int error = info ? info->succ() : bought->succ(); error != 0)
        return InnerActivitySystem::showErrMsg(error);
    if (info) {
        _box = *info;
        showCards();
    } else {
        // The answer to a purchase is used for these counters only; cards and prices in _box stay
        // as loaded. playedtoday isn't read from it but cleared here.
        _box.set_magicboxtotaltimes(bought->magicboxtotaltimes());
        _box.set_magicboxlefttimes(bought->magicboxlefttimes());
        _box.set_playedtoday(false);
    }
    updateData();
}

void MagicBoxPanel::showCards() {
    // The smaller of the two sizes keeps the loop inside both lists. Cells the answer doesn't
    // reach keep what they show.
    for (int place = 0; place < std::min(_box.rewarditems_size(), ActivitySize::boxCards); ++place)
        showBoxCard(_wheel[place], rewardAt(_box.rewarditems(), place));
    // showitems holds places in rewarditems, not rewards: a first entry of 7 puts reward 7 into
    // the first featured cell.
    for (int place = 0; place < std::min(_box.showitems_size(), ActivitySize::boxFeatured); ++place)
        showBoxCard(_featured[place], rewardAt(_box.rewarditems(), _box.showitems(place)));
}

void MagicBoxPanel::updateData() {
    enable("wheelButton.turnBtn", isPlayOnOffer());
    if (const ActivityReward* extra = IALuckyGoodsData::getActivityReward(ActivityType::ACTIVITY_TYPE_MAGIC_BOX)) {
        const std::string item = GlobalFunction::getCardNameByID(extra->cardID);
        GlobalFunction::setHtmlTextByKey(&field("promotion_tf"), "qv_promotion9", _box.magicboxprice(), extra->cardNum,
                                         item, item);
    }
    if (const auto extra = extraReward())
        GlobalFunction::setTextByKey(&field("jihui_tf"), "qv_buymagicboxitemdesc", 1, extra->second);
    GlobalFunction::setHtmlTextByKey(&field("lefttimes_tf"), "qv_lefttimes9", _box.magicboxlefttimes(),
                                     _box.magicboxtotaltimes());
    GlobalFunction::setHtmlTextByKey(&field("extratimes_tf"), "qv_extralefttimes", _box.leftextratotaltimes(),
                                     _box.extratotaltimes());
    GlobalFunction::setHtmlTextByKey(&field("freetimes_tf"), "qv_freeplaytimes",
                                     int(CanUseMagicBox()) + int(_box.isnextfree()), 1);
}

// ---- Paying ----

void MagicBoxPanel::onClickBuyBox() {
    // The answer that names the price was lost.
    if (!_box.has_magicboxprice())
        return requestActivityInfo();
    // A box with turns left has to be used up before another can be bought.
    if (_box.magicboxlefttimes() > 0)
        return showTipAt(part("playBtn"), Locales::Get("qv_IA_activity_hasboughtbox"));
    if (isPlaying())
        return;
    // Copied, so the credits are checked against the price the player was shown, even if _box
    // changes while the dialog is open.
    const int price = _box.magicboxprice();
    askToPay(Locales::Get("qv_IA_activity_buymagicbox", positional(price)), price, [this] {
        // Asked again here, because the activity may end while the dialog waits.
        if (activityIsRunning())
            CommunicateWatcher::requestMagicBox(MagicBoxOperation::kOptBuyBox);
    });
}

void MagicBoxPanel::onClickWheel() {
    if (isPlaying())
        return;
    // Free plays go first, so an extra turn is never charged while one is left.
    if (_box.isnextfree() || CanUseMagicBox())
        return playEffect();
    if (_box.leftextratotaltimes() <= 0)
        return;
    const int price = _box.nextextratimeprice();
    // Gives the number of the turn on offer: of 5 extra turns with 3 left, 5 - 3 + 1 makes it the
    // third. Widened to 64 bits before subtracting, so extreme figures can't overflow.
    const std::int64_t ordinal = std::int64_t{_box.extratotaltimes()} - _box.leftextratotaltimes() + 1;
    askToPay(Locales::Get("qv_IA_activity_buyextratime", positional(ordinal, price)), price, [this] { playEffect(); });
}

void MagicBoxPanel::askToPay(const std::string& question, int price, Action buy) {
    _buyDialog.show(Locales::Get("qv_IA_activity_name9"), question, price, [this, price, buy] {
        _buyDialog.hide();
        if (BUY::checkCredits(price))
            buy();
    });
}

// ---- A play ----

void MagicBoxPanel::playEffect() {
    // A pulse under way would go on changing the scale during the spin.
    Tween::cancelAll(&part("wheelButton"));
    part("wheelButton").setScale(1);
    _playState = State::kStateWheeling;
    _stateSince = Clock::now();
    // With the card of the previous play still set, onFrame would stop there without waiting for
    // the new answer.
    _rewardIndex.reset();
    CommunicateWatcher::requestMagicBox(MagicBoxOperation::kOptPlay);
}

void MagicBoxPanel::showResult(const wire::Message& answer) {
    const auto* play = as<wire::RseLuckyMagicBoxPlay>(answer);
    // An answer that comes after the play was aborted is dropped.
    if (!play || _playState != State::kStateWheeling)
        return;
    // A missing index becomes -1 and fails the range check below. An empty cell is refused as
    // well, because speedDown reads the reward in it.
    const int card = play->has_rewardindex() ? play->rewardindex() : -1;
    if (play->succ() != 0 || card < 0 || card >= ActivitySize::boxCards || !_wheel[card].reward()) {
        comeToRest();
        return InnerActivitySystem::showErrMsg(play->succ() != 0 ? play->succ() : GlobalConsts::ERROR_OVERDUE);
    }
    // Only stored for now. The texts change when comeToRest calls updateData, so they don't give
    // away the result while the needle still turns.
    _box.set_magicboxtotaltimes(play->magicboxtotaltimes());
    _box.set_magicboxlefttimes(play->magicboxlefttimes());
    _box.set_extratotaltimes(play->extratotaltimes());
    _box.set_leftextratotaltimes(play->leftextratotaltimes());
    _box.set_nextextratimeprice(play->nextextratimeprice());
    _box.set_playedtoday(play->playedtoday());
    _box.set_isnextfree(playsAgain(_wheel[card]));
    _rewardIndex = card;
}

void MagicBoxPanel::abortPlay() {
    comeToRest();
    requestActivityInfo();
}

void MagicBoxPanel::onFrame() {
    // _stateSince has two uses: the start of the spin while wheeling, and at rest the moment the
    // idle time began. Setting it again at each pulse makes the next one wait another 15 seconds.
    const Duration elapsed = Clock::now() - _stateSince;
    if (_playState == State::kStateNormal && isPlayOnOffer() && elapsed > idleBeforePulse) {
        _stateSince = Clock::now();
        pulse(3);
    }
    if (_playState != State::kStateWheeling)
        return;
    // Worked out from the time passed, not added up per frame, so the speed doesn't depend on the
    // frame rate. After 0.25 seconds it is -180 + 180, the top.
    part("needle").setRotation(std::fmod(needleAtRest + kRotateSpeed * toSeconds(elapsed), 360));
    // The needle turns on until both the answer is there and the shortest spin is over.
    if (_rewardIndex && elapsed > kWaitSecond)
        speedDown();
}

void MagicBoxPanel::speedDown() {
    _playState = State::kStateSpeedDown;
    DisplayObject& needle = part("needle");
    // The half aims at the middle of the card. If there were 12 cards, each would span 30 degrees
    // and card 3 would lie at -180 + 105 = -75. From a needle at 100 the loop raises that to 285,
    // so it never turns back, and kSpeedDown adds a full turn, to 645.
    double target = needleAtRest + (*_rewardIndex + 0.5) * cardArc;
    while (target < needle.rotation())
        target += 360;
    Tween::to(this, &needle, speedDownTime).rotation(target + kSpeedDown);

    const RewardCell& won = _wheel[*_rewardIndex];
    const std::string text = playsAgain(won) ? InnerActivitySystem::getRewardTip(Locales::Get("qv_playagain_tf9"))
                                             : InnerActivitySystem::getRewardTip(*won.reward());
    // The delay equals the slowing down, so the text appears when the needle arrives. The state
    // returns to normal only through the callback.
    announce({.text = text, .delay = speedDownTime, .then = [this] { comeToRest(); }, .endsInTip = false});
}

void MagicBoxPanel::pulse(int times) {
    DisplayObject* button = &part("wheelButton");
    // Each beat grows and shrinks the button, then calls pulse with one less, so pulse(3) beats
    // three times and a count of 1 ends the chain.
    Tween::to(this, button, 0.2s).scale(1.1).onComplete([=, this] {
        Tween::to(this, button, 0.2s).scale(1).onComplete([=, this] { times > 1 ? pulse(times - 1) : void(); });
    });
}

void MagicBoxPanel::comeToRest() {
    _playState = State::kStateNormal;
    // The idle time before the next pulse counts from here, not from the start of the play.
    _stateSince = Clock::now();
    part("needle").setRotation(needleAtRest);
    updateData();
}
