/*
 * Shows the terms of the top-up rebate and drives one button with two uses: it leads to the top-up
 * while no rebates run, and collects the day's rebate while they do. Which use applies follows
 * from two times in GlobalReference compared with the server clock, checked on opening and again
 * on every clock frame. The terms are static and outlive the window, so they are requested only
 * while unknown. The answer handlers are static too and find the open window through self(); an
 * answer that comes after closing is dropped.
 */
#include "features/activities/windows/Wnd_QVSinglePay.h"

#include "activities.pb.h"
#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/TopUpRewards.h"
#include "features/activities/rules/ActivityRules.h"
#include "launcher/Trading.h"
#include "platform/display/Button.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

std::int64_t secondsOfRebatesLeft() {
    return GlobalReference::endSinglePayGetAwardTime() - GlobalFunction::getServerSecond();
}

// Zero or less once a full interval has passed since the last rebate was taken.
std::int64_t secondsToNextRebate() {
    return GlobalReference::lastSinglePayGetAwardTime() + secondsBetweenRebates - GlobalFunction::getServerSecond();
}

} // namespace

std::optional<Wnd_QVSinglePay::Terms> Wnd_QVSinglePay::_terms;

Wnd_QVSinglePay::Wnd_QVSinglePay() : Wnd_Base({.windowClassName = "QVPayRebatePanel"}) {}

void Wnd_QVSinglePay::excuteBeforeOpen() {
    onClick("playBtn", &Wnd_QVSinglePay::onClickPlay);
    addTargetEvent(Clock::events(), Clock::frame, &Wnd_QVSinglePay::updateActivityTimeState);
    updateActivityTimeState();
    _terms ? showTerms() : CommunicateWatcher::requestSinglePay(TopUpOperation::kOptGetInfo);
}

void Wnd_QVSinglePay::showTerms() {
    const auto [minPay, days, perDay] = *_terms;
    // The last value is the total: 7 days at 100 a day gives 700. One factor is widened to 64 bits
    // first, so the product cannot overflow an int.
    GlobalFunction::setHtmlTextByKey(&field("desc"), "qv_singlepay_desc", minPay, days, perDay,
                                     std::int64_t{days} * perDay);
}

void Wnd_QVSinglePay::updateActivityTimeState() {
    const auto show = [this](const std::string& label, bool isEnabled, const std::string& state) {
        field("playBtn_tf").setText(label);
        part<Button>("playBtn").setEnabled(isEnabled);
        field("choose_level_txt").setText(state);
    };
    if (secondsOfRebatesLeft() <= 0) {
        const bool runs = InnerActivitySystem::getActivityIsRunning(ActivityType::ACTIVITY_TYPE_SINGLE_PAY);
        return show(Locales::Get("qv_singlepay_gotopay"), runs,
                    runs ? Locales::Get("qv_singlepay_warning") : Locales::Get("npcGroup_isOver"));
    }
    const bool isDue = secondsToNextRebate() <= 0;
    // Whole division drops the part of an interval already begun: two and a half intervals left
    // count as 2. Until the terms arrive the rebate is shown as 0.
    const TextValues due =
        positional(_terms ? _terms->rebatePerDay : 0, secondsOfRebatesLeft() / secondsBetweenRebates);
    const TextValues wait = positional(GlobalFunction::getHMSByLeftSecond(secondsToNextRebate()));
    show(Locales::Get("btn_getres"), isDue,
         isDue ? Locales::Get("qv_singlepay_getwarning", due) : Locales::Get("qv_singlepay_time_left", wait));
}

// Makes the same two tests as updateActivityTimeState, so a click between rebates does nothing.
void Wnd_QVSinglePay::onClickPlay() {
    if (secondsOfRebatesLeft() <= 0)
        PlatformManager::showChongzhi();
    else if (secondsToNextRebate() <= 0)
        CommunicateWatcher::requestSinglePay(TopUpOperation::kOptGetAward);
}

void Wnd_QVSinglePay::rseSinglePayGetInfo_hd(const wire::RseQVSinglePayGetInfo& answer) {
    if (!self())
        return;
    // A refusal leaves _terms unset, so the next opening asks again.
    if (answer.succ() != 0)
        return InnerActivitySystem::showErrMsg(answer.succ());
    _terms = {answer.minpay(), answer.rebatedays(), answer.rebateperday()};
    self()->showTerms();
}

void Wnd_QVSinglePay::rseSinglePayGetAward_hd(const wire::RseQVSinglePayAward& answer) {
    if (!self())
        return;
    if (answer.succ() != 0)
        return InnerActivitySystem::showErrMsg(answer.succ());
    // The button needs no refresh here, as the next frame reads this time and works out the wait
    // anew.
    GlobalReference::setLastSinglePayGetAwardTime(answer.lastgettime());
    POPUPS::DisplayZerlbot(Locales::Get("Inner_Activity_Icon_Name"),
                           Locales::Get("qv_singlepay_award_succ", positional(answer.rebate())),
                           {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
}

Wnd_QVSinglePay* Wnd_QVSinglePay::self() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_QVSinglePay>(WindowManager::QVSinglePay);
}
