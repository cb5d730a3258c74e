/*
 * Compares, at one moment, the numbers that the client holds in its globals and singletons with
 * those in the server's record of the same player. balancesOf lays them side by side as named
 * pairs, with a few sums counted afresh on each side. expectBalancesOfServer then checks pair
 * after pair with EXPECT_EQ, which goes on after a failure, so that one run tells of each
 * difference by name.
 */
#include "stress/Balances.h"
#include "base/yard/Buildings.h"
#include "base/yard/PlayerLevel.h"
#include "battle/units/Units.h"
#include "buildings/kinds/Bunker.h"
#include "core/global/Wealth.h"
#include "features/ranks/RankRecords.h"
#include "features/store/BagInfo.h"
#include "features/store/VipFunctions.h"
#include "features/weapons/FightPointSystem.h"
#include "player.pb.h"
#include "server/base/Buildings.h"
#include "server/store/TopUps.h"

namespace {

struct Balance {
    std::string name;
    std::int64_t shown, kept;
};

/// All that the army is made of, in the open or in a bunker.
std::int64_t unitsShown() {
    std::int64_t units = std::ranges::count_if(
        Units::_units, [](const auto& unit) { return !unit->_attacker && unit->_type != UnitTypes::UNIT_DRONE; });
    // With ten own units in the open, two of them drones, and bunkers that hold 3 and 4 troops,
    // the result is 8 + 7 = 15.
    for (const BuildingBase* bunker : BASE::getBuildingsByType(BuildingType::Bunker))
        units += std::ssize(bunker->as<Building22>()->troops());
    return units;
}

struct Works {
    std::int64_t levels = 0, underWay = 0;
};

Works worksShown() {
    Works works;
    for (const auto& [id, building] : BASE::_buildingsAll) {
        works.levels += building->_lvl;
        // The bool adds 0 or 1.
        works.underWay += building->isUnderWork();
    }
    return works;
}

Works worksKept(const server::Player& player) {
    Works works;
    for (const server::Building& building : player.base().buildings()) {
        // The client's sum has no such exception, so the two agree only while its buildings
        // include no scrap heap with a level or work under way.
        if (server::typeOf(building) == BuildingType::ScrapHeap)
            continue;
        works.levels += building.level();
        works.underWay += building.work_left() > 0;
    }
    return works;
}

std::vector<Balance> balancesOf(const server::Player& player) {
    const server::Goods caps = server::storageCaps(player);
    // The client's level is derived here from points plus base value, while the server's is a
    // field of the record, so this pair checks the derivation too.
    std::vector<Balance> balances{
        {"credits", BASE::_credits, player.credits()},
        {"metal", BASE::_resources.r1, player.metal()},
        {"oil", BASE::_resources.r2, player.oil()},
        {"room for metal", BASE::_resources.r1max, caps.metal},
        {"room for oil", BASE::_resources.r2max, caps.oil},
        {"level", levelOf(BASE::_basePoints + BASE::_baseValue).level, player.level()},
        {"points", BASE::_basePoints, player.points()},
        {"VIP level", GlobalReference::vipLv, server::vipLevelOf(player)},
        {"combat power", FightPointSystem::getMyFightPoint(), player.arsenal().fight_points_told()},
        {"rank", MilitaryRankManager::ownRank(), player.career().rank()},
        {"exploit", MilitaryRankManager::exploit, player.exploit()},
        {"prestige", MilitaryRankManager::reputation, player.prestige()},
        {"count of units", unitsShown(), player.army().units_size()},
        {"sum of the buildings' levels", worksShown().levels, worksKept(player).levels},
        {"count of works under way", worksShown().underWay, worksKept(player).underWay},
    };
    for (const wire::BagItem& item : player.bag().items())
        balances.push_back(
            {"item " + std::to_string(item.itemid()), BagInfo::getInstance().countOf(item.itemid()), item.count()});
    return balances;
}

} // namespace

void expectBalancesOfServer(Game& game) {
    for (const Balance& balance : balancesOf(game.record()))
        EXPECT_EQ(balance.shown, balance.kept) << "is the " << balance.name;
}
