/*
 * Checks the numbers behind the units without a battlefield: the catalogue, the values by level,
 * the chain of bonuses, the rules of research, the damage of a shot and the choice of a frame.
 * Most tests call a look-up or a plain function with a table of cases and compare the results with
 * fixed figures, so a change of balance shows up here. levelsOf() collects a value for levels 1 to
 * 8, and risesOf() reduces that to the levels where it grows. Where no level is given, the look-up
 * depends on the shared mode in GLOBAL and on the levels kept there and in the Academy.
 */
#include "battle/army/Academy.h"
#include "battle/rules/BonusChain.h"
#include "battle/rules/Damage.h"
#include "battle/rules/Training.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "core/global/Armies.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "platform/storage/Folders.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using enum UnitTypes::Type;

namespace {

// The value for a level is at index level - 1, which risesOf() relies on.
std::vector<double> levelsOf(int type, UnitStat stat) {
    std::vector<double> values;
    for (int level = 1; level <= 8; ++level)
        values.push_back(Units::GetProperty(type, stat, {.level = level}));
    return values;
}

// Lists each level whose value is above that of the level before; equal or falling values are left
// out. Health of 390, 390, 390, 468, 468, 468, 561, 561 gives 4 and 7.
std::vector<int> risesOf(int type, UnitStat stat) {
    const std::vector<double> values = levelsOf(type, stat);
    std::vector<int> levels;
    for (int level = 2; level <= 8; ++level)
        if (values[level - 1] > values[level - 2])
            levels.push_back(level);
    return levels;
}

TEST(UnitCatalogueTest, OnlyRealTypesAreFound) {
    // These are numbers below, between and above the real types; 52 is just past the Skull's 51.
    // An unknown type has no data, but its values and its damage per second can be asked for and
    // are 0.
    for (const int type : {-1, 29, 30, 31, 52, 1 << 30}) {
        EXPECT_EQ(Units::dataOf(type), nullptr) << type;
        EXPECT_EQ(Units::GetProperty(type, UnitStat::MaxHealth), 0) << type;
        EXPECT_EQ(Units::CalcDPS(type), 0) << type;
    }
    EXPECT_EQ(Units::dataOf(51)->fileName, "Skull");
    EXPECT_EQ(UnitCatalogue::UnitTypeArray().size(), 49u);
    EXPECT_THAT(UnitCatalogue::UnitIdOnlyForGift(),
                ElementsAre(34, 36, 37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 51));
}

TEST(UnitCatalogueTest, EachLevelRaisesOneThingInTurn) {
    // Health grows by a fifth at levels 4 and 7, with the fraction cut off: 390, then 468, then
    // 561.6 becomes 561.
    EXPECT_THAT(levelsOf(UNIT_FOOT_RIFLE, UnitStat::MaxHealth), ElementsAre(390, 390, 390, 468, 468, 468, 561, 561));
    EXPECT_THAT(levelsOf(UNIT_FOOT_RIFLE, UnitStat::ProductionCostR1),
                ElementsAre(100, 110, 122, 137, 154, 175, 200, 229));
    // The tank's damage and range take turns: damage at 2, 5 and 8, range at 3 and 6, with nothing
    // in common.
    EXPECT_THAT(risesOf(UNIT_VEHICLE_TANK2, UnitStat::Damage), ElementsAre(2, 5, 8));
    EXPECT_THAT(risesOf(UNIT_VEHICLE_TANK2, UnitStat::AttackRange), ElementsAre(3, 6));
    EXPECT_THAT(risesOf(UNIT_FOOT_BOMBER, UnitStat::MaxSpeed), ElementsAre(3, 6));
    EXPECT_THAT(risesOf(UNIT_FOOT_MEDIC, UnitStat::Damage), ElementsAre(4, 6, 8));
    EXPECT_THAT(risesOf(UNIT_FOOT_TECH, UnitStat::MaxHealth), ElementsAre(3, 5, 7));
    // An empty list means that her damage is the same at all eight levels.
    EXPECT_THAT(risesOf(UNIT_FOOT_KESSARA, UnitStat::Damage), ElementsAre());
}

TEST(UnitCatalogueTest, EveryTrainedTypeGetsDearerByLevelAndHasItsTexts) {
    // The texts must be there before the unit information is set up, because the titles, bodies
    // and names checked below are read after both.
    Locales::install(*platform::Folders::readInstalled("assets/lang/en.json"));
    Units::setupUnitInfo();
    for (const UnitKind& kind : UnitCatalogue::all()) {
        if (kind.availability != Availability::Trained)
            continue;
        SCOPED_TRACE(kind.fileName);
        // Every level from 3 on must cost more than the one before. Level 2 may do so too, but the
        // test does not insist on it.
        for (const UnitStat stat : {UnitStat::ProductionCostR1, UnitStat::ProductionCostR2, UnitStat::UpgradeCostR1,
                                    UnitStat::UpgradeCostR2, UnitStat::UpgradeTime})
            EXPECT_THAT(risesOf(kind.id, stat), testing::IsSupersetOf({3, 4, 5, 6, 7, 8}));
        const Obj_unitData& data = *Units::dataOf(kind.id);
        EXPECT_EQ(data.stream.size(), kind.id == UNIT_FOOT_RIFLE ? 1 : 2);
        for (const auto& [level, feed] : data.stream)
            EXPECT_FALSE(feed.title.empty() || feed.body.empty()) << level;
    }
    // The plural is not always a matter of adding an s: one name changes inside, one changes its
    // ending and one stays as it is.
    EXPECT_EQ(Units::PluralName(UNIT_FOOT_RIFLE), "Riflemen");
    EXPECT_EQ(Units::PluralName(UNIT_VEHICLE_BUGGY), "Rocket Buggies");
    EXPECT_EQ(Units::PluralName(UNIT_FOOT_MECH), "Hercules");
    EXPECT_EQ(Units::PluralName(UNIT_FOOT_SNIPER), "Snipers");
}

TEST(UnitCatalogueTest, ListsFollowTheResearchAndLeaveOutGifts) {
    std::vector<int> soldiers;
    for (const Obj_unitData* data : Units::listed(Units::GROUP_FOOT))
        soldiers.push_back(data->id);
    // The order is not that of the ids, as 9 and 8 come before 6, and none of the gift ids from 34
    // on appears.
    EXPECT_THAT(soldiers, ElementsAre(2, 3, 4, 5, 7, 9, 8, 6, 28, 33));
}

TEST(StatChainTest, TheLevelDependsOnModeAndSide) {
    const Obj_unitData& rifleman = *Units::dataOf(UNIT_FOOT_RIFLE);
    // Sets the mode before it asks, and passes level 0 so that the look-up has to find the level
    // itself.
    const auto health = [&](Mode mode, Side side) {
        GLOBAL::_mode = mode;
        return rifleman.GetProperty(UnitStat::MaxHealth, 0, side);
    };
    EXPECT_EQ(health(Mode::Build, Side::Defender), 390);
    // Level 5 lies between the rises at 4 and 7, hence 468. The Academy's level counts for the
    // player's own side in Build and View, but neither for the attacking side nor for defenders in
    // Attack.
    Academy::_upgrades[UNIT_FOOT_RIFLE].level = 5;
    EXPECT_EQ(health(Mode::Build, Side::Defender), 468);
    EXPECT_EQ(health(Mode::View, Side::Defender), 468);
    EXPECT_EQ(health(Mode::Build, Side::Attacker), 390);
    EXPECT_EQ(health(Mode::Attack, Side::Defender), 390);
    // A level far above 8 gives the 561 of the top level. In WmAttack the defending side takes its
    // level from this table and not from the Academy, where it is still 5.
    GLOBAL::_attackerCreatureUpgrades[UNIT_FOOT_RIFLE] = 99;
    EXPECT_EQ(health(Mode::WmAttack, Side::Defender), 561);
}

TEST(StatChainTest, EachSourceWorksOnWhatTheOneBeforeHasLeft) {
    const auto adding = [](double amount) { return [=](auto&, double value) { return value + amount; }; };
    const auto times = [](double factor) { return [=](auto&, double value) { return value * factor; }; };
    // Adding and multiplying alternate, so swapping any two neighbours would change the result:
    // with weapons before generals the second value would be 210 instead of 220.
    const BonusSources all{.generals = adding(10),
                           .weapons = times(2),
                           .rankSkills = adding(1),
                           .marshalSkill = times(3),
                           .gems = adding(4),
                           .armyGroup = times(5),
                           .drawings = adding(6)};
    EXPECT_EQ(withBonuses(100, {}, all), 3341); // 110, 220, 221, 663, 667, 3335
    // A source that is not set leaves the value as it is.
    EXPECT_EQ(withBonuses(100, {}, {.marshalSkill = times(3)}), 300);
}

TEST(StatChainTest, WindowsShowDamagePerSecondOfAllThatKeepFiring) {
    const std::pair<int, int> cases[] = {{UNIT_FOOT_RIFLE, 53},    {UNIT_FOOT_SAW, 125},      {UNIT_FOOT_FLAME, 800},
                                         {UNIT_FOOT_BOMBER, 3240}, {UNIT_AIR_WINGDRONE, 205}, {UNIT_WORKER, 0}};
    for (const auto& [type, shown] : cases) {
        EXPECT_EQ(Units::CalcDPS(type), shown) << type;
        // Asked for no particular source, the function gives the full figure; asked for gems, it
        // gives only their share, which is 0 here.
        EXPECT_EQ(Units::CalcDPSByBuf(type, Units::BonusSource::None), shown) << type;
        EXPECT_EQ(Units::CalcDPSByBuf(type, Units::BonusSource::Gems), 0) << type;
    }
    EXPECT_EQ(Units::GetMaxValues(Units::GROUP_FOOT).maxDamage, 0); // the Sapper does not count
    EXPECT_EQ(Units::GetMaxValues(Units::GROUP_AIR).maxDamage, 1382);
}

TEST(TrainingTest, ResearchIsRefusedForItsReason) {
    using enum training::ResearchRefusal;
    // A prerequisite counts as soon as it is listed, even at level 0, while a missing one locks
    // the type. Raising the launcher from level 1 takes a building of level 2. A type that is not
    // offered is refused whatever the levels are.
    const struct {
        int type;
        training::ResearchLevels levels;
        int building;
        training::ResearchRefusal expected;
    } cases[] = {
        {UNIT_FOOT_RPG, {{UNIT_FOOT_SAW, 1}}, 1, None},
        {UNIT_FOOT_RPG, {{UNIT_FOOT_SAW, 0}}, 1, None},
        {UNIT_FOOT_RPG, {{UNIT_FOOT_FLAME, 1}}, 1, PrerequisiteLocked},
        {UNIT_FOOT_RPG, {{UNIT_FOOT_RPG, 1}}, 1, BuildingTooLow},
        {UNIT_FOOT_RPG, {{UNIT_FOOT_RPG, 1}}, 2, None},
        {UNIT_FOOT_RPG, {{UNIT_FOOT_RPG, 8}}, 10, AtTopLevel},
        {UNIT_FOOT_KESSARA, {{UNIT_FOOT_MECH, 8}}, 10, NotOffered},
    };
    for (const auto& [type, levels, building, expected] : cases)
        EXPECT_EQ(training::whyNotResearch(*UnitCatalogue::find(type), levels, building), expected);

    const UnitKind& launcher = *UnitCatalogue::find(UNIT_FOOT_RPG);
    // All three parts of the cost are higher for the first level than for the second, so they
    // cannot be taken to rise with the level here.
    EXPECT_EQ(training::researchCost(launcher, 1), (training::Cost{7000, 6300, 5040}));
    EXPECT_EQ(training::researchCost(launcher, 2), (training::Cost{5250, 4760, 2520}));
    EXPECT_EQ(training::productionSeconds(140, 6, 5), 100);
    // The time ends at 0 and does not become negative.
    EXPECT_EQ(training::productionSeconds(10, 10, 60), 0);
}

TEST(DamageTest, SignetsLuckAndGeneralsShapeAShot) {
    const damage::Generals attackers{.attack = 0.5, .defence = 0.125, .health = 0.25};
    const damage::Generals defenders{.attack = 0.25, .defence = 0.25, .health = 0.5};
    // A critical hit counts one and a half times and the signet takes off 8 percent: 1000 * 1.5 *
    // 0.92 = 1380.
    EXPECT_EQ(damage::ofShot({.base = 1000, .signetDefence = 0.08, .critical = true}), 1380);
    // The same generals turn 1000 into 750 here and into 1375 when the side is Defender, so a
    // caller has to state the side correctly.
    EXPECT_EQ(damage::ofShot({.base = 1000, .attackers = attackers, .defenders = defenders}), 750);
    EXPECT_EQ(damage::ofShot({.base = 1000, .side = Side::Defender, .attackers = attackers, .defenders = defenders}),
              1375);
    // Each tower lets a fifth through, up to five of them; with none the shield stops everything,
    // and a seventh adds nothing.
    for (const auto& [towers, through] : {std::pair{0, 0}, {1, 200}, {3, 600}, {5, 1000}, {7, 1000}})
        EXPECT_EQ(damage::throughBossShield(1000, towers), through);
    // At 75 of 100 half the damage is left, more than the quarter that an even fall from the
    // centre would leave. At the rim nothing is left.
    for (const auto& [distance, amount] : {std::pair{0, 1000}, {75, 500}, {100, 0}})
        EXPECT_EQ(damage::ofBlast(1000, distance, 100), amount);
    // A negative amount gives 0, so a blast cannot heal.
    EXPECT_EQ(damage::ofBlast(-1000, 0, 100), 0);
}

TEST(UnitSheetTest, AHeadingAndARowChooseTheFrame) {
    // Rows count from 1 and 0 is treated as 1, while angles wrap, so 370 is the same heading as
    // 10. The rifleman has 8 frames to a row: the heading at frame 7 of row 1 is at 2 * 8 + 7 = 23
    // in row 3.
    const struct {
        int type;
        double angle;
        int row, frame;
    } cases[] = {{UNIT_FOOT_RIFLE, 10, 1, 7},  {UNIT_FOOT_RIFLE, 370, 3, 23},  {UNIT_FOOT_RIFLE, 100, 1, 1},
                 {UNIT_FOOT_RIFLE, -60, 0, 5}, {UNIT_AIR_CHOPPER1, 10, 1, 14}, {UNIT_AIR_CHOPPER1, 200, 2, 23}};
    for (const auto& [type, angle, row, frame] : cases)
        EXPECT_EQ(Obj_unitSprite::of(type)->getFrame(angle, row), frame) << angle;
}

} // namespace
