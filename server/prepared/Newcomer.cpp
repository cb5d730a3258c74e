#include "server/prepared/Newcomer.h"

#include "battle/rules/UnitTypes.h"
#include "server/base/Buildings.h"
#include "server/base/Research.h"

using namespace platform;

namespace server {
namespace {

/// The tutorial points at these places and goes by these ids, so they are given one by one and not as a plan.
void giveStarterBase(Player& player) {
    using enum BuildingType;
    constexpr int waitingToBeCollected = 1500;
    constexpr Point walls[] = {
        {340, -140},  {340, -120},  {-140, -120}, {-140, -140}, {-140, -160}, {-140, -180}, {-140, -200},
        {-140, -220}, {-120, -220}, {-100, -220}, {-80, -220},  {-60, -220},  {35, 175},    {340, -100},
        {-95, 175},   {-75, 175},   {-5, 175},    {-15, 195},   {15, 175},    {-65, 195},
    };

    addBuilding(player, CommandCentre, {-95, 15}, 1);
    addBuilding(player, MetalFactory, {165, -105}, 1).set_stored(waitingToBeCollected);
    addBuilding(player, OilPump, {45, -105}, 1).set_stored(waitingToBeCollected);
    addBuilding(player, PowerPlant, {-110, -190}, 1);
    Building& barracks = addBuilding(player, Barracks, {75, 15}, 1);
    barracks.set_rally_x(187);
    barracks.set_rally_y(193);
    addBuilding(player, WarRoom, {135, -245}, 1);
    for (const Point place : walls)
        addBuilding(player, Wall, place, 1);
    score(player);
}

void giveFirstSteps(Player& player) {
    player.set_tutorial_stage(tutorialCompleted);
    player.mutable_base()->set_protected_until(player.created() + newcomersPeace);
    researchOf(player, UnitTypes::UNIT_FOOT_RIFLE).set_level(1);
    researchOf(player, UnitTypes::UNIT_FOOT_SAW).set_level(1);
}

/// One row for each feature that gives a newcomer something.
constexpr void (*newcomerShares[])(Player&) = {
    giveStarterBase,
    giveFirstSteps,
};

} // namespace

void makeNewcomer(Player& player) {
    for (const auto giveShare : newcomerShares)
        giveShare(player);
}

} // namespace server
