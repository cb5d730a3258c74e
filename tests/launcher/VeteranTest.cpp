/*
 * Starts the prepared veteran in two runs, changing his credits in the first, to show that the
 * second start finds the same player.
 */
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "features/store/BagInfo.h"
#include "features/store/VIPManager.h"
#include "server/players/Goods.h"
#include "support/WithGame.h"

namespace {

TEST(TheVeteran, IsFarIntoTheGameAndIsMadeOnlyOnce) {
    harness::inEarlierRun([] {
        Game game;
        game.startAsVeteran();
        EXPECT_TRUE(TUTORIAL::_completed);
        EXPECT_GE(BASE::BaseLevel().level, 30);
        EXPECT_EQ(VIPManager::getInstance().VIPLevel(), 5);
        EXPECT_EQ(BagInfo::getInstance().getStormAttackCardNum(), 5);
        // Spends credits inside a session change, to leave a trace that a freshly made veteran
        // would not have.
        game.session().change(
            [&] { EXPECT_EQ(server::charge(game.session(), {.credits = 1'000}), server::Lack::Nothing); });
    });
    Game game;
    game.startAsVeteran();
    EXPECT_EQ(BASE::_baseName, "Iron Duchess");
    // What is left after the 1'000 were spent. Making him anew would have refilled his credits.
    EXPECT_EQ(BASE::_credits, 24'000);
}

} // namespace
