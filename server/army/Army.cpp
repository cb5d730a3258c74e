/*
 * Keeps the list of soldiers in the player's record and works out what a unit costs and how much
 * housing is left for it. New soldiers pass through enlist, which draws the id from the counter
 * units_made; enlistAround uses the same counter to spread arrivals over the ground. A soldier
 * without wounds counts as whole, which is why healing merely clears them. Only grantTroops tells
 * the client of a change.
 */
#include "server/army/Army.h"

#include "base/rules/Yard.h"
#include "battle/rules/Training.h"
#include "server/answers/Operations.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "server/base/Health.h"
#include "server/ranks/Career.h"
#include "server/store/TopUps.h"
#include "server/weapons/Arsenal.h"

namespace server {
namespace {

/// Of a whole unit. The client cuts this down to what the unit can have.
constexpr int allHealth = 100'000'000;

/// Where troops that were granted come to stand.
constexpr platform::Point arrivalPoint{-455, 385};

/// Near the middle, each id at a place of its own.
platform::Point placeAround(platform::Point middle, int id) {
    constexpr int side = 7;
    constexpr double gap = 8;
    // Steps of three through seven columns meet each column once before one repeats. They lie 8
    // apart, from -24 to 24 around the middle: id 0 stands at -24, 1 at 0, 2 at 24 and 3 at -8.
    // Every seventh id moves on to another row in the same manner, so the places repeat after 49
    // ids.
    return middle + platform::Point{(id * 3 % side - side / 2) * gap, (id / side * 3 % side - side / 2) * gap};
}

/// The ids go round, since those from 100,000 on are left to the reinforcements that the client makes.
int takeFreeId(Player& player) {
    constexpr int idCount = 100'000 - UnitTypes::FIRST_SERVER_ID;
    // The counter also moves past ids that are still in use and is stored with those steps, so the
    // next search starts behind them. The loop needs at least one free id in the range to end.
    int made = player.army().units_made(), id = 0;
    do
        id = UnitTypes::FIRST_SERVER_ID + made++ % idCount;
    while (findUnit(player, id));
    player.mutable_army()->set_units_made(made);
    return id;
}

} // namespace

Soldier* findUnit(Player& player, int id) {
    auto& units = *player.mutable_army()->mutable_units();
    const auto unit = std::find_if(units.begin(), units.end(), [&](const Soldier& one) { return one.id() == id; });
    return unit == units.end() ? nullptr : &*unit;
}

wire::Army describe(const Player& owner, const Soldier& unit) {
    wire::Army record;
    record.set_id(unit.id());
    record.set_type(unit.type());
    record.set_x(unit.x());
    record.set_y(unit.y());
    record.set_angle(unit.angle());
    record.set_health(unit.has_wounds() ? healthOf(owner, unit) : allHealth);
    record.set_stance(unit.stance());
    return record;
}

Soldier& enlist(Player& player, int type, platform::Point place) {
    const int id = takeFreeId(player);
    Soldier& unit = *player.mutable_army()->add_units();
    unit.set_id(id);
    unit.set_type(type);
    unit.set_x(int(place.x));
    unit.set_y(int(place.y));
    return unit;
}

// Reads units_made before enlist raises it, so a group that is enlisted one by one gets a new
// place each time.
Soldier& enlistAround(Player& player, int type, platform::Point middle) {
    return enlist(player, type, placeAround(middle, player.army().units_made()));
}

void grantTroops(Server& server, Player& player, int type, int count) {
    if (!UnitCatalogue::find(type) || count < 1)
        return;
    wire::RseBuildingUpdate update;
    update.set_type(CommunicateTypeList::BUILDINGUPDATE_UNITS_ADDED);
    // The first unit goes into the single field and the rest into the list: of three units, one
    // and two.
    for (int granted = 0; granted < count; ++granted) {
        // Without a place they enter where newcomers do, and walk to where the record has them.
        wire::Army& unit = granted == 0 ? *update.mutable_army() : *update.add_armylst();
        unit.set_id(enlistAround(player, type, arrivalPoint).id());
        unit.set_type(type);
    }
    pushUpdate(server, player, update);
}

// The soldiers behind the removed one move up, so a pointer got earlier from findUnit may now show
// another soldier. An unknown id changes nothing.
void removeUnit(Player& player, int id) {
    auto& units = *player.mutable_army()->mutable_units();
    units.erase(std::remove_if(units.begin(), units.end(), [&](const Soldier& one) { return one.id() == id; }),
                units.end());
}

bool hasFallen(const wire::Army& report) {
    return report.has_health() && report.health() <= 0;
}

void updateUnit(Player& player, const wire::Army& report) {
    Soldier* unit = findUnit(player, report.id());
    // Without health the whole report is passed over, its place and stance too.
    if (!unit || !report.has_health())
        return;
    if (hasFallen(report))
        return removeUnit(player, report.id());

    setHealth(player, *unit, report.health());
    unit->set_stance(report.stance());
    // A place counts only with both coordinates, and the facing is taken only along with it.
    if (report.has_x() && report.has_y()) {
        unit->set_x(report.x());
        unit->set_y(report.y());
        unit->set_angle(report.angle());
    }
}

void healArmy(Player& player) {
    for (Soldier& unit : *player.mutable_army()->mutable_units())
        unit.clear_wounds();
}

Goods priceOf(const Player& player, const UnitKind& kind) {
    const training::Cost cost = training::productionCost(kind, researchLevel(player, kind.id));
    const ProductionChange tech = productionTech(player, kind.id);
    return {.metal = cost.r1 + tech.extraMetal, .oil = cost.r2 + tech.extraOil};
}

int housing(const Player& player, const UnitKind& kind) {
    const CapacityKind housing = kind.flies() ? CapacityKind::Air : CapacityKind::Ground;
    return capacityAt(commandCentreLevel(yardOf(player)), housing) + vipPrivileges(player).getCapacityBuf(housing) +
           rankPrivileges(player).getCapacityBuf(housing);
}

int freeHousing(const Player& player, const UnitKind& kind) {
    const auto takenBy = [&](int type) {
        const UnitKind* other = UnitCatalogue::find(type);
        return other && other->flies() == kind.flies() ? other->storage : 0;
    };
    // Queued units count as if they had arrived, so that no place is promised twice: of 100
    // places, 60 taken by the army and 30 by queues leave 10. Granted troops are not held to the
    // limit, so the result can be negative. Types that the catalogue does not know take no place.
    int free = housing(player, kind);
    for (const Soldier& unit : player.army().units())
        free -= takenBy(unit.type());
    for (const Building& building : player.base().buildings())
        for (const Trainee& trainee : building.production().queue())
            free -= takenBy(trainee.type());
    return free;
}

} // namespace server
