// What techs and weapons do on the own base, on both sides of the line.

#include "base/yard/Buildings.h"
#include "base/yard/Switching.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/FightPointSystem.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "platform/foundation/Numbers.h"
#include "server/army/Army.h"
#include "server/army/Queues.h"
#include "server/army/Research.h"
#include "server/prepared/Commanders.h"
#include "server/weapons/FightPoints.h"
#include "weapons/AtTheWeaponCentre.h"

namespace {

using WithTech = AtTheWeaponCentre;

// The first level is paid with metal and oil, the second with credits. The production time, the
// price and the fight points are then compared with the figures read before any tech was unlocked.
TEST_F(WithTech, IsRaisedWithResourcesOrCreditsAndChangesARealUnitsTimeAndPrice) {
    constexpr int gunner = UnitTypes::UNIT_FOOT_SAW;
    record().set_metal(50'000);
    record().set_oil(20'000);
    // Unit research at level 2 leaves room for two tech levels. The third is barred further down,
    // where the window asks for level 3 and hides its button.
    server::researchOf(record(), gunner).set_level(2);
    reload();
    // Calls the client's barracks anew each time, so the same question can be put before the
    // purchases and after the reload.
    const auto secondsForOne = [] { return GLOBAL::_bBarracks->as<BuildingProducer>()->productionSeconds(gunner); };
    const int seconds = secondsForOne();
    const server::Goods price = server::priceOf(record(), *UnitCatalogue::find(gunner));
    const std::uint32_t points = FightPointSystem::getMyFightPoint();

    tap({"mainMenuBtn", "tech"});
    EXPECT_FALSE(player.reads("Not yet")) << "none is unlocked, whatever may bar it";
    const platform::Point card = player.centerOf("card1");
    // The pointer moves 14 to the side and is let go on the same card. The pause gives a window
    // time to open, if the drag were taken for a tap.
    player.drag(card, card + platform::Point{14, 0});
    player.wait(600ms);
    EXPECT_FALSE(player.sees("techUpgradeWindow")) << "a drag opens no card";

    tap({"card1"});
    EXPECT_THAT(std::tuple(textOf("upgrade_tf"), textOf("upgradeMC.r1"), textOf("upgradeMC.r2")),
                FieldsAre("Unlock", "14,000", "17,000"));
    tap({"upgradeBtn"});
    // 50,000 - 14,000 leaves 36,000 metal and 20,000 - 17,000 leaves 3,000 oil, too little for the
    // next level. The second tap therefore ends in a message.
    EXPECT_THAT(std::tuple(textOf("techWindow.metal"), textOf("techWindow.oil"), textOf("card1.progress_tf")),
                FieldsAre("36,000", "3,000", "Level 1/5"));
    // A level is worth 15 points, counted at once without a reload. After the second level the sum
    // is 30.
    EXPECT_EQ(FightPointSystem::getMyFightPoint(), points + 15);
    tap({"upgradeBtn"});
    EXPECT_TRUE(readsSoon("not have enough metal and oil"));

    // The price must be read before the tap, which buys the level and so changes the window.
    const int credits = std::stoi(textOf("cashNum"));
    tap({"cashUpBtn"});
    EXPECT_EQ(record().credits(), 1'000 - credits);
    EXPECT_EQ(textOf("notUpgradeMC.txt_2"), "• Research Heavy Gunner to level 3");
    EXPECT_FALSE(player.sees("upgradeBtn"));

    reload();
    // The two levels together save 6 seconds and add 14 metal and 24 oil to the price.
    EXPECT_EQ(secondsForOne(), seconds - 6);
    // Metal is checked on the server's side and oil on the client's, both against the server's
    // price from the start, so the two sides have to agree on it.
    EXPECT_EQ(server::priceOf(record(), *UnitCatalogue::find(gunner)).metal, price.metal + 14);
    EXPECT_EQ(platform::wholePart(Units::GetProperty(gunner, UnitStat::ProductionCostR2)), price.oil + 24);
    // This is a copy, so emptying its production leaves the barracks in the record alone. With
    // nothing else queued, the seconds left are those of the single gunner, and must equal what
    // the client reckons.
    server::Building producer = *server::findBuilding(record(), GLOBAL::_bBarracks->_id);
    producer.clear_production();
    server::addToQueue(record(), producer, gunner, {});
    EXPECT_EQ(producer.production().seconds_left(), seconds - 6);
    EXPECT_EQ(FightPointSystem::getMyFightPoint(), points + 30);
}

TEST_F(AtTheWeaponCentre, ALineUpReachesTheUnitsTheBuildingsAndTheCollection) {
    const auto soldier =
        std::ranges::find_if(Units::_units, [](const auto& unit) { return unit->_group == UnitTypes::GROUP_FOOT; });
    // A reference to the live unit, so that its health can be read again after equipping. The base
    // must have at least one foot unit.
    const Unit& unit = **soldier;
    BuildingResource& factory = *BASE::getBuildingsByType(BuildingType::MetalFactory).front()->as<BuildingResource>();
    const int health = unit._maxHealth, walls = BASE::getBuildingsByType(BuildingType::Wall).front()->_hpMax,
              factoryHealth = factory._hpMax;

    // One component and two signets. Once the first signet is equipped the second moves up to
    // bag1, which is why the same cell is tapped twice on the page of label3.
    give({.finds = {{1021, 1}, {2105, 1}, {2061, 1}}});
    openCentre();
    tap({"component_btn", "bag1", "equipPanel1", "signet_btn", "label3", "bag1", "equipPanel1", "bag1", "equipPanel2"});
    // The factory gains 3 percent, give or take 2 points for rounding, while the walls keep their
    // old figure.
    EXPECT_NEAR(factory._hpMax, factoryHealth * 1.03, 2);
    EXPECT_EQ(BASE::getBuildingsByType(BuildingType::Wall).front()->_hpMax, walls);
    EXPECT_GE(unit._maxHealth, health + 24);
    tap({"exit_bt"});

    // With no metal on either side beforehand, the final amount is the collection alone: 10,000
    // stored and 17 percent on top, so 11,700.
    record().set_metal(0);
    server::findBuilding(record(), factory._id)->set_stored(10'000);
    BASE::_resources.r1 = 0;
    factory.sendBank();
    EXPECT_TRUE(readsSoon("+11,700\n1,700 of it from signets"));
    EXPECT_EQ(record().metal(), 11'700);
}

TEST_F(AtTheWeaponCentre, ALineUpReachesTheUnitsThoughTheWindowClosedBeforeTheAnswer) {
    const Unit& soldier =
        **std::ranges::find(Units::_units, UnitTypes::GROUP_FOOT, [](const auto& unit) { return unit->_group; });
    const int health = soldier._maxHealth;
    give({.finds = {{1021, 1}}});
    openCentre();
    tap({"component_btn", "bag1"});
    // The answer takes a second, and the window is closed before that. At 600 ms the health must
    // still be the old one, which shows that the answer brings the bonus and not the tap.
    server.mischief.delay = 1s;
    player.tap("equipPanel1");
    WeaponCenterSystem::closeWeaponCenter();
    player.wait(600ms);
    EXPECT_EQ(soldier._maxHealth, health);
    player.wait(2s);
    EXPECT_GE(soldier._maxHealth, health + 24);
}

TEST_F(AtTheWeaponCentre, AnotherBaseComesWithItsOwnersLineUpsAndFightPoints) {
    const std::int64_t id = server::commanderId(95);
    BASE::LoadBase(std::to_string(id), Mode::View);
    waitForBase();
    // The first query leaves the side at its default and finds the line-up of the base's owner.
    // The second asks for the attacker, here the player, who has nothing equipped and so gets the
    // 100 back unchanged.
    const BonusQuery health{Ability::Health, UnitTypes::GROUP_FOOT},
        ours{.ability = Ability::Health, .group = UnitTypes::GROUP_FOOT, .side = Side::Attacker};
    EXPECT_EQ(WeaponCenterSystem::getAddAblityResult(health, 100), 100 + 67); // a fine Armour Plate of level 3
    EXPECT_EQ(WeaponCenterSystem::getAddAblityResult(ours, 100), 100);
    // Starting from 0, the result is the addition itself.
    EXPECT_EQ(SignetSystem::calculateAddNum({.ability = Ability::Range, .type = numberOf(BuildingType::Mortar)}, 0),
              14);
    EXPECT_GT(FightPointSystem::getUserFightPoint(std::to_string(id)),
              server::fightPointsOf(*server.players().find(server::commanderId(40))));

    // Forgetting the other commander's data brings the health back to the bare 100 and his points
    // to 0, while the player's own points still match the server's.
    FightPointSystem::clearData();
    WeaponBag::of(WeaponKind::Component).clearComInUseData();
    EXPECT_EQ(WeaponCenterSystem::getAddAblityResult(health, 100), 100);
    EXPECT_EQ(FightPointSystem::getUserFightPoint(std::to_string(id)), 0);
    EXPECT_EQ(FightPointSystem::getMyFightPoint(), server::fightPointsOf(record()));
}

TEST_F(AtTheWeaponCentre, AHeroBringsTheFightPointsThatHisWindowShowsButOnlyOnce) {
    const std::uint32_t points = FightPointSystem::getMyFightPoint();
    give({.troops = {{UnitTypes::UNIT_SUPER_HERO_Strelbox, 2}}});
    player.wait(1500ms);
    // 15,000 + 14,200 + 60 makes 29,260. Two heroes are given, yet the sum is added a single time.
    EXPECT_EQ(FightPointSystem::getMyFightPoint(), points + 29'260); // 50000 * 0.3 + 7100 * 2 + 300 * 0.2
    EXPECT_TRUE(player.sees("xx_FightPointUpEffect"));
}

} // namespace
