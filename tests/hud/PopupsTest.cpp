/*
 * Drives the game's popups on a small written yard. A test first brings buildings, stocks or
 * attackers into a known state, has POPUPS open a box, and then reads the box's fields and taps
 * its buttons as the player would. The outcome is checked in one of two places: in the game's
 * shared state, or in the building requests that the server received.
 */
#include "base/ShortagePopups.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Damage.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "buildings.pb.h"
#include "core/global/Wealth.h"
#include "features/social/DailyGifts.h"
#include "features/store/StorePrices.h"
#include "game/popups/LevelUpPopup.h"
#include "game/popups/RepairPopups.h"
#include "hud/WithHud.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

class StandardPopups : public WithHud {
protected:
    StandardPopups() {
        // Building requests go on the server's ignore list, so the tests judge them by what was
        // sent and not by what an answer would change.
        server.mischief.ignored.insert(wire::RceBuildingModify::descriptor());
        enterHome(std::string(centre) + "buildingdata { id: 1 t: 3 l: 8 X: 200 Y: 0 cU: 7200 }");
        POPUPS::Setup();
    }

    // Writes a tenth of the full health straight into the field. Nothing is repaired by that
    // alone: a test calls Repair() itself or leaves it to the repair popup.
    static void damage(BuildingBase& building) { building._hp = building._hpMax / 10; }
};

TEST_F(StandardPopups, MissingResourcesAreNamedAndBoughtOnce) {
    // An amount of zero leaves its resource out of the sentence. A single shortage is written
    // without separators (1200), a double one with them (1,200).
    const std::pair<POPUPS::Amounts, const char*> cases[] = {{{1200, 0}, "short of 1200 metal."},
                                                             {{0, 30}, "short of 30 oil."},
                                                             {{1200, 5000}, "1,200 metal and 5,000 oil"}};
    int purchases = 0;
    for (const auto& [missing, words] : cases) {
        POPUPS::DisplayGetResources(45, missing, [&] { ++purchases; });
        EXPECT_THAT(textOf("info"), HasSubstr(words));
        EXPECT_EQ(textOf("cashTf"), "45");
        player.tap("finishBtn");
        EXPECT_TRUE(POPUPS::Done());
    }
    // Closing the box must not run the purchase callback, so the count stays at the three bought
    // above.
    POPUPS::DisplayGetResources(45, {1, 1}, [&] { ++purchases; });
    player.tap("close_btn");
    EXPECT_EQ(purchases, 3);
}

TEST_F(StandardPopups, TheStorageThatIsTooSmallIsMetalOnlyIfTheStockLacksItToo) {
    for (const auto& [stock, resource] : {std::pair{10, "Metal"}, {900, "Oil"}}) {
        // The order is metal, oil, metal limit, oil limit. Both limits (500 and 600) are below the
        // price of 800 and 700. With 10 metal in stock the metal is lacking too, so its limit of
        // 500 is named; 900 metal covers the 800, so the box turns to oil and its 600.
        BASE::_resources = {stock, 0, 500, 600};
        POPUPS::DisplayOverCapacity({800, 700});
        EXPECT_THAT(textOf("OverCapacityPopup.title"), StartsWith(resource));
        EXPECT_EQ(textOf("curNum_tf"), stock == 10 ? "500" : "600");
        player.tap("btn");
    }
}

TEST_F(StandardPopups, TheBusyWorkersBoxShowsThePriceThatItsButtonSends) {
    damage(building(1));
    building(1).Repair();
    const int seconds = building(1).getRepairTime();
    // If both times had the same price, the checks below could not tell whether the box priced the
    // repair alone or something longer.
    ASSERT_NE(STORE::TimeToCredits(seconds), STORE::TimeToCredits(seconds + 7200));
    POPUPS::DisplayDozerBusy();
    player.savePicture("popup_dozer");
    EXPECT_THAT(textOf("info"), StartsWith("Repair&Upgrade"));
    const std::string shown = textOf("cashTf");
    player.tap("finishBtn");

    const auto asked = sent<wire::RceBuildingModify>();
    ASSERT_THAT(asked, SizeIs(1));
    EXPECT_EQ(asked[0].type(), 38);
    EXPECT_EQ(asked[0].time(), seconds);
    EXPECT_EQ(std::to_string(asked[0].credit()), shown);
}

TEST_F(StandardPopups, ARepairThatEndsMeanwhileIsNotSwappedForTheDearerUpgrade) {
    damage(building(1));
    building(1).Repair();
    POPUPS::DisplayDozerBusy();
    // The repair is over while the box is still open, and building 1 still has its upgrade. The
    // tap must then send nothing, as the player agreed to the price of the repair.
    building(1).Repaired();
    player.tap("finishBtn");
    EXPECT_THAT(sent<wire::RceBuildingModify>(), IsEmpty());
}

TEST_F(StandardPopups, ANewLevelHealsTheDefendersAndLeadsToItsGifts) {
    Unit& soldier = *Units::Spawn({300, 0}, Units::UNIT_FOOT_RIFLE, 5);
    soldier.setHP(1);
    // Level 2 opens no box and heals nobody. The health of 1 shows that the healing further down
    // comes from the second call.
    POPUPS::DisplayLevelUp(2);
    EXPECT_TRUE(POPUPS::Done());
    EXPECT_EQ(soldier._health, 1);

    BASE::levelGiftflag = "00001";
    BASE::_baseLevel = 8;
    POPUPS::DisplayLevelUp(8);
    EXPECT_EQ(soldier._health, soldier._maxHealth);
    player.tap(player.sees("sharebtn") ? "sharebtn" : "rightBtn");
    EXPECT_EQ(BASE::levelGiftCount(), 2);
    EXPECT_TRUE(isOpen(WindowManager::GiftWindow));
}

TEST_F(StandardPopups, DamageIsReportedOnceAndItsRepairBeginsByItself) {
    damage(building(0));
    // Taken before the popup opens, because the popup starts the repair itself. The request sent
    // later must still carry this cost.
    const RepairFigures before = BASE::CostToRepair();
    POPUPS::ShowRepairPopup();
    // The second call must neither queue another box nor count the building twice.
    POPUPS::ShowRepairPopup();
    player.savePicture("popup_repair");
    EXPECT_TRUE(building(0)._repairing);
    EXPECT_EQ(POPUPS::QueueCount(), 0);
    EXPECT_THAT(textOf("tA"), StartsWith("Buildings damaged: 1"));
    EXPECT_THAT(textOf("tA"), Not(HasSubstr(" .")));

    player.tap("mcInstant.btn");
    const auto asked = sent<wire::RceBuildingModify>();
    ASSERT_THAT(asked, SizeIs(1));
    EXPECT_EQ(asked[0].type(), 39);
    EXPECT_EQ(asked[0].credit(), before.cost);
    EXPECT_TRUE(POPUPS::_repairedInstantly && POPUPS::Done());
}

TEST_F(StandardPopups, RepairsThatEndMeanwhileAreNotAskedFor) {
    damage(building(0));
    POPUPS::ShowRepairPopup();
    building(0).Repaired();
    player.tap("mcInstant.btn");
    EXPECT_THAT(sent<wire::RceBuildingModify>(), IsEmpty());
    EXPECT_TRUE(POPUPS::Done());
}

TEST_F(StandardPopups, TheAttackReportNamesTheFirstAttackerAsWrittenAndCountsTheOthers) {
    // The name holds markup and a placeholder, and both must appear letter for letter. 125 seconds
    // are told as 02m05s.
    const Attacker first{.name = "<u>Max #v2#", .lastTime = BASE::_currentTime - 125, .loot = {1500, 20}};
    // The others are the attackers less the first: two entries give "one other", three give "2
    // others".
    const std::pair<std::vector<Attacker>, const char*> cases[] = {
        {{first}, "<u>Max #v2# attacked your base 02m05s ago."},
        {{first, {.isStrike = true}}, "<u>Max #v2# attacked your base 02m05s ago, and so did one other."},
        {{first, {}, {}}, "<u>Max #v2# attacked your base 02m05s ago, and so did 2 others."},
    };
    for (const auto& [attackers, story] : cases) {
        BASE::_attackerArray = attackers;
        POPUPS::ShowAttackPopup();
        EXPECT_EQ(textOf("tA"), story);
        EXPECT_EQ(textOf("byAttackWindow.r1"), "1,500");
        // The only case with a strike is the one with two attackers, so the size stands for it
        // here.
        EXPECT_EQ(player.sees("stormAttackMc"), attackers.size() == 2);
        EXPECT_FALSE(player.sees("mcInstant")) << "nothing is damaged";
        player.tap("bAction");
    }
    BASE::_attackerArray = {{.name = "Max"}};
    for (const auto& [id, each] : BASE::_buildingsMain)
        damage(*each);
    POPUPS::ShowAttackPopup();
    player.savePicture("popup_attacked");
    EXPECT_TRUE(player.sees("mcInstant"));
}

TEST_F(StandardPopups, AnAttackersPictureIsFetchedOnlyFromTheWeb) {
    // The numbers are the children of mcPic: one for a file address, two for a web address. They
    // are counted at once, so the picture need not have arrived.
    for (const auto& [address, pictures] : {std::pair{"file:///etc/passwd", 1}, {"http://127.0.0.1:1/face.png", 2}}) {
        BASE::_attackerArray = {{.pic = address}};
        POPUPS::ShowAttackPopup();
        EXPECT_EQ(player.get<Sprite>("mcPic").numChildren(), pictures) << address;
        // Clears the box away so that the next round reads its own.
        POPUPS::Next();
    }
}

} // namespace
