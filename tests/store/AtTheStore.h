/*
 * Sets up a player with known wealth and an empty bag, and checks each amount on the server and in
 * the client. Tests change the server's record and then bring the client up to date, with reload()
 * after a direct change or through give(), which grants goods and lets the client take in the
 * news. The expect helpers compare both sides, so a client that merely guessed right, or lags
 * behind, fails.
 */
#pragma once

#include "base/yard/Switching.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/store/BagInfo.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "server/prepared/Newcomer.h"
#include "server/store/Bag.h"
#include "support/AtTheControls.h"
#include "support/Messages.h"

/// A player just out of the tutorial, with 1,000 credits, 2,000 metal and oil, and stores for 10,000 of each.
class AtTheStore : public AtTheControls {
protected:
    AtTheStore() {
        enterBase();
        record().set_tutorial_stage(server::tutorialCompleted);
        record().set_credits(1'000);
        record().set_metal(2'000);
        record().set_oil(2'000);
        record().clear_bag();
        reload();
        // Warnings fail a test from here on. Those raised while the base was being set up came
        // before the watch and do not count.
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    void reload() {
        BASE::LoadBase();
        waitForBase();
        player.wait(std::chrono::seconds(2));
    }
    void give(const server::Goods& goods) {
        // The grant is made on the server, and the empty wait then lets the client handle what was
        // sent.
        server::grant(session(), goods);
        player.wait({});
    }

    /// On the server and on the screen.
    void expectWealth(std::int64_t credits, std::int64_t metal, std::int64_t oil) {
        EXPECT_THAT(std::tuple(record().credits(), record().metal(), record().oil()), FieldsAre(credits, metal, oil));
        EXPECT_THAT(std::tuple(BASE::_credits, BASE::_resources.r1, BASE::_resources.r2),
                    FieldsAre(credits, metal, oil));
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
