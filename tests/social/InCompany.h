/*
 * Gives tests a whole game together with helpers that change the server's record, open windows and
 * type as a player would. Changes of level go to the server first and reach the screen by a later
 * second or by loading the base again, so a test should read the screen only after the helper
 * returns.
 */
#pragma once

#include "base/rules/Level.h"
#include "base/yard/Switching.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "server/base/Buildings.h"
#include "server/store/Bag.h"
#include "social.pb.h"
#include "support/AtTheControls.h"
#include "support/BareLine.h"
#include "ui/PopupQueue.h"

/// The whole game, and others on the same server. A text that is missing fails the test.
class InCompany : public AtTheControls {
protected:
    InCompany() {
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    std::string ownId() { return std::to_string(record().id()); }
    int inBag(int itemId) { return server::itemCount(record(), itemId); }

    /// By the points that it takes; the next second shows what comes of it.
    void promote(server::Player& who, int level) {
        // A level counts points and the value of the base together, so both are taken off the
        // target and just the difference is scored.
        server::score(who, startOfLevel(level) - who.points() - who.base_value());
        player.wait(std::chrono::seconds(1));
    }
    void enterAtLevel(int level) {
        enterBase();
        server::score(record(), startOfLevel(level) - record().points() - record().base_value());
        // Marks the level as announced before the base loads, so that a level set up for a test
        // does not count as news.
        record().mutable_social()->mutable_chat()->set_level_announced(level);
        BASE::LoadBase();
        waitForBase();
        player.wait(std::chrono::seconds(1));
        POPUPS::Setup();
    }

    void open(WindowManager::Name window, std::any argument = {}) {
        WindowManager::getInstance().openWindow(window, std::move(argument));
        player.wait({});
    }
    void write(std::string_view field, std::string_view text) {
        // Empties the field first, because typing adds to the text that is there.
        player.get<platform::TextField>(field).setText("");
        player.tap(field);
        player.type(text);
    }
    std::string chatLines() { return player.textOf("lines"); }
};
