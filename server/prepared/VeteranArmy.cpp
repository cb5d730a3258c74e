// The veteran's army: one of every type that can be trained and a few more, drawn up in ranks.

#include "base/rules/Area.h"
#include "server/army/Army.h"
#include "server/army/Queues.h"
#include "server/base/Buildings.h"
#include "server/prepared/Veteran.h"

namespace server {
namespace {

using enum UnitTypes::Type;

struct Rank {
    double depth; ///< 0 at the back of the parade ground, 1 at its front
    double gap;   ///< in grid pixels
    std::vector<int> types;
};

const Rank paradeRanks[] = {
    {0.40, 28, {UNIT_FOOT_SAW, UNIT_FOOT_SAW, UNIT_FOOT_RIFLE, UNIT_FOOT_RIFLE, UNIT_FOOT_RIFLE, UNIT_FOOT_RIFLE,
            UNIT_FOOT_RIFLE, UNIT_FOOT_RIFLE, UNIT_FOOT_SAW}},
    {0.52, 28, {UNIT_FOOT_RPG, UNIT_FOOT_RPG, UNIT_FOOT_FLAME, UNIT_FOOT_SNIPER, UNIT_FOOT_KESSARA, UNIT_FOOT_BOMBER,
            UNIT_FOOT_MEDIC, UNIT_FOOT_TECH, UNIT_FOOT_MECH}},
    {0.72, 54, {UNIT_VEHICLE_TANKDRONE, UNIT_VEHICLE_BUGGY, UNIT_VEHICLE_HUMVEE, UNIT_VEHICLE_MAV, UNIT_VEHICLE_TANK1}},
    {1, 74, {UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK3, UNIT_VEHICLE_GOLDMEGATANK, UNIT_VEHICLE_MEGATANK,
            UNIT_VEHICLE_MAMMOTH}},
    // Aircraft are not seen at home.
    {0, 0, {UNIT_AIR_WINGDRONE, UNIT_AIR_WINGDRONE, UNIT_AIR_CHOPPERDRONE, UNIT_AIR_CHOPPER1, UNIT_AIR_PLANE1,
         UNIT_AIR_PLANE2, UNIT_AIR_ZEPPOR}},
};

void drawUp(Player& player, const Rank& rank) {
    constexpr int eyesFront = 150;
    const platform::Rect& ground = veteranParadeGround;
    platform::Point place{ground.center().x - rank.gap * double(rank.types.size() - 1) / 2, ground.y + rank.depth * ground.height};
    for (const int type : rank.types) {
        enlist(player, type, toIso(place)).set_angle(eyesFront);
        place.x += rank.gap;
    }
}

} // namespace

void giveVeteranArmy(Player& player) {
    player.mutable_army()->clear_units();
    for (const Rank& rank : paradeRanks)
        drawUp(player, rank);

    Building& factory = *findBuilding(player, findBuilding(player, BuildingType::WarFactory)->id());
    for (const int type : {UNIT_VEHICLE_TANK1, UNIT_VEHICLE_HUMVEE, UNIT_VEHICLE_HUMVEE, UNIT_VEHICLE_BUGGY})
        addToQueue(player, factory, type, priceOf(player, *UnitCatalogue::find(type)));
}

} // namespace server
