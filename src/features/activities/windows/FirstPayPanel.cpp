/*
 * Drives one button from a single status kept in GlobalReference: its caption, whether it can be
 * pressed and what a press does all follow from it. Before any top-up a press leads towards the
 * top-up; afterwards it requests the award and marks the panel as playing until the answer comes.
 * A successful answer sets the status to over, and showStatus redraws the button when it hears of
 * a status change.
 */
#include "features/activities/windows/FirstPayPanel.h"

#include "activities.pb.h"
#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "features/activities/ActivityExchanges.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/TopUpRewards.h"
#include "launcher/Trading.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/TipAt.h"

using namespace platform;

FirstPayPanel::FirstPayPanel()
    : ActivityPanel(ActivityType::ACTIVITY_TYPE_FIRST_PAY, "IAActivityFirstPay", Period::AsBuilt) {}

void FirstPayPanel::initActivityOther() {
    constexpr int kRewardCount = 5;
    for (int place = 0; place < kRewardCount; ++place) {
        const std::string index = std::to_string(place);
        // The same number picks the cell and its text, so reward3 shows qv_firstpay_rewardtip3.
        onClick("reward" + index,
                [this, index] { showTipAt(part("reward" + index), Locales::Get("qv_firstpay_rewardtip" + index)); });
    }
    onClick("btn_play", &FirstPayPanel::onClickPlay);
    addTargetEvent(GlobalReference::dispatcher, GameEvent::FIRST_PAY_STATUS_CHANGED, &FirstPayPanel::showStatus);
    // The event tells of changes only, so the status found on opening has to be drawn here.
    showStatus();
}

void FirstPayPanel::showStatus() {
    const bool leadsToTopUp = GlobalReference::firstPayStatus() == FirstPayStatus::noTopUpYet;
    const bool rewardWaits = GlobalReference::firstPayStatus() == FirstPayStatus::rewardWaits;
    field("txt_btnplay")
        .setText(leadsToTopUp  ? Locales::Get("qv_vip_addCredit")
                 : rewardWaits ? Locales::Get("gift_lingqu")
                               : Locales::Get("btn_getres_2"));
    enable("btn_play", leadsToTopUp || rewardWaits);
}

void FirstPayPanel::onClickPlay() {
    // The status over would take this branch too; showStatus keeps it out by disabling the button.
    if (GlobalReference::firstPayStatus() != FirstPayStatus::noTopUpYet) {
        _isPlaying = true;
        CommunicateWatcher::requestFirstPayAward();
    } else if (WindowManager::getInstance().getWindowLabel(WindowManager::Chongzhi_new)) {
        InnerActivitySystem::closeWindow();
    } else {
        PlatformManager::showChongzhi();
    }
}

void FirstPayPanel::showResult(const wire::Message& answer) {
    const auto* award = as<wire::RseQVFirstPayAward>(answer);
    if (!award)
        return;
    // Lowered before the error check, so that a refused award ends the wait as well.
    _isPlaying = false;
    if (award->succ() != 0)
        return InnerActivitySystem::showErrMsg(award->succ());
    TextTipManager::getInstance().addTip(Locales::Get("qv_firstpay_get_succ"));
    GlobalReference::setFirstPayStatus(FirstPayStatus::over);
}
