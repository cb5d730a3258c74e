/*
 * Pins down the rules of the defence mode by calling them directly, without the game being
 * started. Some tests feed the rules made-up numbers and compare the answers with worked ones.
 * Others walk the shipped tables and check that the rows fit together, so an edit to a table can
 * fail here with no change in code. Warnings raised while those tables are read count as failures
 * too.
 */
#include "battle/rules/UnitCatalogue.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "features/defence/rules/DefenceRules.h"
#include "features/defence/rules/DefenceTables.h"
#include "features/defence/rules/DrawingRules.h"
#include "features/defence/rules/WaveList.h"
#include "features/store/rules/Items.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Random.h"
#include "server/Tables.h"

#include <set>

namespace {

DrawingTables shippedDrawings() {
    using server::table;
    return {table<DefenceDrawingCfg>(), table<SuitDrawingCfg>(), table<LevelupCostCfg>(),
            table<BuildingDefDrawingCapacityCfg>()};
}

} // namespace

TEST(DefenceRules, PricesRiseWithWavesAndUses) {
    // The figures fit 15 plus 5 for every five waves begun: wave 30 gives 15 + 6 * 5 = 45, and
    // wave 6 already pays for the second five. Revival costs double, but the ceilings differ:
    // healing stops at 50, revival at 200, where wave 90 would otherwise reach 210.
    for (const auto& [wave, heal, revive] :
         {std::array{0, 15, 30}, {1, 20, 40}, {5, 20, 40}, {6, 25, 50}, {30, 45, 90}, {60, 50, 150}, {90, 50, 200}})
        EXPECT_THAT(std::pair(defence::priceOf(Cure::Heal, wave), defence::priceOf(Cure::Revive, wave)),
                    Pair(heal, revive))
            << wave;
    // Uses covered by the extra ones are free, and the price starts from its bottom after them:
    // the third use with two extra costs 10, not 15. From there it rises by 5 with every second
    // use, so 35 gives 10 + 17 * 5 = 95, and it stays at 100 from 36 on.
    for (const auto& [used, extra, price] : {std::array{0, 0, 0},
                                             {1, 0, 10},
                                             {2, 0, 15},
                                             {3, 0, 15},
                                             {4, 0, 20},
                                             {35, 0, 95},
                                             {36, 0, 100},
                                             {99, 0, 100},
                                             {2, 2, 0},
                                             {3, 2, 10}})
        EXPECT_EQ((defence::Reinforcements{used, extra}.price()), price) << used;
}

TEST(DefenceRules, RangeAndSpeedHaveACeiling) {
    using enum Ability;
    // Health and damage fill the last field of a row, range and speed the middle one. The speed of
    // 0.09 has no exact binary form, hence DoubleEq.
    EXPECT_THAT(defence::rowsOfDefenders({{30, 18, 6, 130}}),
                ElementsAre(FieldsAre(Health, 0, 3000), FieldsAre(Damage, 0, 600), FieldsAre(Range, 100, 0),
                            FieldsAre(Speed, testing::DoubleEq(0.09), 0)));
    // The factor 1.5 becomes 15000 for health and damage, while range stays at 100 and speed at
    // 0.5.
    EXPECT_THAT(defence::rowsOfAttackers(1.5), ElementsAre(FieldsAre(Health, 0, 15000), FieldsAre(Damage, 0, 15000),
                                                           FieldsAre(Range, 100, 0), FieldsAre(Speed, 0.5, 0)));
}

TEST(WaveList, CutsCountsThatNoBattleCouldHold) {
    // Both numbers still fit a 32-bit int, so they can be read as they stand. The second group
    // spans four billion, which no longer fits, so a plain subtraction of its limits would
    // overflow.
    const WaveList waves(
        R"(<waves><node id="1" army="2,2000000000,2000000000,0 2,-2000000000,2000000000,0"/></waves>)");
    for (const ArmyGroup& group : waves.wave(1)->army)
        EXPECT_THAT(group.drawCount(platform::Random::shared()), AllOf(Ge(0), Le(100)));
}

TEST(DefenceTables, HoldEveryWaveAndReinforcement) {
    // Set before the first table is read, so that complaints made during reading fail the test.
    platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << warning; });
    const WaveList waves(*platform::Folders::readInstalled("assets/tables/defenceArmy.xml"));
    // Lies below the first wave's coefficient, so that wave 1 passes the comparison with its
    // forerunner.
    double coefficientBefore = -1;
    for (int number = 1; number <= 60; ++number) {
        ASSERT_TRUE(waves.wave(number)) << number;
        int direction = 0;
        for (const ArmyGroup& group : waves.wave(number)->army) {
            // Groups must be sorted by direction without a gap: 0, 0, 1, 2 passes, while 0, 2 or a
            // step back does not. The exchange hands out the previous direction and stores the
            // present one.
            EXPECT_THAT(group.direction - std::exchange(direction, group.direction), AnyOf(0, 1)) << number;
            const UnitKind* kind = UnitCatalogue::find(group.type);
            // Stops the test here, as the next check reads through the pointer. A least count of
            // zero could leave a group empty.
            ASSERT_TRUE(kind && group.least > 0) << number;
            EXPECT_FALSE(group.type == UnitTypes::UNIT_FOOT_SNIPER || kind->flies())
                << number << ": a last one would stall the wave";
        }
        const auto* row =
            rowNumbered(server::table<DefenceCoefficientData>(), &DefenceCoefficientData::waveNum, number);
        // The first coefficient must grow strictly from wave to wave, and the three must grow
        // strictly within a row.
        EXPECT_TRUE(std::exchange(coefficientBefore, row->cec1) < row->cec1 && row->cec1 < row->cec2 &&
                    row->cec2 < row->cec3)
            << number;
    }
    // The list goes no further than wave 40 here: 41 is answered with the same wave.
    EXPECT_EQ(waves.wave(41), waves.wave(40));
    EXPECT_EQ(passGiftOf(server::table<DefencePassGiftData>(), 75).passNum, 60);
    // The tenth wave still belongs to the first group and the eleventh opens the second. The
    // fourth group has no successor, so 59 passed waves still give it.
    for (const auto& [passed, group] :
         {std::pair{0, '1'}, {10, '1'}, {11, '2'}, {20, '2'}, {21, '3'}, {31, '4'}, {59, '4'}})
        EXPECT_EQ(waves.reinforcement(passed)->name.back(), group) << passed;

    std::set<int> counts;
    // The limit itself is not drawn. With even odds, a hundred draws miss one of the three counts
    // with a chance of about 1 in 10^17, so the test does not fail by bad luck.
    for (int draw = 0; draw < 100; ++draw)
        counts.insert(ArmyGroup{.least = 3, .limit = 6}.drawCount(platform::Random::shared()));
    EXPECT_THAT(counts, ElementsAre(3, 4, 5));
}

TEST(DefenceTables, LetEveryDrawingBeRaisedToItsTop) {
    platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << warning; });
    const DrawingTables tables = shippedDrawings();
    for (const DefenceDrawingCfg& drawing : tables.drawings.rows()) {
        EXPECT_TRUE(isDrawingCard(drawing.id) && server::table<Item>().find(&Item::id, drawing.id)) << drawing.id;
        // A suit number of zero means no suit, and every other number must lead to one.
        EXPECT_EQ(tables.suitOf(drawing) != nullptr, drawing.suitID != 0) << drawing.id;
        // Below the top level both the next drawing and its cost must exist. At the top it is
        // enough that one of them is missing.
        EXPECT_EQ(tables.getNextLevelDrawing(drawing) && tables.getDrawingLevelupCost(drawing),
                  drawing.level < drawing.maxLevel)
            << drawing.id;
    }
}

TEST(DefenceTables, GiveSlotsToTheTowersThatTakeDrawings) {
    // Compared both ways: a tower that takes drawings must have slots, and a building that takes
    // none must have none.
    for (const BuildingProps& props : BuildingCatalogue::rows())
        EXPECT_EQ(shippedDrawings().getGridNumByBuildingType(props.id) > 0, props.takesDrawings()) << props.assetname;
}

TEST(DrawingRules, EffectsAreCutTowardsZeroAndASuitNeedsDifferentParts) {
    using enum DrawingAbility;
    const DrawingEffects effects{2,
                                 {{{1, 1, ABILITY_HP, 1500}, {1, 2, ABILITY_BUILD_DMG, 1500}, {0, 1, ABILITY_HP, 40}}}};
    // 15% of 333 is 49.95, which gives 49, and -49 on the negative side, where rounding down would
    // give -50. The last case multiplies to 3 * 10^12 on the way, so it needs more than 32 bits
    // although the result fits.
    EXPECT_THAT(std::tuple(effects.addTo(ABILITY_HP, 333), effects.addTo(ABILITY_BUILD_DMG, 333),
                           effects.addTo(ABILITY_HP, 2'000'000'000)),
                FieldsAre(49, -49, 300'000'000));

    // The plates add 8% and 11% at their first two levels, and their suit 10%.
    const auto healthWith = [](const std::vector<int>& items) {
        // The temporary tables live until the end of this statement, which covers the call of
        // addTo.
        return DrawingSet(shippedDrawings(), items).addTo(Ability::Health, 1000);
    };
    // 80 + 110 = 190: two plates of different levels count as one part, so the suit's 100 is not
    // added. The other two items add no health.
    EXPECT_EQ(healthWith({60401, 60402, 60501, 69999}), 190);
    // 80 from the plate and 100 from the suit, now that three different parts are there. The
    // second 606 drawing does not bring the suit's bonus again.
    EXPECT_EQ(healthWith({60401, 60501, 60601, 60602}), 180);
}

TEST(DrawingRules, ATowerTakesOneDrawingOfAGroupAndNoneAboveItsLevel) {
    const DrawingTables tables = shippedDrawings();
    const DefenceDrawingCfg& plates = *tables.getDefenceDrawingCfgById(60403); // of level 3
    const auto verdict = [&](std::vector<int> fitted, BuildingType tower, int level) {
        return DrawingSet(tables, fitted).canEquip(plates, tower, level);
    };
    // A tower of the same level as the drawing is enough. The cases below change one thing each,
    // so every refusal has a single cause.
    EXPECT_EQ(verdict({}, BuildingType::Mortar, 3), DrawingResult::Done);
    EXPECT_EQ(verdict({}, BuildingType::Mortar, 2), DrawingResult::AboveTower);
    EXPECT_EQ(verdict({60401}, BuildingType::Mortar, 3), DrawingResult::SameGroup);
    EXPECT_EQ(verdict({}, BuildingType::Wall, 3), DrawingResult::WrongTower);
}

TEST(DrawingRules, TheChanceOfRaisingFollowsTheWeights) {
    // The result stays within 1 and 99 as long as the material weighs something: 1 against 990
    // still gives 1, and 5000 against 1000 stops at 99. An own weight of zero must not be divided
    // by; it gives 99, or 0 if the material weighs nothing either.
    for (const auto& [own, material, extra, percent] :
         {std::array{2000, 1000, 500, 45}, {1000, 5000, 500, 99}, {990, 1, 0, 1}, {0, 0, 0, 0}, {0, 5, 0, 99}})
        EXPECT_EQ(drawings::computeLevelUpRate({.weight = own, .extraPercent = extra}, {.weight = material}), percent)
            << own;
}
