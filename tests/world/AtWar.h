#pragma once

#include "attacks/Landing.h"
#include "base/yard/Damage.h"
#include "base/yard/Saving.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackKind.h"
#include "battle/rules/UnitCatalogue.h"
#include "buildings/BuildingBase.h"
#include "core/Mode.h"
#include "core/global/SingleBuildings.h"
#include "server/prepared/Commanders.h"
#include "world/InTheWorld.h"

/// The same player, with an army and the will to use it.
class AtWar : public InTheWorld {
protected:
    /// Another base, and a thousand credits. The client hears of it with the next load.
    void riseToLevel(int level) {
        server::makeCommander(record(), {.level = level});
        record().set_credits(1'000);
    }
    static void setClockTo(std::int64_t moment) {
        platform::Clock::setDate(std::chrono::sys_seconds(std::chrono::seconds(moment)));
    }
    /// As many of each as the base houses.
    void fillHousingWith(const std::vector<int>& arms) {
        record().mutable_army()->clear_units();
        for (std::size_t n = 0;; ++n) {
            const int type = arms[n % arms.size()];
            server::enlistAround(record(), type, {});
            if (server::freeHousing(record(), *UnitCatalogue::find(type)) <= 0)
                return record().mutable_army()->mutable_units()->RemoveLast();
        }
    }
    void setOutWith(const ByUnitType& army) {
        replaceArmy(record(), army);
        goHome();
    }

    /// Lands the army in one place and gives no orders.
    void launchAttack(const std::function<void()>& land = landWholeArmy) {
        player.tap("attackPanel.attackBtn");
        player.wait(std::chrono::milliseconds(1200));
        if (GLOBAL::_mode == Mode::View) { // a rival's base asks first
            player.tap("rightBtn");
            player.wait(std::chrono::milliseconds(1200));
        }
        land();
        player.wait(std::chrono::seconds(1));
        player.tap("selectMc.attackBtn");
    }
    /// Ends the battle, if it has not ended, and goes home from its result.
    void comeBack() {
        ATTACK::End();
        player.waitFor("attackResultWindow", std::chrono::seconds(5));
        EXPECT_TRUE(player.waitUntil(BASE::isSaved, std::chrono::seconds(10)));
        player.wait(std::chrono::milliseconds(200));
        player.tap("attackResultWindow.btn");
        waitForArrival(Mode::Build);
    }
    /// Until the base has fallen or the battle is lost. True if it falls.
    bool fight(void (*land)() = landWholeArmy) {
        launchAttack(land);
        while (ATTACK::isRunning() && !(ATTACK::BaseFlattened() && isLootedEnough()))
            player.wait(std::chrono::seconds(1));
        const bool hasWon = ATTACK::BaseFlattened();
        std::cout << (hasWon ? "won" : "lost") << " after " << ATTACK::finalAttackTime - ATTACK::_countdown
                  << " s with " << BASE::GetPercentDamaged() << " % damage\n";
        comeBack();
        return hasWon;
    }

private:
    static bool isLootedEnough() { return ATTACK::kind() != ATTACK::Kind::Player || GLOBAL::_bTownhall->_hp <= 0; }
};
