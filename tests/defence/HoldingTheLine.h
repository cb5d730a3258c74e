#pragma once

#include "battle/rules/UnitTypes.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "defence.pb.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceData.h"
#include "features/defence/DefenceManager.h"
#include "features/world/windows/PveCards.h"
#include "harness/Matchers.h"
#include "server/defence/Runs.h"
#include "server/store/Bag.h"
#include "session.pb.h"
#include "support/AtTheControls.h"

using namespace std::chrono_literals;

/// The veteran at home, at a known time of the day. A list of waves that is given replaces the game's own.
class HoldingTheLine : public AtTheControls {
protected:
    explicit HoldingTheLine(std::chrono::seconds timeOfDay = 12h, const std::string& waves = {}) {
        platform::Clock::setDate(std::chrono::sys_days(std::chrono::June / 6 / 2024) + timeOfDay);
        server.onRequest = [this, waves](const wire::Message& request) {
            if (request.GetDescriptor() == wire::RceDownloadFile::descriptor() && !waves.empty())
                sendWaves(waves);
            if (request.GetDescriptor() == wire::RceDefenseActive::descriptor())
                ++_asked[static_cast<const wire::RceDefenseActive&>(request).opid()];
        };
        startAsVeteran();
        player.wait(2s);
    }

    /// How often the server has heard of it.
    int asked(DefenceProtocol operation) { return _asked[static_cast<int>(operation)]; }
    server::DefenceRun& run() { return server::openTodaysRun(record()); }
    static DefenceManager& battle() { return DefenceManager::getInstance(); }

    /// In place of the veteran's own days.
    void beginAtWave(int passed) {
        record().clear_defence_runs();
        run().set_wave(passed);
    }

    void enterFromHub() {
        tap({"pveBtn"});
        const std::vector<PveCard> cards = PveCard::listed();
        const auto index = std::ranges::find(cards, PveActivity::Defence, &PveCard::activity) - cards.begin();
        const std::string button = "card" + std::to_string(index) + ".enterBtn";
        for (int turns = 0; turns < 3 && !player.sees(button); ++turns)
            tap({"pager.nextBtn"});
        tap({button});
    }
    void enterRun() {
        enterFromHub();
        tap({"bFight"});
    }
    void fightToTheEnd() {
        ASSERT_TRUE(player.waitUntil([] { return !battle().isStart; }, 300s));
    }
    /// Those who have come neither act nor fall, so that the wave lasts.
    static void pinTheEnemy() {
        for (Unit* enemy : unitsWhere([](const Unit& unit) { return unit._attacker; })) {
            enemy->Disable(100'000);
            enemy->_health = enemy->_maxHealth = 100'000'000;
        }
    }
    /// Spares a test the battle, once all of the wave has come.
    void routTheEnemy() {
        ASSERT_TRUE(player.waitUntil([] {
            for (Unit* enemy : unitsWhere([](const Unit& unit) { return unit._attacker; }))
                enemy->Kill();
            return !battle().isStart;
        }));
    }

    static std::vector<Unit*> unitsWhere(const std::function<bool(const Unit&)>& isMeant) {
        std::vector<Unit*> units;
        for (const auto& unit : Units::_units) {
            if (unit->isAlive() && isMeant(*unit))
                units.push_back(unit.get());
        }
        return units;
    }
    static std::vector<Unit*> ownGroundUnits() {
        return unitsWhere([](const Unit& unit) { return unit._id >= Units::FIRST_SERVER_ID && !unit.flies(); });
    }

private:
    /// Of two files with one name, the client reads the first.
    void sendWaves(const std::string& waves) {
        wire::RseDownLoadFileNew tables;
        wire::DownLoadFileStu& file = *tables.add_context();
        file.set_filename("defenceArmy.xml");
        file.set_filecontext(waves);
        server.sessionOf(server.players().all().begin()->first)->send(tables);
    }

    std::map<int, int> _asked;
};
