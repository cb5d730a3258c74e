/*
 * Rebuilds a player's research and troops in the Player record, from the level and buildings found
 * there. Research is granted afresh, soldiers without a bunker go, and only then is the housing
 * filled, so that the newcomers get the room of those who left.
 */
#include "stress/Recruits.h"

#include "battle/rules/UnitCatalogue.h"
#include "server/army/Army.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"

#include <algorithm>
#include <map>

using namespace server;
using enum UnitTypes::Type;

namespace {

/// Who can be trained at these levels, and fights best for his housing.
const std::map<int, std::vector<int>> armsFromLevel{
    {1, {UNIT_FOOT_RPG, UNIT_FOOT_RIFLE}},          {8, {UNIT_FOOT_FLAME, UNIT_FOOT_RPG}},
    {16, {UNIT_VEHICLE_TANK1, UNIT_FOOT_FLAME}},    {20, {UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK1}},
    {28, {UNIT_VEHICLE_TANK2, UNIT_VEHICLE_TANK3}}, {36, {UNIT_VEHICLE_MEGATANK, UNIT_VEHICLE_TANK2}}};

/// As far as the academy and the tech centre allow.
void research(Player& player) {
    constexpr int levelsForEachResearch = 6;
    player.clear_research();
    for (const UnitKind& kind : UnitCatalogue::all()) {
        int lab = 0;
        for (const Building& building : player.base().buildings())
            if (typeOf(building) == researchBuildingFor(kind))
                lab = std::max(lab, building.level());
        int reached = 0;
        // The player's level allows one step and another for every six levels: at level 20, 1 + 20
        // / 6 = 4. The kind's top level or the lab may end it sooner.
        while (kind.availability == Availability::Trained &&
               reached < std::min(kind.topLevel(), 1 + player.level() / levelsForEachResearch) &&
               kind[UnitStat::UpgradeAcademyLevel].at(reached + 1) <= lab)
            ++reached;
        if (reached > 0)
            researchOf(player, kind.id).set_level(reached);
    }
}

/// These types in turn, until there is room for none.
void house(Player& player, const std::vector<int>& arms) {
    // Each pass enlists at most one of each type, which keeps the army mixed. The first pass that
    // enlists nobody is the last.
    for (bool isGoingOn = true; isGoingOn;) {
        isGoingOn = false;
        for (const int type : arms) {
            const UnitKind& kind = *UnitCatalogue::find(type);
            if (freeHousing(player, kind) < kind.storage)
                continue;
            enlistAround(player, type, {});
            isGoingOn = true;
        }
    }
}

} // namespace

void trainArmy(Player& player) {
    research(player);
    auto& units = *player.mutable_army()->mutable_units();
    units.erase(std::remove_if(units.begin(), units.end(), [](const Soldier& unit) { return !unit.has_bunker(); }),
                units.end());
    // For level 18 upper_bound finds 20, and the entry before it is 16. The level must be at least
    // 1, or there is no entry before.
    house(player, std::prev(armsFromLevel.upper_bound(player.level()))->second);
}
