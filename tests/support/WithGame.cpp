/*
 * Takes the whole game from its launch to a standing base, against a server that the test owns.
 * The constructor only prepares both sides; startSession() launches, enters as a guest and waits
 * until LOGIN::_playerID is set, and enterBase() goes on until the base has loaded.
 * waitForSession() and waitForBase() throw if nothing comes, so a test ends at the step that
 * failed. session() finds its line by the same id and so needs the login first.
 */
#include "support/WithGame.h"
#include "base/yard/Switching.h"
#include "core/global/LoggedIn.h"
#include "game/GameModule.h"
#include "game/Tavelk.h"
#include "launcher/GMainLoader.h"
#include "launcher/rules/Deployment.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Folders.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

server::Server::Options inStorage(server::Server::Options options) {
    options.folder = Folders::storage() / "server";
    return options;
}

} // namespace

Game::Game(Size screen, server::Server::Options options) : player(screen), server(inStorage(std::move(options))) {
    // The flag is read at each warning, not when the watcher is set, so a test can switch it at
    // any time.
    watchWarnings([](const std::string& warning) {
        if (needsEveryText && warning.starts_with("the language pack has no text"))
            ADD_FAILURE() << warning;
    });
    server.skipsTutorial = true;
    server.offersSocialNetwork = false;
    Deployment::replace(server.settingsForClient());
}

void Game::startSession() {
    launch();
    enterAsGuest();
    if (server.realms.size() > 1)
        enterServer();
    waitForSession();
}

void Game::enterBase() {
    startSession();
    waitForBase();
}

void Game::startAsVeteran() {
    server.makesVeterans = true;
    enterBase();
}

void Game::launch() {
    startTavelk(&player.stage(), nullptr);
}

void Game::enterAsGuest() {
    player.waitFor("Quicklylogin");
    player.tap("Quicklylogin");
}

void Game::enterServer() {
    player.waitFor("jinru_bt");
    player.tap("jinru_bt");
}

void Game::waitForSession() {
    if (!player.waitUntil([] { return LOGIN::_playerID != 0; }))
        throw std::runtime_error("no init answer has come");
}

void Game::waitForBase() {
    if (!player.waitUntil([] { return !BASE::_loading && !BASE::_loadBase; }))
        throw std::runtime_error("no base has come");
    // The base can stand while the loader is still up, so it is removed by hand, unless that has
    // already happened.
    if (!GLOBAL::_loaderRemoved)
        Tavelk::RemoveLoader();
    WindowManager::getInstance().closeWindow(WindowManager::GiftWindow);
}

server::Session& Game::session() {
    server::Session* session = server.sessionOf(LOGIN::_playerID);
    if (!session)
        throw std::logic_error("nobody is logged in");
    return *session;
}
