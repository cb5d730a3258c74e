/*
 * Answers what a unit type can do at a level, from the catalogue's bare values plus bonuses.
 * GetProperty is the centre: it picks the level, adds the bonuses for the side and rounds, and the
 * damage figures, the maxima and a record's own GetProperty all go through it. setupUnitInfo fills
 * names and feeds into the same records. processAllUnitsData instead makes the units in _units
 * read their stats again.
 */
#include "battle/units/UnitsStats.h"

#include "battle/Reports.h"
#include "battle/army/Academy.h"
#include "battle/rules/Damage.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "core/global/Armies.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/BonusSources.h"
#include "features/weapons/TechSystem.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>

namespace {

/// By type id.
std::vector<Obj_unitData>& unitRecords() {
    // Built on the first call and not resized afterwards, so the pointers that dataOf and listed
    // hand out stay good. dataOf uses the type id as index, so the catalogue must list its kinds
    // by id from 0 without gaps.
    static std::vector<Obj_unitData> records = [] {
        std::vector<Obj_unitData> all;
        for (const UnitKind& kind : UnitCatalogue::all())
            all.push_back({kind, std::string(kind.fileName), {}, {}});
        return all;
    }();
    return records;
}

/// In an attack the player's own levels hold for both sides.
int researchedLevel(int type) {
    if (!isAttack(GLOBAL::_mode))
        return Academy::levelOf(type);
    const auto entry = GLOBAL::_attackerCreatureUpgrades.find(type);
    // A type without an entry counts as level 0.
    return entry == GLOBAL::_attackerCreatureUpgrades.end() ? 0 : entry->second;
}

Ability abilityBehind(UnitStat stat) {
    switch (stat) {
    case UnitStat::MaxHealth:
        return Ability::Health;
    case UnitStat::AttackRange:
        return Ability::Range;
    case UnitStat::Damage:
        return Ability::Damage;
    case UnitStat::MaxSpeed:
        return Ability::Speed;
    case UnitStat::TurningAngle:
        return Ability::Turning;
    default:
        return Ability::None;
    }
}

double withAllBonuses(double value, const UnitKind& kind, UnitStat stat, Side side) {
    // Costs take an amount on top from TechSystem, whatever the side. A stat without an ability,
    // such as ClipSize, passes through unchanged.
    if (stat == UnitStat::ProductionCostR1)
        return value + TechSystem::getInstance().getProduceUnitExtraMedal(kind.id);
    if (stat == UnitStat::ProductionCostR2)
        return value + TechSystem::getInstance().getProduceUnitExtraOil(kind.id);
    const Ability ability = abilityBehind(stat);
    return ability == Ability::None ? value
                                    : withBonuses(value, {ability, kind.group, kind.id, side}, bonusesOfUnits());
}

BonusSources onlyOne(Units::BonusSource source) {
    const BonusSources& all = bonusesOfUnits();
    // The fields that a case does not name keep their defaults, which leaves withBonuses a single
    // source to count.
    switch (source) {
    case Units::BonusSource::WeaponCenter:
        return {.weapons = all.weapons};
    case Units::BonusSource::MilitaryRank:
        return {.rankSkills = all.rankSkills};
    case Units::BonusSource::MarshalSkills:
        return {.marshalSkill = all.marshalSkill};
    case Units::BonusSource::Gems:
        return {.gems = all.gems};
    default:
        return {};
    }
}

/// The figure that windows show for a type whose shots do so much damage.
int shownDamage(int type, int level, double perShot) {
    if (!Units::UseDPS(type))
        return platform::wholePartInt(perShot);
    // Clip size, fire rate and reload time have no ability behind them, so bonuses leave them
    // alone and perShot carries the whole effect.
    const auto stat = [&](UnitStat which) { return Units::GetProperty(type, which, {.level = level}); };
    return damage::perSecond(perShot, {stat(UnitStat::ClipSize), stat(UnitStat::FireRate), stat(UnitStat::ReloadTime)});
}

} // namespace

void Units::setupUnitInfo() {
    for (Obj_unitData& record : unitRecords()) {
        if (record.availability == Availability::Support)
            continue;
        const std::string id = std::to_string(record.id);
        record.name = Locales::getUnitsInfo("unit" + id + "_name");
        record.description = Locales::getUnitsInfo("unit" + id + "_description");
        // Feeds are looked up for the first and the top level only; type 7 at level 1 would ask
        // for 7_1_popup_title and 7_1_popup_body.
        for (const int level : {1, UnitLevels::topLevel}) {
            // Nobody has to unlock the Rifleman.
            if (level == 1 && record.id == UNIT_FOOT_RIFLE)
                continue;
            const std::string feed = id + "_" + std::to_string(level) + "_popup_";
            record.stream[level] = {Locales::getUnitFeed(feed + "title"), Locales::getUnitFeed(feed + "body")};
        }
    }
}

const Obj_unitData* Units::dataOf(int type) {
    return UnitCatalogue::find(type) ? &unitRecords()[type] : nullptr;
}

std::vector<const Obj_unitData*> Units::listed(Group group) {
    std::vector<const Obj_unitData*> types;
    for (const Obj_unitData& record : unitRecords())
        if (record.group == group &&
            (record.availability == Availability::Trained || record.availability == Availability::Special))
            types.push_back(&record);
    // Types of equal order stay in catalogue order.
    std::ranges::stable_sort(types, {}, &Obj_unitData::order);
    return types;
}

std::string Units::PluralName(int type) {
    if (type == UNIT_FOOT_RIFLE)
        return "Riflemen";
    const std::string name = dataOf(type) ? dataOf(type)->name : "";
    if (name.ends_with('s'))
        return name;
    return name.ends_with('y') ? name.substr(0, name.size() - 1) + "ies" : name + "s";
}

double Units::GetProperty(int type, UnitStat stat, StatQuery query) {
    // What a type does not have, no bonus gives it.
    if (GetPropertyCount(type, stat) == 0)
        return 0;
    // Not null: an unknown type has a count of 0 and has left above.
    const UnitKind& kind = *dataOf(type);
    const double value = kind[stat].at(query.level == 0 ? researchedLevel(type) : query.level);
    return toThousandths(query.bonuses ? withAllBonuses(value, kind, stat, query.side) : value);
}

double Obj_unitData::GetProperty(UnitStat stat, int level, Side side) const {
    // An attacker of the player's own base whose level is left at 0 gets level 1 here; otherwise
    // the 0 would go on to Units::GetProperty and become the player's researched level.
    const bool attacksTheOwnBase = side == Side::Attacker && isHome();
    return Units::GetProperty(id, stat, {.level = level == 0 && attacksTheOwnBase ? 1 : level, .side = side});
}

int Units::GetPropertyCount(int type, UnitStat stat) {
    const UnitKind* kind = dataOf(type);
    return kind ? (*kind)[stat].count() : 0;
}

Units::MaxValues Units::GetMaxValues(Group group) {
    MaxValues best;
    for (const UnitKind& kind : UnitCatalogue::all()) {
        if (kind.group != group)
            continue;
        const auto atTop = [&](UnitStat stat) { return GetProperty(kind.id, stat, {.level = UnitLevels::topLevel}); };
        best.maxSpeed = std::max(best.maxSpeed, atTop(UnitStat::MaxSpeed));
        best.maxHealth = std::max(best.maxHealth, atTop(UnitStat::MaxHealth));
        best.maxRange = std::max(best.maxRange, atTop(UnitStat::AttackRange));
        // Damage per second and damage per shot are different measures, so each has its own
        // maximum. A suicide type that shows no damage per second is left out of both.
        if (UseDPS(kind.id))
            best.maxDPS = std::max<double>(best.maxDPS, CalcDPS(kind.id, UnitLevels::topLevel));
        else if (!kind.suicide)
            best.maxDamage = std::max(best.maxDamage, atTop(UnitStat::Damage));
    }
    return best;
}

bool Units::UseDPS(int type) {
    return dataOf(type) && damage::countsPerSecond(*dataOf(type));
}

int Units::CalcDPS(int type, int level) {
    return shownDamage(type, level, GetProperty(type, UnitStat::Damage, {.level = level}));
}

int Units::CalcDPSByBuf(int type, BonusSource source, int level) {
    const double bare = GetProperty(type, UnitStat::Damage, {.level = level, .bonuses = false});
    const int base = shownDamage(type, level, bare);
    const UnitKind* kind = dataOf(type);
    if (source == BonusSource::None || !kind)
        return base;
    const BonusQuery query{Ability::Damage, kind->group, kind->id, Side::Defender};
    // Both figures are whole before the subtraction: for a type shown per shot, a bare 20 that one
    // source raises to 23.6 counts as 23 - 20 = 3.
    return shownDamage(type, level, withBonuses(bare, query, onlyOne(source))) - base;
}

void Units::processAllUnitsData() {
    for (const auto& unit : _units) {
        // Taken before updateWeaponAbility, which may change the health; the comparison then tells
        // whether a report is due.
        const int healthBefore = unit->_health;
        unit->updateWeaponAbility();
        // The server measures each report by the bonuses that it knows, and it knew of this one before.
        if (unit->_health != healthBefore)
            GLOBAL::addArmyModify(*unit);
    }
}
