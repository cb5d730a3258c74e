/*
 * Builds each boss's untouched base on first request and keeps it for the life of the program. A
 * generated commander's base is stripped of stores and clock, its guards become a few golden
 * tanks, and its buildings get the health that sieges subtract from.
 */
#include "server/world/Stronghold.h"

#include "battle/rules/UnitTypes.h"
#include "server/Tables.h"
#include "server/base/Buildings.h"
#include "server/prepared/Commanders.h"

namespace server {
namespace {

/// By the boss's number, from 1.
constexpr struct Garrison {
    int level;
    int goldenTanks;
} garrisons[] = {{20, 1}, {30, 3}};

} // namespace

// Map entries do not move, so the references handed out stay valid when the other boss is added.
const Stronghold& Stronghold::of(const BossKind& boss) {
    static std::map<int, Stronghold> built;
    if (!built.contains(boss.number))
        built.emplace(boss.number, Stronghold(boss));
    return built.at(boss.number);
}

Stronghold::Stronghold(const BossKind& boss) {
    // The boss's number has to be 1 or 2, the entries of the table.
    const Garrison& garrison = garrisons[boss.number - 1];
    _owner.set_id(boss.baseId);
    _owner.set_name("World boss " + std::to_string(boss.number));
    makeCommander(_owner, {.level = garrison.level, .seed = static_cast<std::uint64_t>(boss.baseId)});
    emptyStores(_owner);
    _owner.clear_clock();

    auto& guards = *_owner.mutable_army()->mutable_units();
    // Soldiers in bunkers go first, so that the count below applies to those outside.
    guards.erase(std::remove_if(guards.begin(), guards.end(), std::mem_fn(&Soldier::has_bunker)), guards.end());
    guards.DeleteSubrange(garrison.goldenTanks, guards.size() - garrison.goldenTanks);
    for (Soldier& guard : guards)
        guard.set_type(UnitTypes::UNIT_VEHICLE_GOLDMEGATANK);

    for (Building& building : *_owner.mutable_base()->mutable_buildings()) {
        // Without a health value, walls and traps stay out of the total and of a siege's damage.
        if (const BuildingKind kind = propsOf(building).type; kind == BuildingKind::Wall || kind == BuildingKind::Trap)
            continue;
        const auto* amendment =
            findAmendment(table<BossAmendment>(), propsOf(building).modifiers.bossAmendment, boss.number);
        building.set_health(fullHealth(_owner, building) * (amendment ? amendment->BloodAmendment : 1));
        _totalHealth += building.health();
    }
}

const Building& Stronghold::centre() const {
    return *findBuilding(_owner, BuildingType::CommandCentre);
}

} // namespace server
