#pragma once

#include "battle/rules/UnitCatalogue.h"
#include "battle/rules/UnitTypes.h"

#include <string>
#include <vector>

struct Obj_unitData;

struct StatQuery {
    int level = 0; ///< 0 is the researched one
    Side side = Side::Defender;
    bool bonuses = true;
};

/// The unit types, and their stats with all bonuses.
namespace Units {

/// Takes names, descriptions and feeds from the language pack.
void setupUnitInfo();
/// Null for a number that no unit can have.
const Obj_unitData* dataOf(int type);
/// The group's types that research and production list, in their order.
std::vector<const Obj_unitData*> listed(Group group);
std::string PluralName(int type);

/// 0 for an unknown type.
double GetProperty(int type, UnitStat stat, StatQuery query = {});
int GetPropertyCount(int type, UnitStat stat);

/// The best that any type of a group reaches: where the bars of the windows end.
struct MaxValues {
    double maxSpeed = 0, maxHealth = 0, maxRange = 0, maxDamage = 0, maxDPS = 0;
};
MaxValues GetMaxValues(Group group);
bool UseDPS(int type);
/// Damage per second, or of one shot where `UseDPS` says no.
int CalcDPS(int type, int level = 0);
enum class BonusSource { None, WeaponCenter, MilitaryRank, MarshalSkills, Gems };
/// That figure without bonuses, or what one source alone adds to it.
int CalcDPSByBuf(int type, BonusSource source, int level = 0);
/// Every unit reads its stats again, and whoever's health is news for the server is queued for the next report.
void processAllUnitsData();

} // namespace Units
