/*
 * Turns a difficulty into a complete `Player`: the number picks a row of a constant table, which
 * gives the name, the drawing of the base, the level of its centre and the guards. The buildings
 * are laid out first, then the score is taken, and the guards come last. Each guard is written
 * down once and enlisted twice, at its place and at the opposite one.
 */
#include "server/ranks/TrialBases.h"

#include "base/rules/Area.h"
#include "features/ranks/rules/Gems.h"
#include "server/army/Army.h"
#include "server/base/Buildings.h"
#include "server/prepared/BasePlan.h"

namespace server {
namespace {

/// Guards stand in pairs, on opposite sides of the command centre.
struct GuardPair {
    int type;
    // The centre is {0, 0}, and the other guard gets both signs turned: {165, 82} also puts one at
    // {-165, -82}. The signs are turned before `toIso`, so the two are opposite on the grid.
    platform::Point place; ///< of one of them, on the grid
};

/// The table "NPCAmendment" makes all of it stronger than it looks.
const struct TrialPlan {
    // Null in a row that the table leaves out, so there must be as many rows as
    // `trialDifficulties` says.
    const char* name;
    int centreLevel;
    int lag; ///< as in a `BasePlan`
    std::string_view drawing;
    std::vector<GuardPair> guards;
} trialPlans[trialDifficulties] = {
    {"Quarry Outpost",
     2,
     2,
     R"(
        ########....########
        #gggg..........rrrr#
        #gggg..........rrrr#
        #gggg..........rrrr#
        #gggg..........rrrr#
        #..................#
        #.....CCCCCCCC.....#
        #.....CCCCCCCC.....#
        ......CCCCCCCC......
        ......CCCCCCCC......
        ......CCCCCCCC......
        ......CCCCCCCC......
        #.....CCCCCCCC.....#
        #.....CCCCCCCC.....#
        #..................#
        #rrrr..........gggg#
        #rrrr..........gggg#
        #rrrr..........gggg#
        #rrrr..........gggg#
        ########....########
    )",
     {{UnitTypes::UNIT_VEHICLE_Skull, {0, 140}}}},
    {"Cutters' Keep",
     4,
     0,
     R"(
        ##########....##########
        #gggg..............gggg#
        #gggg.....rrrr.....gggg#
        #gggg.....rrrr.....gggg#
        #gggg.....rrrr.....gggg#
        #.........rrrr.........#
        #......................#
        #......##########......#
        #......#CCCCCCCC#......#
        #......#CCCCCCCC#......#
        ..GGGG.#CCCCCCCC#.GGGG..
        ..GGGG.#CCCCCCCC#.GGGG..
        ..GGGG.#CCCCCCCC#.GGGG..
        ..GGGG.#CCCCCCCC#.GGGG..
        #......#CCCCCCCC#......#
        #......#CCCCCCCC#......#
        #......##########......#
        #......................#
        #.........rrrr.........#
        #gggg.....rrrr.....gggg#
        #gggg.....rrrr.....gggg#
        #gggg.....rrrr.....gggg#
        #gggg..............gggg#
        ##########....##########
    )",
     {{UnitTypes::UNIT_VEHICLE_Skull, {0, 245}}, {UnitTypes::UNIT_VEHICLE_MAMMOTH, {240, 0}}}},
    {"Crown Vault",
     5,
     2,
     R"(
        ################################
        #GGGG.........gggg.........GGGG#
        #GGGG..rrrr...gggg...rrrr..GGGG#
        #GGGG..rrrr...gggg...rrrr..GGGG#
        #GGGG..rrrr...gggg...rrrr..GGGG#
        #......rrrr..........rrrr......#
        #..............................#
        #..........##########..........#
        #..........#CCCCCCCC#..........#
        #..........#CCCCCCCC#..........#
        #.....pppp.#CCCCCCCC#.pppp.....#
        #.....pppp.#CCCCCCCC#.pppp.....#
        #.....pppp.#CCCCCCCC#.pppp.....#
        #.....pppp.#CCCCCCCC#.pppp.....#
        #..........#CCCCCCCC#..........#
        #..........#CCCCCCCC#..........#
        #..........##########..........#
        #..............................#
        #......rrrr..........rrrr......#
        #GGGG..rrrr...gggg...rrrr..GGGG#
        #GGGG..rrrr...gggg...rrrr..GGGG#
        #GGGG..rrrr...gggg...rrrr..GGGG#
        #GGGG.........gggg.........GGGG#
        ################################
    )",
     {{UnitTypes::UNIT_VEHICLE_Skull, {255, 0}},
      {UnitTypes::UNIT_VEHICLE_MAMMOTH, {165, 82}},
      {UnitTypes::UNIT_VEHICLE_GOLDMEGATANK, {165, -82}}}},
};

} // namespace

// `difficulty` must be at least 0 and below `trialDifficulties`, since it is the index into the
// table.
Player makeTrialBase(int difficulty) {
    const TrialPlan& plan = trialPlans[difficulty];
    Player owner;
    owner.set_name(plan.name);
    owner.set_metal(0);
    owner.set_oil(0);
    // The level given for walls rises with the difficulty: 0, 1 and 2 give 1, 2 and 3.
    layOut(owner, {.drawing = plan.drawing,
                   .centreLevel = plan.centreLevel,
                   .lag = plan.lag,
                   .levels = {{BuildingType::Wall, {difficulty + 1}}}});
    // The buildings are there by now and the guards are not, so the guards cannot count in what is
    // worked out here.
    score(owner);
    // The three entries of the last plan make six guards; {165, 82} and {165, -82} with their
    // opposites take the four corners of a rectangle.
    for (const auto& [type, place] : plan.guards) {
        enlist(owner, type, toIso(place));
        enlist(owner, type, toIso({-place.x, -place.y}));
    }
    return owner;
}

} // namespace server
