#pragma once

#include "platform/display/Button.h"
#include "platform/text/TextField.h"
#include "support/WithGame.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

/// The whole game, for tests that go through windows: taps, what they show, and the tips that answer.
class AtTheControls : public WithGame {
protected:
    /// Both sides find that so much time has gone by.
    void skip(std::chrono::seconds time) {
        platform::Clock::setDate(platform::Clock::date() + time);
        player.wait(std::chrono::seconds(2));
    }
    void push(const wire::Message& message) {
        session().send(message);
        player.wait({});
    }

    /// Each tap is given the time to have its effect.
    void tap(std::initializer_list<std::string_view> paths) {
        for (const std::string_view path : paths) {
            player.tap(path);
            player.wait(std::chrono::milliseconds(600));
        }
    }
    void openFromMenu(std::string_view entry) { tap({"mainMenuBtn", entry}); }

    bool canTap(std::string_view button) { return player.get<platform::Button>(button).enabled(); }
    static bool isOpen(WindowManager::Name name) { return WindowManager::getInstance().getWindowLabel(name); }

    /// Whether a floating tip with these words shows, now or soon.
    bool isTold(std::string_view words) {
        const auto hasThem = [=](const std::string& tip) { return tip.find(words) != tip.npos; };
        return player.waitUntil(
            [=] { return std::ranges::any_of(harness::textsIn(TextTipManager::getInstance().tipLayer()), hasThem); },
            std::chrono::seconds(3));
    }
};
