/*
 * Runs the older account window, which builds one page at a time into the holder "page". A tab or
 * button leads to showPage, which notes the page; turnTo then replaces the old content with a
 * fresh layout, and the window's own methods or AccountPages fill it. Text typed into a form is
 * therefore gone once another page is shown.
 */
#include "features/account/windows/Wnd_Zhanghao.h"

#include "core/text/Locales.h"
#include "features/account/AccountOrders.h"
#include "features/account/windows/AccountPages.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/rules/Deployment.h"
#include "ui/Dialogs.h"
#include "ui/Outside.h"
#include "ui/WordManager.h"
#include "ui/controls/FormParts.h"
#include "ui/controls/OnTap.h"

using namespace platform;

void Wnd_Zhanghao::showPage(Page page) {
    // _page is empty at first, so the first call builds its page; a repeated one returns before it
    // could wipe what was typed.
    if (std::exchange(_page, page) == page)
        return;
    const auto back = [this] { showPage(Page::Account); };
    switch (page) {
    case Page::Account:
        return showAccount();
    case Page::Help:
        return PlatformManager::getFlagByAttr(PlatExtrFlag::EmailHelp) ? showMailHelp() : showFeedbackForm();
    case Page::Guide:
        return showGuide();
    case Page::Settings:
        return AccountPages::setUpSoundSwitches(turnTo("soundPage").get<Sprite>("sound"));
    case Page::Switch:
        // Switch and Register have no tab among the four, so the tab row is left first.
        _tabs.leave();
        return AccountPages::setUpSwitchForm(turnTo("switchForm"), back, AccountPages::Staying::Allowed);
    case Page::Register:
        _tabs.leave();
        return AccountPages::setUpRegisterForm(turnTo("registerForm"), back);
    }
}

Sprite& Wnd_Zhanghao::turnTo(std::string_view symbol) {
    Sprite& holder = part<Sprite>("page");
    holder.removeChildren();
    return holder.addChild(Layouts::make(symbol));
}

void Wnd_Zhanghao::showAccount() {
    Sprite& card = turnTo("accountPage").get<Sprite>("card");
    AccountPages::setUpCard(card);
    onTap(card.get("qieHuan"), [this] {
        // The edition's way is tried first; only where it answers false does the window show a
        // form.
        if (!AccountPages::switchInEditionsWay())
            showPage(GLOBAL::notZhuced ? Page::Register : Page::Switch);
    });
}

void Wnd_Zhanghao::showMailHelp() {
    onTap(turnTo(EmailHelpClass).get("pageBtn"), [] { AccountOrders::writeHelpMail({}); });
}

void Wnd_Zhanghao::showFeedbackForm() {
    Sprite& form = turnTo("feedbackForm");
    AccountPages::setUpHelpTexts(form.get<Sprite>("helpTexts"));
    onTap(form.get("sendBtn"), [&form] { sendFeedback(form); });
    onTap(form.get("moreHelpBtn"), [] { outside::openPage(Deployment::setting("moreHelpAddress")); });
}

void Wnd_Zhanghao::sendFeedback(Sprite& form) {
    // Both texts are copied out of the fields before the order is sent. A blank subject passes, a
    // blank content does not.
    const std::string title = typedIn(form, "subject_tf"), content = typedIn(form, "content_tf");
    if (content.empty())
        return GLOBAL::Message(Locales::Get("error_contentBlank"));
    if (WordManager::getInstance().isBad(title) || WordManager::getInstance().isBad(content))
        return GLOBAL::Message(Locales::Get("help_mail_failed"));
    AccountOrders::sendFeedback(title, content, &form, [&form](bool isSent) {
        GLOBAL::Message(Locales::Get(isSent ? "success_sendMessage" : "error_sendMessage"));
        // After a failure the text stays in the form, ready to be sent again.
        if (!isSent)
            return;
        for (const char* field : {"subject_tf", "content_tf"})
            form.get<TextField>(field).setText("");
    });
}

/// The game has no browser of its own, so the page offers its address to the desktop's.
void Wnd_Zhanghao::showGuide() {
    Sprite& page = turnTo("guidePage");
    page.get<TextField>("address_tf").setText(EnvironmentParameter::strategyWebsite());
    onTap(page.get("pageBtn"), [] { outside::openPage(EnvironmentParameter::strategyWebsite()); });
}
