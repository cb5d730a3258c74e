/*
 * Prepares all three panels of the settings window when it opens, and then switches between them
 * by visibility alone. The functions of AccountPages fill the panels, and the back action given to
 * the forms returns to the Account panel. The account button runs through qieHuan, which tries the
 * social, platform and edition ways before it shows a form of its own.
 */
#include "features/account/windows/Wnd_Settings.h"

#include "core/text/Locales.h"
#include "features/account/AccountOrders.h"
#include "features/account/windows/AccountPages.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/edition/IplatConfig.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "platform/display/Input.h"
#include "platform/display/Stage.h"

using namespace platform;

void Wnd_Settings::excuteBeforeOpen() {
    const auto back = [this] { showPanel(Panel::Account); };
    AccountPages::setUpCard(part<Sprite>("ctl_acountInfo.card"));
    AccountPages::setUpSoundSwitches(part<Sprite>("ctl_acountInfo.sound"));
    // Impossible hides the close button of the message after a switch, which leaves its button for
    // quitting the game.
    AccountPages::setUpSwitchForm(part<Sprite>("ctl_change.form"), back, AccountPages::Staying::Impossible);
    AccountPages::setUpRegisterForm(part<Sprite>("ctl_register"), back);
    AccountPages::setUpHelpTexts(part<Sprite>("helpTexts"));
    setUpSocialButton();

    onClick("ctl_acountInfo.card.qieHuan", &Wnd_Settings::qieHuan);
    part("ctl_acountInfo.btn_complaint").setVisible(PlatformManager::getFlagByAttr(PlatExtrFlag::EmailHelp));
    onClick("ctl_acountInfo.btn_complaint",
            [] { AccountOrders::writeHelpMail(ServerInfo::getServerNameByServerId(ServerInfo::getNowServerId())); });
    back();
}

void Wnd_Settings::showPanel(Panel panel) {
    part("ctl_acountInfo").setVisible(panel == Panel::Account);
    part("ctl_change").setVisible(panel == Panel::Switch);
    part("ctl_register").setVisible(panel == Panel::Register);
    // Focus leaves the hidden text fields, so typing does not go into a form that cannot be seen.
    if (panel == Panel::Account)
        material().stage()->input().setFocus(nullptr);
    else
        field(panel == Panel::Switch ? "ctl_change.form.name_tf" : "ctl_register.name_tf").takeFocus();
}

void Wnd_Settings::setUpSocialButton() {
    // Read once at opening, so caption and action stay in agreement even if the binding state
    // changes later.
    const bool binds = FacebookExtrPlat::instance().needBindFacebook();
    part("ctl_change.social").setVisible(FacebookExtrPlat::suportFacebook);
    field("ctl_change.social.facebook_tf").setText(Locales::Get(binds ? "btn_fbBind" : "btn_fbLogin"));
    onClick("ctl_change.social.fb_btn",
            [binds] { binds ? AccountOrders::bindSocialAccount() : AccountOrders::logInThroughNetwork(); });
}

void Wnd_Settings::qieHuan() {
    if (FacebookExtrPlat::isSocialSession())
        return FacebookExtrPlat::instance().logout();
    if (PlatformManager::getPlatName() == "opendrelk")
        return AccountPages::offerExit([] { LoginRecord::record().set("DrelkInfo", ""); });
    // switchInEditionsWay acts as well as answers, so it must come last; with the store flag set
    // it is not called.
    if (PlatformManager::getFlagByAttr(PlatExtrFlag::StoreKeepsAccount) || AccountPages::switchInEditionsWay())
        return;
    showPanel(GLOBAL::notZhuced ? Panel::Register : Panel::Switch);
}
