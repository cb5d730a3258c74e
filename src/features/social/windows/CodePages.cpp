/*
 * Handles the two pages on which a code is typed. The gift code goes straight to the server
 * exchange. The invitation page works in rounds: showing it asks for the status, the answer fills
 * the sheet, and a reward taken or a code entered ends in finishCall, which asks for the status
 * again after a success. A wait is begun before each of its calls and ended by the answer or by
 * clear.
 */
#include "features/social/windows/CodePages.h"

#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/social/SocialExchanges.h"
#include "features/social/rules/FriendRules.h"
#include "platform/device/Device.h"
#include "ui/Dialogs.h"

using namespace platform;
using InvitationOutcome = Invitations::Outcome;

void GiftCodePage::registerEvent() {
    const auto useCode = [this] { CommunicateWatcher::useGiftCode(field("num_tf").text()); };
    onClick("jihuo_bt", useCode);
    addTargetEvent(field("num_tf"), KeyboardEvent::keyDown, [useCode](KeyboardEvent& press) {
        if (press.key == Key::Enter)
            useCode();
    });
}

// ---- Invitations ----

void InvitationPage::registerEvent() {
    onClick("sheet.fuzhiBtn", [] { Device::setClipboard(BASE::_loginID); });
    onClick("sheet.lingquBtn", &InvitationPage::takeReward);
    onClick("sheet.yaoqingbts.bAction", &InvitationPage::enterCode);
}

// Ends a wait whose answer may still be on its way when the page goes.
void InvitationPage::clear() {
    BasePanel::clear();
    _wait.end();
}

void InvitationPage::askStatus() {
    part("sheet").setVisible(false);
    _wait.begin();
    Invitations::askStatus(this, [this](std::optional<InvitationStatus> status) {
        _wait.end();
        // Without a status the sheet stays hidden, as askStatus left it, so no old numbers are
        // shown.
        if (status)
            showStatus(*status);
    });
}

void InvitationPage::showStatus(const InvitationStatus& status) {
    _status = status;
    part("sheet").setVisible(true);
    part("sheet.yaoqingbts").setVisible(status.mayEnterCode());
    field("sheet.tCode1").setText(BASE::_loginID);
    field("sheet.tFriendNum").setText(std::to_string(status.invitedCt));
    // Widened to 64 bits before the multiplication, so that many unrewarded invitations can't
    // overflow an int.
    field("sheet.tCashNum1").setText('X' + std::to_string(std::int64_t{status.unrewarded()} * INVITATION_REWARD));
    field("sheet.tCashNum2").setText('x' + std::to_string(INVITATION_REWARD));
}

void InvitationPage::takeReward() {
    // The button works at any time, so an empty claim is stopped here, before a wait begins.
    if (_status.unrewarded() <= 0)
        return;
    _wait.begin();
    Invitations::takeReward(this, [this](InvitationOutcome outcome) {
        finishCall(outcome,
                   Locales::Get(outcome == InvitationOutcome::Done ? "yaoqing_lingquSuc" : "yaoqing_lingquFail"));
    });
}

void InvitationPage::enterCode() {
    _wait.begin();
    Invitations::enterCode(field("sheet.yaoqingbts.tCode2").text(), this, [this](InvitationOutcome outcome) {
        // A code entered earlier has its own message; it counts as no success, so finishCall
        // doesn't load the status anew.
        if (outcome == InvitationOutcome::EnteredBefore)
            return finishCall(outcome, Locales::Get("yaoqing_chongfuyaoqing"));
        finishCall(outcome,
                   Locales::Get(outcome == InvitationOutcome::Done ? "yaoqing_yaoqingSuc" : "yaoqing_yaoqingFail"));
    });
}

void InvitationPage::finishCall(InvitationOutcome outcome, const std::string& message) {
    // Has to come first, because askStatus begins a wait of its own, which would otherwise be
    // ended right here.
    _wait.end();
    if (outcome == InvitationOutcome::Done)
        askStatus();
    GLOBAL::Message(message);
}
