/*
 * Spins five strips of digits until the server names a prize, then stops them on it. onClickPlay
 * sends the request and sets the reels to full speed; showResult has the prize turned into a
 * target for each reel; moveRollNumber, run by the frame clock, slows and stops them. The state
 * goes from full speed through slowing and stopping to stopped, and straight to stopped when the
 * play is aborted. updateJoinTimes redraws price, chances and button before and after a roll.
 */
#include "features/activities/windows/RollNumberPanel.h"

#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/LuckyData.h"
#include "features/activities/windows/ActivityParts.h"
#include "platform/layout/Controls.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

using namespace platform;

RollNumberPanel::RollNumberPanel() : ActivityPanel(ActivityType::ACTIVITY_TYPE_LUCKY, "IAActivityLuckPanel") {}

void RollNumberPanel::initActivityOther() {
    for (int place = 0; place < ROLLNUMBER_COUNT; ++place) {
        Holder& opening = part<Holder>("rollNumberItem" + std::to_string(place) + ".rollNumberPos");
        _digitHeight = opening.size().height;
        // The opening is one digit high; clipping to it hides the rest of the strip, and its
        // height is the step from digit to digit.
        opening.setClip(Rect{0, 0, opening.size().width, _digitHeight});
        _reels.push_back({.strip = &opening.addChild(Layouts::make("IARollStrip"))});
    }
    addTargetEvent(Clock::events(), Clock::frame, &RollNumberPanel::moveRollNumber);
    onClick("playBtn", &RollNumberPanel::onClickPlay);
}

void RollNumberPanel::requestActivityInfo() {
    // The configuration is kept outside the panel, so a panel opened later does not ask for it
    // again.
    if (activityIsRunning() && !IALuckyGamblingData::isInited())
        CommunicateWatcher::requestLuckyGamblingConfig();
    updateJoinTimes();
}

void RollNumberPanel::updatePanel(const wire::Message& answer) {
    if (as<wire::RseLuckyGamblingConfig>(answer))
        updateJoinTimes();
}

void RollNumberPanel::updateJoinTimes() {
    const bool runs = activityIsRunning();
    const int left = runs ? InnerActivitySystem::getActivityLeftTimes() : 0;
    const int price = runs ? std::max(InnerActivitySystem::getActivityCost(), 0) : 0;
    const auto range = runs ? InnerActivitySystem::getActivityRewardRank() : ActivityRegularOfTimes::Range{};
    const auto extra = extraReward();

    enable("playBtn", left > 0);
    part("needMedalBg").setVisible(true);
    GlobalFunction::setTextByKey(&field("needMedalBg.activityNeedMedal_tf"), "qv_IA_activity_need_medal", price);
    TextField& prize = field("needMedalBg.max_get_medal_tf");
    if (!range)
        prize.setText("");
    else if (extra)
        GlobalFunction::setHtmlTextByKey(&prize, "qv_IA_activity_medal_rank", extra->first, extra->second, range->max);
    else
        GlobalFunction::setHtmlTextByKey(&prize, "qv_IA_activity_medal_rank1", range->max);
    if (extra)
        GlobalFunction::setHtmlTextByKey(&field("jihui_tf"), "qv_IA_activity_chance_desc", left);
    showCredits();
}

void RollNumberPanel::onClickPlay() {
    // A roll sent by an earlier panel may still be unanswered though this one stands still.
    if (isPlaying() || CommunicateWatcher::awaitsDraw(ActivityType::ACTIVITY_TYPE_LUCKY))
        return;
    if (!checkCreditsOrLeaveHub(InnerActivitySystem::getActivityCost()))
        return;
    CommunicateWatcher::requestLuckyGamblingResult();
    part("needMedalBg").setVisible(false);
    // Without this the first frame would count all the time since the last roll and leap.
    _lastStep = Clock::now();
    _state = State::STATE_FULL_SPEED;
    for (Reel& reel : _reels)
        reel.speed = MAX_ROLL_SPEED;
}

void RollNumberPanel::showResult(const wire::Message& answer) {
    const auto* roll = as<wire::RseLuckyGambling>(answer);
    if (!roll)
        return;
    // The roll of an earlier panel has changed the price.
    if (!isPlaying())
        return updateJoinTimes();
    const ActivityRegularOfTimes* rule = IALuckyGamblingData::getConfigByTimes(roll->times());
    // A missing rule or a negative prize counts as a failure, just as a refusal does.
    if (roll->succ() && roll->has_rewardid() && rule && rule->getPrizeMedalById(roll->rewardid()) >= 0)
        return rollNumberDestination(rule->getPrizeMedalById(roll->rewardid()));
    POPUPS::DisplayZerlbot(Locales::Get("Inner_Activity_Icon_Name"), Locales::Get("error_net1"),
                           {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
    abortPlay();
}

void RollNumberPanel::abortPlay() {
    for (const Reel& reel : _reels)
        reel.strip->setY(0);
    _state = State::STATE_STOPED;
    updateJoinTimes();
}

// ---- The reels ----

void RollNumberPanel::rollNumberDestination(int prize) {
    constexpr int mostShown = 99'999;
    constexpr double secondsBetweenReels = 0.2;
    _prize = prize;
    // Five reels show 99999 at most; _prize keeps the full sum for the announcement.
    int digits = std::min(prize, mostShown);
    // A prize of 305 gives the units 5, the tens 0, the hundreds 3 and the others 0.
    for (int place = 0; place < ROLLNUMBER_COUNT; ++place, digits /= 10) {
        _reels[place].target = -(digits % 10) * _digitHeight;
        _reels[place].stopDelay = place * secondsBetweenReels;
    }
    _state = State::STATE_DECREASE_SPEED;
}

void RollNumberPanel::moveRollNumber() {
    if (!isPlaying())
        return;
    const double seconds = toSeconds(Clock::now() - std::exchange(_lastStep, Clock::now()));
    const auto hasStopped = [this](const Reel& reel) {
        // Exact comparison works because moveReel sets y to the target itself. The state is tested
        // too, as a reel may cross its target while still fast.
        return _state == State::STATE_STOPING && reel.strip->y() == reel.target;
    };
    if (std::ranges::all_of(_reels, hasStopped))
        return finishRoll();
    for (Reel& reel : _reels)
        if (!hasStopped(reel))
            moveReel(reel, seconds);
}

void RollNumberPanel::moveReel(Reel& reel, double seconds) {
    constexpr double slowingPerFrame = 0.95;
    // Below the 9 the strip has another 0, so that it comes round without a leap.
    const double turn = 10 * _digitHeight, step = reel.speed * seconds;
    // How far the strip has still to go upwards, never negative: with a digit of 50 a turn is 500,
    // and from -480 to -100 it is 120.
    const double toTarget = std::fmod(reel.strip->y() - reel.target + turn, turn);
    const bool arrives = _state == State::STATE_STOPING && toTarget <= step;
    reel.strip->setY(arrives ? reel.target : std::fmod(reel.strip->y() - step, turn));

    if (_state != State::STATE_DECREASE_SPEED)
        return;
    // 32 frames take a reel from 1000 to below 200. The units have no delay and get there first,
    // which puts the whole set into STATE_STOPING; the others then keep the speed they have until
    // their own digit comes.
    if (reel.stopDelay > 0)
        reel.stopDelay -= seconds;
    else if ((reel.speed *= slowingPerFrame) < DECREASE_SPEED)
        _state = State::STATE_STOPING;
}

void RollNumberPanel::finishRoll() {
    _state = State::STATE_STOPED;
    announce({.text = Locales::Get("qv_IA_actvitiy_reward_medal", positional(_prize)),
              .then = [this] { updateJoinTimes(); }});
}
