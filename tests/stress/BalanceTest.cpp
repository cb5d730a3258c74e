// One battle against an equal, to see what it takes to win. tests/stress/balance fights many, and makes a table of
// them.
//
// LEVEL is that of both sides, and SEED chooses the enemy's base. Or STAGE makes it that stage of the campaign, which
// tells the level.
// WAY is what the player does. With "heap" he lands everything where the attack opens, and waits; with "plan" he does
// so on the other side; with "care" he also sends the aircraft there once all others have fallen, and goes home from a
// base that is won before it gets dear.

#include "battle/units/Units.h"
#include "features/world/WorldExchanges.h"
#include "server/prepared/Arsenals.h"
#include "server/prepared/Generals.h"
#include "stress/Monkey.h"
#include "stress/Recruits.h"
#include "world/AtWar.h"

using namespace platform;
using namespace std::chrono_literals;

namespace {

constexpr int firstWithAircraft = 16;

class AgainstAnEqual : public AtWar {
protected:
    const int stage = settingOr("STAGE", 0);
    const int level = stage > 0 ? levelOfStage() : settingOr("LEVEL", 12);

    void prepareMyself() {
        riseToLevel(level);
        record().mutable_base()->clear_protected_until();
        trainArmy(record());
        if (level >= firstWithAircraft)
            house(record(), {UnitTypes::UNIT_AIR_WINGDRONE});
        server::appointGenerals(record());
        server::armCommander(record());
    }

    void meetEqual(int seed) {
        server::Player& equal = *server.players().find(server::commanderId(0));
        server::makeOpponent(equal, level, seed);
        goHome();
        const std::string id = std::to_string(equal.id());
        CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, id, id);
        waitForArrival(Mode::View);
    }

    void meetStage() {
        goHome();
        for (const char* button : {"pveBtn", "card0.enterBtn", "current.scoutBtn"})
            tap(button);
        waitForArrival(Mode::WmView);
    }

    void openAttack() {
        player.tap("attackPanel.attackBtn");
        player.wait(1200ms);
        if (GLOBAL::_mode == Mode::View) { // another player's base asks first
            player.tap("rightBtn");
            player.wait(1200ms);
        }
    }

    void attack(Point side, Arm arm) {
        landBefore(side, arm);
        player.wait(1s);
        if (Units::HasAttackers(Side::Attacker))
            player.tap("selectMc.attackBtn");
    }

    void fightToTheEnd(bool isCareful) {
        constexpr double bearableLoss = 0.3;
        int most = 0;
        for (; ATTACK::isRunning() && BASE::GetPercentDamaged() < 100; player.wait(1s)) {
            destroyed = BASE::GetPercentDamaged(), isWon = ATTACK::BaseFlattened(), left = housingAlive();
            most = std::max(most, left);
            if (isCareful && isWon && left < most * (1 - bearableLoss))
                return ATTACK::End();
            if (isCareful && left == 0 && ATTACK::isBeingPrepared())
                attack(ATTACK::frontOfBase() * -1, Arm::Air), most = 0;
        }
        if (BASE::GetPercentDamaged() == 100)
            destroyed = 100, isWon = true;
    }

    bool isWon = false;
    int destroyed = 0; ///< percent
    int left = 0;      ///< of the army, as housing

private:
    int levelOfStage() {
        record().mutable_conquests()->set_stages_cleared(stage - 1);
        return session().goTo(stage)->level();
    }
    static int housingAlive() {
        int housing = 0;
        for (const auto& unit : Units::_units)
            if (unit->_attacker && unit->isAlive())
                housing += UnitCatalogue::find(unit->_type)->storage;
        return housing;
    }
};

} // namespace

TEST_F(AgainstAnEqual, DISABLED_Fights) {
    const std::string way = std::getenv("WAY") ? std::getenv("WAY") : "heap";
    prepareMyself();
    stage > 0 ? meetStage() : meetEqual(settingOr("SEED", 1));
    openAttack();
    attack(ATTACK::frontOfBase() * (way == "heap" ? 1 : -1), Arm::Ground);
    fightToTheEnd(way == "care");
    std::cout << "RESULT " << (stage > 0 ? stage : level) << ' ' << way << ' ' << isWon << ' ' << destroyed << ' '
              << 100 * left / std::max(ATTACK::_attackCapacity, 1) << std::endl;
}
