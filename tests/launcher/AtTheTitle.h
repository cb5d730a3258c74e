#pragma once

#include "core/text/Locales.h"
#include "launcher/GMainLoader.h"
#include "launcher/OnTheRoad.h"
#include "ui/WindowManager.h"

/// A newcomer who has sat through the logos and stands in front of the quick-start window.
class AtTheTitle : public OnTheRoad {
protected:
    static constexpr platform::Duration slide = std::chrono::milliseconds(1100);

    AtTheTitle() {
        launch();
        player.waitFor("Quicklylogin");
    }

    bool isWaiting() const { return GLOBAL::_mainLoader->isWaiting(); }

    /// Taps, and waits for the slide or the answer that follows.
    void tapAndWait(std::string_view button) {
        player.tap(button);
        player.wait(slide);
    }

    void goToServers() {
        enterAsGuest();
        player.waitFor("jinru_bt");
        player.wait(slide);
    }

    WindowManager& windows = WindowManager::getInstance();
};
