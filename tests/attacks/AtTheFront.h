/*
 * This plays an attack through the client's own buttons, against a prepared commander on the
 * test's server. The usual order is setOutWith, scout, attack, drop, charge or retreat,
 * waitForResult and returnHome; each step needs the screen that the one before has opened.
 * Meanwhile the server's request hook collects what the client sends, so a test can compare what
 * was tapped with what was reported.
 */
#pragma once

#include "attacks/Landing.h"
#include "base/GRID.h"
#include "base/yard/Switching.h"
#include "battle.pb.h"
#include "battle/units/Units.h"
#include "core/Mode.h"
#include "core/Records.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "features/world/WorldExchanges.h"
#include "harness/Matchers.h"
#include "server/prepared/Commanders.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

/// The veteran, and a prepared commander to attack.
class Front : public Game {
public:
    /// Open to an attack without a question; and one who has attacked the veteran, and may be struck however weak.
    static constexpr std::int64_t stranger = server::commanderId(70), rival = server::commanderId(74);

    explicit Front(platform::Size screen = {960, 640}) : Game(screen) {
        // Set before the start, so that requests sent while the game starts are seen too. The hook
        // holds this object's address, so the object has to stay where it is.
        server.onRequest = [this](const wire::Message& request) {
            if (const auto* attack = dynamic_cast<const wire::RceAttack*>(&request))
                attackRequests.push_back(attack->type());
            if (const auto* report = dynamic_cast<const wire::RceBattleModif*>(&request))
                reports.push_back(*report);
        };
        startAsVeteran();
    }

    void setOutWith(const ByUnitType& army) {
        // The army is changed in the server's record, and the client has it only after the load.
        replaceArmy(record(), army);
        BASE::LoadBase();
        waitForBase();
    }

    void scout(std::int64_t id = stranger) {
        // Remembered so that foe() gives the record of the commander last scouted.
        _foe = id;
        CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, std::to_string(id),
                                                std::to_string(id));
        player.waitFor("attackPanel.attackBtn", 5s);
        waitForBase();
    }

    /// Says yes to every question, and looks at the landing ground.
    void attack() {
        player.tap("attackPanel.attackBtn");
        // Several questions may follow one another. The loop ends once the mode is no longer View,
        // as the attack has begun, or no further question is shown.
        while (GLOBAL::_mode == Mode::View && player.sees("rightBtn"))
            player.tap("rightBtn");
        lookAtLandingGround();
    }

    /// On the screen, just outside the red area.
    platform::Point landingGround() { return GMainDisplay::mapToStage(landingPoint()); }
    // Taps the same spot each time, which must be on the screen; attack() leaves the view there.
    void drop(int count = 1) {
        for (int i = 0; i < count; ++i)
            player.tapAt(landingGround());
    }
    void charge() { player.tap("selectMc.attackBtn"); }
    void retreat() { player.tap("AttackUI.returnBtn"); }

    /// Until its figures have counted up.
    void waitForResult(platform::Duration limit = 5s) {
        player.waitFor("attackResultWindow", limit);
        player.wait(1200ms);
    }
    void returnHome() {
        player.tap("attackResultWindow.btn");
        waitForBase();
    }

    void lookAtLandingGround() {
        MAP::FocusTo(landingPoint(), {.target = Glide::MapPointToCentre});
        player.wait(1200ms);
    }
    server::Player& foe() { return server.change(_foe); }
    static int attackersOnMap() { return Units::AttackerCount(Side::Attacker); }
    // Leaves the defenders alone, so an attack can be brought to its end without waiting for the
    // fight.
    static void killAttackers() {
        for (const auto& unit : Units::_units)
            if (unit->_attacker)
                unit->Kill();
    }

    std::vector<int> attackRequests; ///< their types, as the server got them
    std::vector<wire::RceBattleModif> reports;

private:
    // 40 beyond the middle of one side of the map, in grid coordinates that toIso turns into a
    // place on the ground.
    static platform::Point landingPoint() { return toIso({0, GLOBAL::_mapHeight / 2.0 + 40}); }

    std::int64_t _foe = stranger;
};

// Front itself does not depend on the test framework, so other programs can use it with a screen
// size of their own.
class AtTheFront : public testing::Test, public Front {};
