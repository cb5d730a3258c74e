#include "battle/rules/UnitTypes.h"
#include "features/account/EvaluateInfo.h"
#include "features/account/windows/Wnd_Settings.h"
#include "features/account/windows/Wnd_Zhanghao.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GlobalConfig.h"
#include "launcher/operator/network/FacebookPlatMock.h"
#include "launcher/web/AddressInfo.h"
#include "session.pb.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

Sample settingsAt(const std::string& variant, Wnd_Settings::Panel panel) {
    return Sample::onVeteran(std::string(WindowManager::ZhanghaoWindow) + variant, [panel] {
        // The cast holds as long as the window manager makes a Wnd_Settings under this name.
        static_cast<Wnd_Settings*>(WindowManager::getInstance().openWindow(WindowManager::ZhanghaoWindow))
            ->showPanel(panel);
    });
}

Wnd_Zhanghao& openOlderWindow() {
    constexpr WindowManager::Name name = "OlderAccountWindow";
    // The pool is added before openWindow, which looks the window up by this name.
    WindowManager::getInstance().addNewWidowPool(name, WindowManager::make<Wnd_Zhanghao>);
    return static_cast<Wnd_Zhanghao&>(*WindowManager::getInstance().openWindow(name));
}

Sample olderWindowAt(const std::string& variant, Wnd_Zhanghao::Page tab) {
    return Sample::onVeteran("OlderAccountWindow" + variant, [tab] { openOlderWindow().chooseTab(tab); });
}

void showFeedbackForm() {
    Wnd_Zhanghao& window = openOlderWindow();
    // The Help page is chosen first because showFeedbackForm swaps the content without recording a
    // page.
    window.chooseTab(Wnd_Zhanghao::Page::Help);
    window.showFeedbackForm();
}

void askVerificationQuestion() {
    using enum UnitTypes::Type;
    wire::RseVerificationQuestion question;
    question.set_questionid(1);
    // Four options fill the four answer slots of the window, so none stays hidden.
    for (const int unit : {UNIT_FOOT_MEDIC, UNIT_VEHICLE_TANK1, UNIT_AIR_ZEPPOR, UNIT_FOOT_FLAME})
        question.add_options()->set_armyid(unit);
    WindowManager::getInstance().openWindow(WindowManager::VerifyQuestionWindow, question);
}

void askForRating() {
    GlobalConfig::isOpenEvaluateFunc = true;
    AddressInfo::pinglun_PreUrl = EnvironmentParameter::announcementWebSite();
    EvaluateInfo::getInstance().setIsOpenEvaluate(true);
    Clock::after(10ms, Owner::none(), [] { EvaluateInfo::getInstance().showAlert(); });
}

void showStandInLogin() {
    // Static, because the login may still be running when this function has returned.
    static FacebookPlatMock network;
    network.login([](const SocialAccount&) {}, [] {});
}

const Samples accountSamples{
    settingsAt("", Wnd_Settings::Panel::Account),
    settingsAt(".switch", Wnd_Settings::Panel::Switch),
    settingsAt(".register", Wnd_Settings::Panel::Register),
    olderWindowAt("", Wnd_Zhanghao::Page::Account),
    olderWindowAt(".help", Wnd_Zhanghao::Page::Help),
    olderWindowAt(".guide", Wnd_Zhanghao::Page::Guide),
    olderWindowAt(".sound", Wnd_Zhanghao::Page::Settings),
    Sample::onVeteran("OlderAccountWindow.feedback", showFeedbackForm),
    Sample::onVeteran(std::string(WindowManager::VerifyQuestionWindow), askVerificationQuestion),
    Sample::onVeteran("ratingPrompt", askForRating),
    {.name = "standInLogin", .open = showStandInLogin, .isFinal = true, .needsVeteran = true},
};

} // namespace
