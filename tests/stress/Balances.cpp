#include "stress/Balances.h"
#include "base/yard/PlayerLevel.h"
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

std::vector<Balance> balancesOf(const server::Player& player) {
    const server::Goods caps = server::storageCaps(player);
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
