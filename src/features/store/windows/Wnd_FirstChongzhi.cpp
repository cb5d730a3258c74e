/*
 * Shows either the invitation to top up or the state of the rewards. Opening only sends the
 * request; the page is chosen once setShow gets a state, and showRewards turns that into the
 * marks, the line about the rebate and the claim button.
 */
#include "features/store/windows/Wnd_FirstChongzhi.h"

#include "core/text/Locales.h"
#include "features/store/BUY.h"
#include "features/store/StoreExchanges.h"
#include "platform/display/Button.h"
#include "store.pb.h"

using namespace platform;

namespace {

std::string rebateLine(int credits, int secondsToWait) {
    if (credits == 0)
        return Locales::Get("shouchong_fanhuan3");
    if (secondsToWait <= 0)
        return Locales::Get("shouchong_fanhuan2", positional(credits));
    // A started minute counts in full: 3,601 seconds give 3600 / 60 + 1 = 61, shown as 1 and 1,
    // while 3,600 give 60, shown as 1 and 0.
    const int startedMinutes = (secondsToWait - 1) / 60 + 1;
    return Locales::Get("shouchong_fanhuan", positional(credits, startedMinutes / 60, startedMinutes % 60));
}

} // namespace

Wnd_FirstChongzhi::Wnd_FirstChongzhi() : Wnd_Base({.windowClassName = "firstTopUpWindow"}) {}

void Wnd_FirstChongzhi::excuteBeforeOpen() {
    onClick("invitation.topUpBtn", [this] {
        closeWindow();
        BUY::Show();
    });
    onClick("rewards.claimBtn", [this] {
        CommunicateWatcher::rceShouchong_lingqu();
        closeWindow();
    });
    CommunicateWatcher::rceShouchong();
}

void Wnd_FirstChongzhi::setShow(const wire::RseFirstPay& state) {
    constexpr int noTopUp = 0, rewardsListed = 2;
    part("invitation").setVisible(state.status() == noTopUp);
    part("rewards").setVisible(state.status() != noTopUp);
    // The values go by position, in the order of the fields of Rewards. Any other status uses the
    // defaults: both taken, no wait and no rebate.
    if (state.status() == rewardsListed)
        showRewards({state.tianqi(), state.credit(), state.credittime(), state.creditcount()});
    else
        showRewards({});
}

void Wnd_FirstChongzhi::showRewards(const Rewards& rewards) {
    const auto showState = [this](std::string_view path, bool isTaken) {
        part<MovieClip>(path).gotoAndStop(isTaken ? "taken" : "ready");
    };
    const bool isWaiting = rewards.rebateWait > 0;
    showState("rewards.state1", rewards.isGiftTaken);
    showState("rewards.state2", rewards.isRebateTaken);
    showState("rewards.state3", true);
    part("rewards.state2").setVisible(!isWaiting);
    field("rewards.rebate").setHtmlText(rebateLine(rewards.rebate, rewards.rebateWait));
    // Enabled while something can be claimed: the gift, or a rebate that is neither taken nor
    // still waiting.
    part<Button>("rewards.claimBtn").setEnabled(!rewards.isGiftTaken || !(rewards.isRebateTaken || isWaiting));
}
