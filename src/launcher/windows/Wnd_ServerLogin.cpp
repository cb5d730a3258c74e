/*
 * Prepares the window from which the game is entered: it closes the login windows, lists the
 * servers, shows the chosen one and sets up the social button. A tap on a row changes the choice
 * in `ServerInfo` and refreshes the display through `showChosenServer`; the game starts only with
 * the enter button or after a successful bind.
 */
#include "launcher/windows/Wnd_ServerLogin.h"

#include "launcher/GMainLoader.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/windows/ServerList.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// Stricter than on the account windows. Someone already marked by `DengluFacebook` sees no button,
// a needed bind comes next, and login is offered only if `bindFacebook` holds something.
SocialButton::Role socialRoleAtServers() {
    if (!FacebookExtrPlat::suportFacebook || FacebookExtrPlat::DengluFacebook)
        return SocialButton::Role::Hidden;
    if (FacebookExtrPlat::instance().needBindFacebook())
        return SocialButton::Role::Bind;
    return ServerInfo::bindFacebook.empty() ? SocialButton::Role::Hidden : SocialButton::Role::Login;
}

} // namespace

void Wnd_ServerLogin::showInfo(const std::string& text) {
    field("info_tf").setText(text);
}

void Wnd_ServerLogin::excuteBeforeOpen() {
    WindowManager::getInstance().closeWindowByName(WindowManager::FastLoginWindow);
    WindowManager::getInstance().closeWindowByName(WindowManager::NewLoginWindow);
    listServers();
    showChosenServer();
    setUpSocialButton();
    onClick("jinru_bt", [] { GLOBAL::_mainLoader->enterGame(); });
}

/// The oldest server is the top row; the list opens on the newest.
void Wnd_ServerLogin::listServers() {
    const std::vector<ServerRecord>& newestFirst = ServerInfo::getServerArray();
    // The list gets its own reversed copy: ids 6 to 0 become rows 0 to 6, and the shared array
    // keeps its order. Choices go by id, so the two orders do not get in each other's way.
    ServerList& list = ServerList::Init(part("serverItemsContainerMask"), *this,
                                        {.rowSymbol = "SERVER_ITEM",
                                         .servers = {newestFirst.rbegin(), newestFirst.rend()},
                                         .glideTime = 500ms,
                                         .onChosen = [this] { showChosenServer(); }});
    // `Init` leaves the list at its top, so the move to the end comes after it.
    list.showEnd();
}

void Wnd_ServerLogin::showChosenServer() {
    const ServerRecord* server = ServerList::chosen();
    // Without a server the item keeps whatever its layout shows.
    if (!server)
        return;
    field("item.fuwuqi_content").setText(server->name);
    ServerList::showState(part<MovieClip>("item.fuwuqiState"), *server);
}

void Wnd_ServerLogin::setUpSocialButton() {
    const auto close = [this] { closeWindow(); };
    const auto enterBound = [this] {
        closeWindow();
        GLOBAL::_mainLoader->enterGame();
    };
    // A bind runs here without the waiting indicator, and its success goes straight into the game,
    // where the account windows would ask for server information first. A social login still shows
    // the indicator and closes this window before the launcher takes over.
    _social.setUp({.role = socialRoleAtServers(), .waitsForBind = false, .onBound = enterBound, .beforeLogin = close});
}
