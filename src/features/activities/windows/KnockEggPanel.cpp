/*
 * Shows the eggs as the server reports them and plays the smashing of one. The frame label of each
 * egg's artwork is the panel's only record of whether it is whole, so the click checks and the
 * reset button read it back from there. A click shows the egg as smashed and sends the request;
 * showResult then presents the rewards and afterwards redraws all eggs from the same answer.
 * _isPlaying holds off further clicks in the meantime.
 */
#include "features/activities/windows/KnockEggPanel.h"

#include "activities.pb.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/store/BUY.h"
#include "launcher/operator/TalkingDataManager.h"
#include "ui/TextTipManager.h"
#include "ui/controls/Price.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

constexpr Duration eggRewardTime = 2s;

} // namespace

KnockEggPanel::KnockEggPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_KNOCK_EGG, "IAActivityEggPanel") {}

void KnockEggPanel::initActivityOther() {
    if (const auto extra = extraReward())
        GlobalFunction::setTextByKey(&field("jihui_tf"), "qv_IA_activity_chance_desc7", extra->first, extra->second);
    for (int index = 0; index < ActivitySize::eggs; ++index)
        addTargetEvent(egg(index), MouseEvent::click, [this, index] { onClickEgg(index); });
    onClick("playBtn", [this] {
        if (!_isPlaying && hasSmashedEgg())
            CommunicateWatcher::requestLuckyEggReset();
    });
    onClick("bigReward", [this] { _bigReward.showTip(); });
    onClick("helpBtn", [this] {
        if (!_isPlaying)
            showTipAt(part("helpBtn"), Locales::Get("qv_IA_activity_lucky_egg_desc"));
    });
}

void KnockEggPanel::requestActivityInfo() {
    if (!activityIsRunning())
        return emptyPanel();
    // Without a price onClickEgg can't smash, so nothing is bought at an old price while the new
    // one is on its way.
    _price.reset();
    CommunicateWatcher::requestLuckyEggGetInfo();
}

// The info, reset and smash answers all pass through here. One that carries no eggs empties the
// panel.
void KnockEggPanel::takeEggs(const auto& answer) {
    answer.has_info() ? showEggs(answer.info()) : emptyPanel();
}

void KnockEggPanel::updatePanel(const wire::Message& answer) {
    if (const auto* info = as<wire::RseLuckyEggGetInfo>(answer))
        takeEggs(*info);
    if (const auto* reset = as<wire::RseLuckyEggReset>(answer))
        takeEggs(*reset);
}

void KnockEggPanel::showEggs(const wire::LuckyEggInfo& eggs) {
    // A negative cost counts as 0. Even then _price holds a value, so a free smash still passes
    // the check for a missing price.
    _price = std::max(eggs.smashcost(), 0);
    GlobalFunction::setTextByKey(&field("curProb_tf"), "qv_IA_curProb_tf", eggs.probability());
    Price::show(field("cost_tf"), *_price, Price::credits);
    part("cost_tf").setVisible(true);
    showCredits();
    _bigReward.show(eggs.bigreward());

    // Places beyond the end of the list count as smashed: with four entries, eggs 4 and 5 show
    // broken and can't be clicked.
    for (int index = 0; index < ActivitySize::eggs; ++index)
        egg(index).gotoAndStop(index < eggs.eggs_size() && eggs.eggs(index) ? "whole" : "smashed");
    enable("playBtn", hasSmashedEgg() && activityIsRunning());
}

// _price is left alone. That does no harm, because no egg is whole afterwards and onClickEgg gives
// up before it looks at the price.
void KnockEggPanel::emptyPanel() {
    _bigReward.show({});
    part("cost_tf").setVisible(false);
    showCredits();
    for (int index = 0; index < ActivitySize::eggs; ++index)
        egg(index).gotoAndStop("smashed");
}

bool KnockEggPanel::isWhole(int index) const {
    return egg(index).currentLabel() == "whole";
}

bool KnockEggPanel::hasSmashedEgg() const {
    int whole = 0;
    for (int index = 0; index < ActivitySize::eggs; ++index)
        whole += isWhole(index);
    return whole < ActivitySize::eggs;
}

// ---- A smash ----

void KnockEggPanel::onClickEgg(int index) {
    if (_isPlaying || !isWhole(index) || !activityIsRunning())
        return;
    // The price never arrived, so this click only asks for it again and the player has to click
    // once more.
    if (!_price)
        return requestActivityInfo();
    if (!BUY::checkCredits(*_price))
        return;
    TalkingDataManager::getInstance().setPay("幸运砸蛋", 1, *_price);
    egg(index).gotoAndStop("smashed");
    egg(index).setScale(1.25);
    Tween::to(this, &egg(index), 0.6s).scale(1).ease(Ease::out(Ease::Elastic));
    // Only the text runs ahead of the server: with 500 credits and a price of 20 it reads 480,
    // while BASE::_credits keeps its value. The redraw after the answer replaces this figure.
    field("credit_tf").setText(GLOBAL::FormatNumber(static_cast<double>(BASE::_credits - *_price)));
    _isPlaying = true;
    CommunicateWatcher::requestLuckyEggSmash(index);
}

void KnockEggPanel::showResult(const wire::Message& answer) {
    const auto* smash = as<wire::RseLuckyEggSmash>(answer);
    if (!smash || !_isPlaying)
        return;
    if (smash->succ() != 0)
        return InnerActivitySystem::showErrMsg(smash->succ());
    if (smash->has_reward())
        showRewards(*smash);
    // The answer is copied into the callback because the reference may not outlive this call.
    // Without a reward there is nothing to look at, so the wait is zero.
    Clock::after(smash->has_reward() ? eggRewardTime : 0s, this, [this, smash = *smash] {
        part("result").setVisible(false);
        takeEggs(smash);
        _isPlaying = false;
    });
}

void KnockEggPanel::showRewards(const wire::RseLuckyEggSmash& smash) {
    MovieClip& result = part<MovieClip>("result");
    std::vector rewards{smash.reward()};
    if (smash.has_reward1())
        rewards.push_back(smash.reward1());
    // The number of rewards, 1 or 2, is also the number of the frame. It is chosen first because
    // the reward cells are then looked up in the clip.
    result.gotoAndStop(static_cast<int>(rewards.size()));
    for (std::size_t place = 0; place < rewards.size(); ++place)
        RewardCell(result.get<MovieClip>("reward" + std::to_string(place))).show(rewards[place]);

    result.setVisible(true);
    result.setScale(0);
    Tween::to(this, &result, 0.35s).scale(1).delay(0.25s).ease(Ease::out(Ease::Back));
    result.get("glow").setRotation(0);
    Tween::to(this, &result.get("glow"), eggRewardTime).rotation(60).ease(Ease::linear());
    // This callback has its own copy of the rewards and uses nothing of the panel, so it needs no
    // owner, unlike the timer in showResult.
    Clock::after(eggRewardTime, Owner::none(), [rewards] {
        for (const wire::LuckyReward& reward : rewards)
            TextTipManager::getInstance().addTip(InnerActivitySystem::getRewardTip(reward));
    });
}

void KnockEggPanel::abortPlay() {
    // The egg was drawn as smashed before any answer came, so the true state of the eggs has to be
    // fetched again.
    _isPlaying = false;
    requestActivityInfo();
}
