/*
 * Compares the game's global BASE state with the server's record, first the wealth and then
 * building by building.
 */
#include "support/SameBase.h"

#include "base/yard/Buildings.h"
#include "base/yard/PlayerLevel.h"
#include "buildings/BuildingBase.h"
#include "core/global/Wealth.h"
#include "support/WithGame.h"

void expectSameBase(Game& game) {
    const server::Player& player = game.record();
    EXPECT_EQ(std::tuple(BASE::_resources.r1, BASE::_resources.r2, BASE::_credits, BASE::_basePoints),
              std::tuple(player.metal(), player.oil(), player.credits(), player.points()));
    // An ASSERT, because the loop goes through the server's buildings only and would not notice
    // one that just the client has.
    ASSERT_EQ(std::ssize(BASE::_buildingsAll), player.base().buildings_size());
    for (const server::Building& kept : player.base().buildings()) {
        const BuildingBase& shown = *BASE::_buildingsAll.at(kept.id());
        EXPECT_EQ(std::tuple(shown._lvl, shown.gridPoint().x, shown.gridPoint().y, shown.isUnderWork()),
                  std::tuple(kept.level(), kept.x(), kept.y(), kept.work_left() > 0))
            << "building " << kept.id();
    }
}
