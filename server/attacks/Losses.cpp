/*
 * Checks what a client reports of a fight against the server's own records and books it there.
 * Units and buildings are looked up by id, so their types and levels come from the server, while
 * times and health come from the report. Each loss changes the player concerned and is also noted
 * in the battle that the attacker's running attack holds. That attack must exist before bookLosses
 * is called, since reaching for it would otherwise create an empty one.
 */
#include "server/attacks/Losses.h"

#include "battle.pb.h"
#include "buildings/rules/BuildingRules.h"
#include "platform/foundation/Numbers.h"
#include "server/army/Army.h"
#include "server/army/Remains.h"
#include "server/attacks/Battles.h"
#include "server/base/Buildings.h"
#include "server/base/Defences.h"

namespace server {
namespace {

constexpr int deploymentReport = 1;

// ---- Units. Reinforcements are in nobody's army, and so in no record. ----

void noteDeployment(Player& attacker, Party& side, const wire::RceBattleModif& report) {
    for (const wire::Army& told : report.selfprc().outarmy()) {
        // In a deployment the field deadtime carries the second of the landing.
        if (const Soldier* unit = findUnit(attacker, told.id()))
            note(side, {.event = sentFrom(report.armydirect()), .second = told.deadtime(), .type = unit->type()});
    }
}

// Serves both sides: the owner changes, but the battlefield is the defender's base each time, so
// the remains of raiders lie there too.
void bookUnits(Player& owner, Party& side, Base& battlefield,
               const google::protobuf::RepeatedPtrField<wire::Army>& units) {
    for (const wire::Army& told : units) {
        // The loss is noted and the remains are left before updateUnit, while the unit's record is
        // still as it was before this report.
        if (const Soldier* unit = findUnit(owner, told.id()); unit && hasFallen(told)) {
            note(side, {.event = BattleEvent::UnitsLost, .second = told.deadtime(), .type = unit->type()});
            leaveRemains(battlefield, *unit, told);
        }
        updateUnit(owner, told);
    }
}

// ---- Loot ----

/// A factory or pump spills its own store, and the rest of that is lost.
Goods plunderHarvester(Building& harvester) {
    // Must be read before the store is emptied in the next line.
    const std::int64_t loot = BuildingRules::harvesterLoot(harvester.stored());
    harvester.set_stored(0);
    return typeOf(harvester) == BuildingType::MetalFactory ? Goods{.metal = loot} : Goods{.oil = loot};
}

Goods plunderStock(Player& defender, BuildingType fallen, int attackRatio) {
    const auto shareOf = [&](std::int64_t stock, BuildingType storage) -> std::int64_t {
        // A metal storage gives up metal and an oil storage oil, while the command centre gives up
        // both. Any other building, such as a turret, yields nothing.
        if (fallen != storage && fallen != BuildingType::CommandCentre)
            return 0;
        const double share = BuildingRules::storageLootShare(fallen, attackRatio);
        // The cap holds for metal and oil separately, and for each fallen building anew.
        return std::min(platform::wholePart(double(stock) * share), BuildingRules::mostLoot);
    };
    // Both shares are worked out before anything is seized.
    const Goods loot{.metal = shareOf(defender.metal(), BuildingType::MetalStorage),
                     .oil = shareOf(defender.oil(), BuildingType::OilStorage)};
    seize(defender, loot);
    return loot;
}

void addTo(Party& side, const Goods& loot) {
    side.set_metal(side.metal() + loot.metal);
    side.set_oil(side.oil() + loot.oil);
}

/// Loot from a player may overflow the storages, a computer's may not.
void carryOff(Server& server, Player& attacker, const Goods& loot) {
    Attack& attack = *attacker.mutable_war()->mutable_running();
    // The defender's side of the record gets the untaxed loot and the attacker's the taxed gain,
    // so each reads their own sum in the fight report.
    const Goods gain{.metal = BuildingRules::lootAfterTax(loot.metal, attack.tax()),
                     .oil = BuildingRules::lootAfterTax(loot.oil, attack.tax())};
    addTo(*attack.mutable_battle()->mutable_defender(), loot);
    addTo(*attack.mutable_battle()->mutable_attacker(), gain);
    grant(server, attacker, attack.is_on_computer() ? whatFits(attacker, gain) : gain, Tell::InAnswer);
}

// ---- Buildings ----

void bookFall(Server& server, Player& attacker, Player& defender, Building& ruin, int second) {
    Attack& attack = *attacker.mutable_war()->mutable_running();
    const BuildingKind kind = propsOf(ruin).type;
    // Walls and traps leave no line in the record and bring no loot.
    if (kind == BuildingKind::Wall || kind == BuildingKind::Trap)
        return;
    note(*attack.mutable_battle()->mutable_defender(),
         {.event = BattleEvent::BuildingLost, .second = second, .type = ruin.type(), .level = ruin.level()});
    if (typeOf(ruin) == BuildingType::CommandCentre)
        attack.set_is_centre_down(true);
    carryOff(server, attacker,
             kind == BuildingKind::Resource ? plunderHarvester(ruin)
                                            : plunderStock(defender, typeOf(ruin), attack.attack_ratio()));
}

void bookDefences(Player& defender, Party& side, const wire::BattleAlter& changes) {
    for (const wire::BuildingData& told : changes.build()) {
        const Building* building = findBuilding(defender, told.id());
        // Remembered before the update, so the loss is noted once, when the defence goes from
        // armed to spent, and not again by later reports.
        const bool wasArmed = building && !building->is_spent();
        updateDefence(defender, told);
        if (wasArmed && building->is_spent())
            note(side, {BattleEvent::BuildingLost, told.destroytime(), building->type(), building->level()});
    }
}

/// No report mends a building, so none falls twice.
void bookBuildings(Server& server, Player& attacker, Player& defender, const wire::BattleAlter& side) {
    std::vector<wire::BuildingData> inOrderOfFall(side.build().begin(), side.build().end());
    // Loot is a share of the stock at that moment, so the order of falls decides the sums.
    // Buildings of the same second keep the order of the message.
    std::ranges::stable_sort(inOrderOfFall, {}, &wire::BuildingData::destroytime);
    for (const wire::BuildingData& told : inOrderOfFall) {
        Building* building = findBuilding(defender, told.id());
        // Health can only go down here. With 300 left, a report of 300 or 350 is skipped and one
        // of 120 is booked; a ruin at 0 is skipped whatever is told, since a negative number
        // counts as 0.
        if (!building || !told.has_hp() || std::max(told.hp(), 0) >= healthOf(defender, *building))
            continue;
        setHealth(defender, *building, told.hp());
        // A building that has been hit is no longer under repair.
        building->clear_is_repairing();
        if (isInRuins(*building))
            bookFall(server, attacker, defender, *building, told.destroytime());
    }
}

} // namespace

void bookLosses(Server& server, Player& attacker, Player& defender, const wire::RceBattleModif& report) {
    Attack& attack = *attacker.mutable_war()->mutable_running();
    Battle& battle = *attack.mutable_battle();
    if (report.type() == deploymentReport)
        noteDeployment(attacker, *battle.mutable_attacker(), report);
    bookUnits(attacker, *battle.mutable_attacker(), *defender.mutable_base(), report.selfprc().outarmy());
    bookDefences(defender, *battle.mutable_defender(), report.enemyprc());
    bookUnits(defender, *battle.mutable_defender(), *defender.mutable_base(), report.enemyprc().army());
    bookBuildings(server, attacker, defender, report.enemyprc());
    // Replaces the earlier figure instead of adding to it, and keeps it a percentage whatever the
    // client sends.
    attack.set_damage(std::clamp(report.damage(), 0, 100));
}

} // namespace server
