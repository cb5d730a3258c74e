#pragma once

#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "core/text/Locales.h"
#include "features/store/BagInfo.h"
#include "harness/Matchers.h"
#include "platform/display/Button.h"
#include "platform/foundation/Log.h"
#include "platform/text/TextField.h"
#include "server/prepared/Newcomer.h"
#include "server/store/Bag.h"
#include "support/Messages.h"
#include "support/WithGame.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"

/// A player just out of the tutorial, with 1,000 credits, 2,000 metal and oil, and stores for 10,000 of each.
class AtTheStore : public WithGame {
protected:
    AtTheStore() {
        enterBase();
        record().set_tutorial_stage(server::tutorialCompleted);
        record().set_credits(1'000);
        record().set_metal(2'000);
        record().set_oil(2'000);
        record().clear_bag();
        reload();
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    void reload() {
        BASE::LoadBase();
        waitForBase();
        player.wait(std::chrono::seconds(2));
    }
    /// Both sides find that so much time has gone by.
    void skip(std::chrono::seconds time) {
        platform::Clock::setDate(platform::Clock::date() + time);
        player.wait(std::chrono::seconds(2));
    }
    void give(const server::Goods& goods) {
        server::grant(session(), goods);
        player.wait({});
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

    std::string textOf(std::string_view path) { return player.get<platform::TextField>(path).text(); }
    bool canTap(std::string_view button) { return player.get<platform::Button>(button).enabled(); }
    static bool isOpen(WindowManager::Name name) { return WindowManager::getInstance().getWindowLabel(name); }

    /// Whether a floating tip with these words shows, now or soon.
    bool isTold(std::string_view words) {
        const auto hasThem = [&](const platform::DisplayObjectPtr& tip) {
            return static_cast<platform::Sprite&>(*tip).get<platform::TextField>("tipTxt").text().find(words) != words.npos;
        };
        return player.waitUntil([&] { return std::ranges::any_of(TextTipManager::getInstance().tipLayer().children(), hasThem); },
                                std::chrono::seconds(3));
    }

    /// On the server and on the screen.
    void expectWealth(std::int64_t credits, std::int64_t metal, std::int64_t oil) {
        EXPECT_THAT(std::tuple(record().credits(), record().metal(), record().oil()), FieldsAre(credits, metal, oil));
        EXPECT_THAT(std::tuple(BASE::_credits, BASE::_resources.r1, BASE::_resources.r2), FieldsAre(credits, metal, oil));
    }
    void expectInBag(int itemId, int count) {
        EXPECT_EQ(server::itemCount(record(), itemId), count) << itemId;
        EXPECT_EQ(BagInfo::getInstance().countOf(itemId), count) << itemId;
    }
};

/// Items of the table that the tests use.
enum TestedItem {
    Loudhailer = 10001,
    StormOrder = 10003,
    DogTags = 10201,
    SealedCase = 20001,
    BrassKey = 20002,
    ScrapMetal = 30101,
    SupplyDrop = 30114,
    PayEnvelope = 30121,
    RationCrate = 30128,
    RiflemanCard = 30201,
    MegaTankCard = 30216,
    CobraCard = 30219,
};
