/*
 * Wires up the symbols that both account windows share: card, help lines, sound switches, and the
 * switch and register forms. The setup functions fill in texts and attach tap handlers, several of
 * which hold the passed sprite by reference, so the sprite must outlive them. The forms send what
 * was typed through AccountOrders, show a refusal in error_tf and call back on success.
 * switchInEditionsWay and offerExit serve editions that change the account elsewhere or simply
 * quit.
 */
#include "features/account/windows/AccountPages.h"

#include "base/yard/Loading.h"
#include "core/global/Player.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/account/AccountOrders.h"
#include "features/account/PickerManager.h"
#include "features/account/rules/Registration.h"
#include "features/social/Velmar.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/edition/HeadPicture.h"
#include "launcher/edition/HeadPictures.h"
#include "launcher/edition/IplatConfig.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "platform/display/MovieClip.h"
#include "ui/AssistantPopup.h"
#include "ui/Dialogs.h"
#include "ui/GameExitPlatform.h"
#include "ui/PopupQueue.h"
#include "ui/controls/FormParts.h"
#include "ui/controls/OnTap.h"

using namespace platform;

namespace AccountPages {
namespace {

// None has no row, and at() throws for a missing key, so setUpRegisterForm tests for None first. A
// new fault needs its text here.
const std::map<Registration::Fault, const char*> faultTexts{
    {Registration::Fault::EmailFormat, "error_emailFormat"},
    {Registration::Fault::PasswordFormat, "error_passwordFormat"},
    {Registration::Fault::PasswordMatch, "error_passwordMatch"},
    {Registration::Fault::PasswordLong, "error_passwordLong"},
    {Registration::Fault::PasswordShort, "error_passwordShort"},
};

/// The editions of this platform have no accounts of the game's own: their switch button leaves.
bool isLeavingEdition() {
    return PlatformManager::getPlatName() == "drelk";
}

const char* switchCaptionKey() {
    // The order decides: the store flag wins over the leaving edition, and the guest flag counts
    // only when neither applies.
    if (PlatformManager::getFlagByAttr(PlatExtrFlag::StoreKeepsAccount))
        return "zhanghao_zhuxiao";
    if (isLeavingEdition())
        return "exitGame";
    return GLOBAL::notZhuced ? "zhanghao_zhuce" : "zhanghao_qiehuan";
}

void showOwnFace(Sprite& card) {
    // The platform may have no user info; the picture then gets an empty address beside the login
    // id.
    const PlatformUserInfo* user = PlatformManager::getPlatUserInfo();
    HeadPicture{.userId = BASE::_loginID, .platformAddress = user ? user->headPicUrl : ""}.showIn(
        card.get<Sprite>("head"));
}

void showError(Sprite& form, const char* key) {
    form.get<TextField>("error_tf").setText(key ? Locales::Get(key) : "");
}

void announceSwitch(Staying staying) {
    const auto leave = [] {
        GameExitPlatform::exitGame();
        POPUPS::Next();
    };
    POPUPS::DisplayZerlbot(
        Locales::Get("changeId_title"), Locales::Get("changeId_body"),
        {.button = Locales::Get("btn_ok"), .action = leave, .closeVisible = staying == Staying::Allowed});
}

void setUpSoundSwitch(MovieClip& toggle, bool SOUNDS::Muting::*muted) {
    const auto now = [] { return SOUNDS::Muting{.music = SOUNDS::mutedMUSIC(), .effects = SOUNDS::mutedSFX()}; };
    const auto show = [=, &toggle] { toggle.gotoAndStop(now().*muted ? "off" : "on"); };
    show();
    toggle.setMouseChildren(false);
    onTap(toggle, [=] {
        // Both settings are read again at the tap, since setSoundStat takes them together. With
        // music muted and effects on, a tap on the effects switch reads {true, false} and sends
        // {true, true}; a copy from setup could undo the other switch's change.
        SOUNDS::Muting muting = now();
        muting.*muted = !(muting.*muted);
        SOUNDS::setSoundStat(muting);
        show();
    });
}

} // namespace

void setUpCard(Sprite& card) {
    showOwnFace(card);
    card.get<TextField>("baseName_tf").setText(BASE::BaseNameWithRank());
    card.get<TextField>("id_tf").setText(BASE::_loginID);
    card.get<TextField>("account_tf").setText(PlatformManager::getName());
    card.get<TextField>("qieHuan.tf").setText(Locales::Get(switchCaptionKey()));
    for (const char* badge : {"velmarIcon", "velmarIcon2"})
        Velmar::getInstance().setVelmarIcon(card.get<MovieClip>(badge), Velmar::getInstance().velmarLevel);

    card.get("uploadBtn").setVisible(!PlatformManager::suportPlatHeadPic());
    onTap(card.get("uploadBtn"), [&card] {
        // The callback is set before the chooser opens, so that it is in place when an upload
        // finishes and the face is redrawn.
        PlatformManager::setUploadPicComfn(&card, [&card] { showOwnFace(card); });
        PickerManager::pickerImage();
    });

    // A social session gets fb_btn for logging out in place of qieHuan.
    const bool isSocial = FacebookExtrPlat::isSocialSession();
    card.get("qieHuan").setVisible(!isSocial && !PlatformManager::getFlagByAttr(PlatExtrFlag::DontShowQiehuan));
    card.get("fb_btn").setVisible(isSocial);
    onTap(card.get("fb_btn"), [] { FacebookExtrPlat::instance().logout(); });
}

void setUpHelpTexts(Sprite& texts) {
    texts.get<TextField>("kefu1_tf").setText(PlatformManager::getKefu1());
    texts.get<TextField>("kefu2_tf").setText(PlatformManager::getKefu2());
}

void setUpSoundSwitches(Sprite& switches) {
    setUpSoundSwitch(switches.get<MovieClip>("musicBtn"), &SOUNDS::Muting::music);
    setUpSoundSwitch(switches.get<MovieClip>("sfxBtn"), &SOUNDS::Muting::effects);
}

void setUpSwitchForm(Sprite& form, const Action& back, Staying staying) {
    const auto onAnswer = [=, &form](bool isAccepted) {
        // The error line is cleared before back, which may take the form off the page, as the
        // older window does; form is not used after that.
        showError(form, isAccepted ? nullptr : "error_usernameOrPassward");
        if (!isAccepted)
            return;
        back();
        announceSwitch(staying);
    };
    form.get<TextField>("account_tf").setText(PlatformManager::getName());
    onTap(form.get("backBtn"), back);
    onSubmit(form, "changeBtn", [=, &form] {
        AccountOrders::switchTo(typedIn(form, "name_tf"), typedIn(form, "mima_tf"), &form, onAnswer);
    });
}

void setUpRegisterForm(Sprite& form, const Action& back) {
    const auto onAnswer = [=, &form](bool isAccepted) {
        showError(form, isAccepted ? nullptr : "account_registered");
        if (isAccepted)
            back();
    };
    onTap(form.get("backBtn"), back);
    onSubmit(form, "registerBtn", [=, &form] {
        const Registration filled{typedIn(form, "name_tf"), typedIn(form, "mima_tf"), typedIn(form, "queren_tf")};
        // Faulty input stops here with its text, and no order is sent.
        if (filled.fault() != Registration::Fault::None)
            return showError(form, faultTexts.at(filled.fault()));
        AccountOrders::enrol(filled, &form, onAnswer);
    });
}

bool switchInEditionsWay() {
    // Answering false leaves the choice of page to the window. offerExit counts as handled even if
    // the player cancels.
    if (isLeavingEdition())
        offerExit();
    else if (PlatformManager::suportQiehuan())
        PlatformManager::zhanghaoQiehuan();
    else
        return false;
    return true;
}

void offerExit(const Action& beforeLeaving) {
    // beforeLeaving is copied, because the dialog's action runs after offerExit has returned. It
    // is called upon confirmation, ahead of exitGame.
    const auto leave = [beforeLeaving] {
        if (beforeLeaving)
            beforeLeaving();
        GameExitPlatform::exitGame();
    };
    GLOBAL::confirm(Locales::Get("exit_info"),
                    {.ok = Locales::Get("btn_ok"), .cancel = Locales::Get("btn_quxiao"), .action = leave});
}

} // namespace AccountPages
