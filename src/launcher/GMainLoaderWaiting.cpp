// What the player sees while something takes its time: the waiting indicator, which the whole game uses, and the
// alerts of the road.
#include "launcher/GMainLoader.h"

#include "core/global/Screen.h"
#include "core/text/Locales.h"
#include "launcher/web/HttpRequest.h"
#include "net/PendingRequests.h"
#include "platform/display/Shape.h"
#include "platform/layout/Layouts.h"
#include "ui/ScaleManager.h"
#include "ui/WindowArguments.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// The configuration comes before the language pack.
std::string textOf(const std::string& key) {
    // Every key that can be shown before the language pack is loaded must stand here, because `at`
    // throws for an unknown one. The time-out of `loadConfiguration` needs exactly these three.
    static const std::map<std::string, std::string> builtIn{
        {"connect_title", "No contact"},
        {"failedToConnectServer", ConfigRequest::unreachableText},
        {"btn_reconnect", ConfigRequest::reconnectCaption},
    };
    return Locales::isLoaded() ? Locales::Get(key) : builtIn.at(key);
}

// Plain functions without a launcher argument, so they look it up at each call and do nothing when
// it is gone.
void coverGame() {
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->startWaiting(GMainLoader::Cover::Yes);
}

void uncoverGame() {
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->endWaiting();
}

} // namespace

// Calls do not add up: a second one reuses the dim and the movie, and a single `endWaiting` ends
// them all. A later call with `Cover::No` leaves an existing cover in place.
void GMainLoader::startWaiting(Cover cover) {
    if (cover == Cover::Yes && !blockLayer) {
        Shape& dim = loginLayer->add<Shape>();
        dim.drawRect(GLOBAL::_gameSize, {.fill = Color(0x000000, 0.5)});
        blockLayer = &dim;
    }
    if (!waitingMovie)
        waitingMovie = Layouts::make("WAITING_MOVIE");
    // Added after the dim, so that the animation shows above it.
    loginLayer->addChild(waitingMovie).play();
    ScaleManager::getInstance().centre(*waitingMovie, waitingMovie->bounds().size());
}

void GMainLoader::endWaiting() {
    // Does nothing when no wait is on, so callers need not check first. The movie is kept for the
    // next wait, while the dim is drawn anew.
    if (blockLayer)
        blockLayer->removeFromParent();
    blockLayer = nullptr;
    if (waitingMovie) {
        waitingMovie->removeFromParent();
        waitingMovie->stop();
    }
}

const WaitIndicator GMainLoader::cover{coverGame, uncoverGame};

void GMainLoader::offerRetry(const std::string& textKey, Step step) {
    // The alert opens in the same layer as the cover, which would take the tap meant for its
    // button.
    endWaiting();
    // The button calls the step on this launcher through a plain pointer, so the launcher must
    // outlive the alert.
    const AlertArguments alert{.title = textOf("connect_title"),
                               .btnDesc = textOf("btn_reconnect"),
                               .info = textOf(textKey),
                               .clickFunc = [this, step] { (this->*step)(); }};
    WindowManager::getInstance().openWindow(WindowManager::AlertWindow, alert);
}

const char* GMainLoader::failureTextKey(int code) {
    // Any other code, 0 included, gives the general text.
    return code == HttpRequest::inputOutputError ? "failedToConnectServer" : "connect_serve";
}
