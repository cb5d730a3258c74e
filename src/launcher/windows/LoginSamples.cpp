/*
 * Offers the launcher's windows, loading screens and questions as named samples filled with
 * made-up data. Each entry pairs a name with a function that builds the screen on the window
 * layer. `overTitle` makes the entries for real windows and prepares the global state they read;
 * the other functions put up single layouts and write fixed texts into them.
 */
#include "core/text/Locales.h"
#include "launcher/LauncherAlert.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/windows/LoginWindowArguments.h"
#include "platform/layout/Controls.h"
#include "ui/Dialogs.h"
#include "ui/ScaleManager.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

// The ids run from 6 down to 0, the order in which `Wnd_ServerChoose` lists them and the reverse
// of `Wnd_ServerLogin`. Rows show the id plus one, so "Amber Coast" appears as number 7.
const std::vector<ServerRecord> servers{
    {6, "Amber Coast", 1, 1}, {5, "Kestrel Pass", 1}, {4, "Salt Flats", 2}, {3, "Winter Line", 4},
    {2, "Broken Bridge", 2},  {1, "Cinder Hills", 3}, {0, "Iron Ridge", 3},
};

MovieClip& showScreen(std::string_view symbol) {
    return WindowManager::getInstance().windowLayer().addChild(Layouts::make(symbol));
}

// The panel's own bounds give the size to centre, so layouts of different sizes need no numbers
// here.
void showCentred(const SpritePtr& panel) {
    WindowManager::getInstance().windowLayer().addChild(panel);
    ScaleManager::getInstance().centre(*panel, panel->bounds().size());
}

enum class SocialNetwork { No, Yes };

/// A window in front of the title, as the launcher shows it to a guest who has a base.
Sample overTitle(WindowManager::Name window, SocialNetwork network = SocialNetwork::No, std::any arguments = {}) {
    const bool isSocial = network == SocialNetwork::Yes;
    // The suffix keeps the two samples of one window apart, as with the plain and the social fast
    // login. The function captures by value because it runs after `overTitle` has returned and its
    // parameters are gone.
    return {std::string(window) + (isSocial ? ".social" : ""), [=] {
                // All of this is set before the window opens, since the window reads it while
                // opening. The flag is written for plain samples too, or one shown after a social
                // sample would inherit its button.
                FacebookExtrPlat::suportFacebook = isSocial;
                ServerInfo::setServerArray(servers);
                // Id 5 is the second record, so the chosen server is neither the first nor the
                // last row in either list.
                ServerInfo::setServerId(5);
                ServerInfo::uid = "1001";
                showScreen("LOGIN_BACKGROUND");
                WindowManager::getInstance().openWindow(window, arguments);
            }};
}

void showLoadingScreen() {
    MovieClip& screen = showScreen("myLoading");
    screen.get<TextField>("tip_tf").setText(Locales::Get("loadingInfo_2"));
    screen.get<TextField>("loadingTxt").setText(Locales::getLoadingTip("loadAsset") + " 76%");
    screen.get("progressbar.bar").setScaleX(0.35);
}

// The numbers agree with each other: 5120 of 20480 is a quarter, hence 25% in the text and 0.25 on
// the bar.
void showModuleDownload() {
    MovieClip& screen = showScreen("loadingPanel");
    screen.get<TextField>("saying").setText("An army marches on its supply lines.");
    screen.get<TextField>("tip").setText("Loading  5120K  /  20480K     25%");
    screen.get<Bar>("progress").setValue(0.25);
}

void showPanel(std::string_view symbol) {
    showScreen("LOGIN_BACKGROUND");
    showCentred(Layouts::make(symbol));
}

void showUpdateOffer() {
    GLOBAL::confirm("A new version of the game is ready.", {.ok = "Update", .cancel = "Later"});
}

// Both choices have empty handlers, so answering the question leaves the program running.
void showExitQuestion() {
    using Choice = LauncherAlert::Choice;
    showCentred(std::make_shared<LauncherAlert>("Leave the game?", Choice{"OK", [] {}}, Choice{"Cancel", [] {}}));
}

const Samples samples{
    overTitle(WindowManager::FastLoginWindow),
    overTitle(WindowManager::NewLoginWindow),
    overTitle(WindowManager::NewRegisterWindow),
    overTitle(WindowManager::ServerLoginWindow),
    overTitle(WindowManager::ServerChooseWindow),
    overTitle(WindowManager::FastLoginWindow, SocialNetwork::Yes),
    overTitle(WindowManager::NewLoginWindow, SocialNetwork::Yes,
              LoginWindowArguments{"kestrel@tavelk.example", "secret12"}),
    overTitle(WindowManager::ServerLoginWindow, SocialNetwork::Yes),

    {"logo.maker", [] { showScreen("LOGO_BACKGROUND"); }},
    {"logo.game", [] { showScreen("LOGIN_BACKGROUND"); }},
    {"loading", showLoadingScreen},
    {"loading.exit", showExitQuestion},
    {"outer.download", showModuleDownload},
    {"waiting", [] { showPanel("WAITING_MOVIE"); }},
    {"engineFailure", [] { showPanel("engineFailure"); }},
    {"update", [] { showPanel("GENGXIN"); }},
    {"update.offer", showUpdateOffer},
};

} // namespace
