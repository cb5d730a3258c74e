// One battle against an equal, to see what it takes to win. tests/stress/balance fights many, and makes a table of
// them.
//
// LEVEL is that of both sides, and SEED chooses the enemy's base. Or STAGE makes it that stage of the campaign, which
// tells the level.
// HABIT is where the player lands everything: on the side with most towers ("front"), on the "opposite" one, on the
// one to its "left" or "right", or where a look at the base tells him to ("scouted"). He gives no orders, and goes
// home from a base that is won before it gets dear.
// CHANCE is the seed of all that is left to chance, as how far beside the middle of that side he lands.

#include "battle/units/Units.h"
#include "features/world/WorldExchanges.h"
#include "platform/foundation/Random.h"
#include "server/prepared/Arsenals.h"
#include "server/prepared/Generals.h"
#include "stress/Monkey.h"
#include "stress/Recruits.h"
#include "world/AtWar.h"

using namespace platform;
using namespace std::chrono_literals;

namespace {

class AgainstAnEqual : public AtWar {
protected:
    const int stage = settingOr("STAGE", 0);
    const int level = stage > 0 ? levelOfStage() : settingOr("LEVEL", 12);

    void prepareMyself() {
        riseToLevel(level);
        record().mutable_base()->clear_protected_until();
        trainArmy(record());
        server::appointGenerals(record());
        server::armCommander(record());
    }

    void meetEqual(int seed) {
        server::Player& equal = server.change(server::commanderId(0));
        server::makeOpponent(equal, server::asOpponent(level, seed));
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

    static Point sideFor(const std::string& habit) {
        constexpr const char* clockwise[] = {"front", "left", "opposite", "right"};
        const auto* const turn = std::ranges::find(clockwise, habit);
        if (turn == std::end(clockwise))
            return openSideOfBase();
        const auto sides = sidesOfBase();
        const auto front = std::ranges::find(sides, frontOfBase()) - sides.begin();
        return sides[(front + (turn - clockwise)) % sides.size()];
    }

    static void landBy(const std::string& habit) {
        constexpr double farthestAside = 150;
        const Point side = sideFor(habit), along = Point{-side.y, side.x} * (1 / side.length());
        landBefore(side + along * Random::shared().between(-farthestAside, farthestAside));
    }

    void fightForTheBase() {
        constexpr double bearableLoss = 0.3;
        int most = 0, alive = 1;
        for (; ATTACK::isRunning() && alive > 0; player.wait(1s)) {
            alive = housingAlive();
            most = std::max(most, alive);
            if (!isWon && ATTACK::BaseFlattened()) {
                isWon = true;
                left = 100 * alive / most;
            }
            if (BASE::GetPercentDamaged() == 100 || (isWon && alive < most * (1 - bearableLoss)))
                break;
        }
        ATTACK::End();
        EXPECT_TRUE(player.waitUntil([this] { return !record().war().has_running(); }, 10s));
    }

    bool isWon = false;
    int left = 0; ///< of the army when the base was won, in percent of its housing

    std::int64_t stock() { return record().metal() + record().oil(); }
    std::int64_t worthOfArmy() {
        std::int64_t worth = 0;
        for (const server::Soldier& unit : record().army().units()) {
            const server::Goods price = server::priceOf(record(), *UnitCatalogue::find(unit.type()));
            worth += price.metal + price.oil;
        }
        return worth;
    }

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
    const std::string habit = std::getenv("HABIT") ? std::getenv("HABIT") : "front";
    prepareMyself();
    stage > 0 ? meetStage() : meetEqual(settingOr("SEED", 1));
    platform::Random::shared() = platform::Random(settingOr("CHANCE", 1));
    const std::int64_t stockBefore = stock(), armyBefore = worthOfArmy();
    launchAttack([&] { landBy(habit); });
    fightForTheBase();
    std::cout << "RESULT " << (stage > 0 ? stage : level) << ' ' << habit << ' ' << isWon << ' ' << left << ' '
              << stock() - stockBefore << ' ' << armyBefore - worthOfArmy() << ' ' << level << std::endl;
}
