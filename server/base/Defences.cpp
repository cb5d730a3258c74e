/*
 * Reads a tower's light power and carries the outcome of a fight over to mines and bunkers. A
 * report goes to updateDefence, which touches a building only if both id and type match the
 * record. When a bunker has fallen, each soldier manning it has his health changed and is then put
 * out in front of it.
 */
#include "server/base/Defences.h"

#include "base/defences/rules/Garrison.h"
#include "base/rules/Area.h"
#include "server/Tables.h"
#include "server/base/Buildings.h"
#include "server/base/Ground.h"

namespace server {
namespace {

void throwOutGarrison(Player& owner, const Building& bunker) {
    for (Soldier& soldier : *owner.mutable_army()->mutable_units()) {
        if (!isManning(soldier, bunker.id()))
            continue;
        setHealth(owner, soldier, garrison::healthAfterFall(healthOf(owner, soldier)));
        leaveBunker(soldier, bunker);
    }
}

} // namespace

LightPowerData lightPowerDataOf(const Building& tower) {
    // A tower still under construction has level 0, and takes the row of level 1.
    return LightPowerData::getItemByLv(table<LightPowerData>(), std::max(tower.level(), 1));
}

int lightPowerOf(const Building& tower) {
    // No light power on record means a full one.
    return tower.has_light_power() ? tower.light_power() : lightPowerDataOf(tower).uplimit;
}

bool isManning(const Soldier& soldier, int bunkerId) {
    return soldier.has_bunker() && soldier.bunker() == bunkerId;
}

void leaveBunker(Soldier& soldier, const Building& bunker) {
    constexpr int placesAlongFront = 9;
    const platform::Rect& ground = propsOf(bunker).ground.footprint;
    // Soldier 13 gets place 13 % 9 = 4, so 4/9 of the width along the front; ids that differ by 9
    // share a place.
    const platform::Point place =
        toIso(placeOf(bunker) +
              platform::Point{ground.width * (soldier.id() % placesAlongFront) / placesAlongFront, ground.height});
    soldier.clear_bunker();
    soldier.set_x(static_cast<int>(place.x));
    soldier.set_y(static_cast<int>(place.y));
}

void updateDefence(Player& owner, const wire::BuildingData& report) {
    Building* building = findBuilding(owner, report.id());
    if (!building || report.t() != building->type())
        return;
    // One that is reported while it is being armed has not gone off: the news that it is armed is still under way.
    if (typeOf(*building) == BuildingType::Mine && report.f() && report.cr() == 0)
        building->set_is_spent(true);
    // A report without hp must not pass for one with 0.
    if (typeOf(*building) == BuildingType::Bunker && report.has_hp() && report.hp() <= 0)
        throwOutGarrison(owner, *building);
}

} // namespace server
