#pragma once

// The two pages of the friends window on which a code is typed.

#include "features/social/Invitations.h"
#include "features/social/windows/WaitOfPage.h"
#include "ui/BasePanel.h"

class GiftCodePage : public BasePanel {
public:
    GiftCodePage() : BasePanel("jihuoPanel") {}

private:
    void registerEvent() override;
};

/// The own code and what it has earned, and a field for the code of whoever invited the player.
class InvitationPage : public BasePanel {
public:
    InvitationPage() : BasePanel("InvitationCodeWindow") {}

    void clear() override;

private:
    void registerEvent() override;
    void setShow() override { askStatus(); }

    void askStatus();
    void showStatus(const InvitationStatus& status);
    void takeReward();
    void enterCode();
    void finishCall(Invitations::Outcome outcome, const std::string& message);

    InvitationStatus _status;
    WaitOfPage _wait;
};
