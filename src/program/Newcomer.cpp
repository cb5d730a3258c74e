/*
 * Drives the game from its launch to the base by turning the clock by hand. Each wait advances the
 * clock in short steps until a condition holds, and a tap is sent as pointer events to the middle
 * of a named button. The waits follow the order of the launch, so each step can rely on what the
 * one before it waited for.
 */
#include "program/Newcomer.h"

#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/account/ServerInfo.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

constexpr Duration glance = 100ms;
constexpr Duration patience = 30s;

// The condition is asked before the clock moves, so one that already holds costs no time. With
// steps of 100ms a wait gives up after about 300 of them, and sooner if the game has asked to end.
void waitFor(const std::string& what, const std::function<bool()>& isThere) {
    for (const Duration end = Clock::now() + patience; !isThere(); Clock::advance(glance)) {
        if (Device::exitCode())
            throw std::runtime_error("the game ended while the player waited for " + what);
        if (Clock::now() >= end)
            throw std::runtime_error("the game is stuck: the player waits in vain for " + what);
    }
}

bool isOpen(WindowManager::Name window) {
    return WindowManager::getInstance().getWindowLabel(window);
}

// The window has to be open already, so wait with isOpen first.
void tap(WindowManager::Name window, std::string_view button) {
    Stage& stage = Stage::current();
    const Sprite& artwork = WindowManager::getInstance().getCurrentWindowOpened(window)->material();
    const Point middle = artwork.get(button).boundsIn(stage).center();
    stage.input().move(middle);
    stage.input().press(middle);
    // Lets the game run for one step while the button is held.
    Clock::advance(glance);
    stage.input().release(middle);
    stage.input().move({});
}

} // namespace

void playAsNewcomer() {
    // Bound once for all the waits, so _mainLoader has to be set before the call and must stay the
    // same object.
    const GMainLoader& launcher = *GLOBAL::_mainLoader;
    waitFor("the scene engine", [&] { return launcher.content != nullptr; });
    waitFor("the configuration", [&] { return launcher.cfg != nullptr; });
    waitFor("the language pack", Locales::isLoaded);
    waitFor("the address set", [] { return ServerInfo::getLoginWay() != ServerInfo::LoginWay::None; });
    waitFor("the guest login", [] { return isOpen(WindowManager::FastLoginWindow); });
    tap(WindowManager::FastLoginWindow, "Quicklylogin");

    // Two servers or more bring up a choice to wait for; with one the way leads straight to the
    // loading screen.
    if (ServerInfo::getServerArray().size() > 1) {
        waitFor("the choice of servers", [] { return isOpen(WindowManager::ServerLoginWindow); });
        tap(WindowManager::ServerLoginWindow, "jinru_bt");
    }
    waitFor("the loading screen", [&] { return bool(launcher.preloader); });
    waitFor("the login on the game line", Transport::isLive);
    waitFor("the init answer", [] { return LOGIN::_playerID != 0; });
    waitFor("the base", [] { return GLOBAL::_render; });
    waitFor("the end of the loading screen", [] { return GLOBAL::_loaderRemoved; });
    WindowManager::getInstance().closeWindow(WindowManager::GiftWindow); // the daily gift would hide the base
    Clock::advance(2s);
}
