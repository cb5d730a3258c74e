#pragma once

#include "base/yard/Switching.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "server/base/Buildings.h"
#include "server/weapons/Arsenal.h"
#include "support/AtTheControls.h"
#include "support/Messages.h"
#include "weapons.pb.h"

using namespace std::chrono_literals;

/// The veteran with 1,000 credits, a weapon centre of level 1, and no item, weapon or tech.
class AtTheWeaponCentre : public AtTheControls {
protected:
    void SetUp() override {
        startAsVeteran();
        record().clear_arsenal();
        record().clear_bag();
        record().set_credits(1'000);
        for (server::Building& building : *record().mutable_base()->mutable_buildings()) {
            if (server::typeOf(building) == BuildingType::WeaponCentre)
                building.set_level(1);
        }
        give({.items = {{10001, 1}}}); // so that the client hears of the bag
        player.wait(1s);
        reload();
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    void reload() {
        BASE::LoadBase();
        waitForBase();
        player.wait(2s);
    }
    void give(const server::Goods& goods) {
        server::grant(session(), goods);
        player.wait({});
    }

    void openCentre() { openFromMenu("weaponCenter"); }
    void doubleTap(std::string_view path) {
        player.tap(path);
        tap({path});
    }

    /// Whether a text with these words shows anywhere, now or within three seconds.
    bool readsSoon(std::string_view words) {
        return player.waitUntil([&] { return player.reads(words); }, 3s);
    }
    /// The assistant says so, and is sent away.
    void expectMessage(std::string_view words) {
        EXPECT_TRUE(readsSoon(words)) << words;
        player.wait(450ms);
        tap({"rightBtn"});
    }
};
