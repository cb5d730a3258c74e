#pragma once

#include "battle/rules/UnitTypes.h"
#include "battle/units/Combatant.h"

#include <vector>

/// The units of one side around a point. Aircraft are found half as far again.
/// A medic or a mechanic who asks gets the wounded whom he can treat, of the other side than the one he names.
struct AreaQuery {
    platform::Point at;
    double range = 0;
    Side side = Side::Attacker; ///< of those that are wanted
    bool canTargetAir = true;
    bool canTargetLand = true;
    int exceptId = 0;
    int type = -1; ///< of the unit that asks, if one does
};

/// Who is near, and whom to attack.
namespace Units {

struct Found {
    Unit* u; ///< good until the next step
    double distance;
};
/// In no particular order, but always the same.
std::vector<Found> FindTargets(const AreaQuery& query);

/// What the player's attackers go for first.
enum AIType { AI_TYPE_DEFAULT, AI_TYPE_NEAR_FIRST, AI_TYPE_BLD_FIRST, AI_TYPE_ARMY_FIRST };
/// The best thing within `range` for the unit to attack or heal, or nobody.
Combatant FindNearestTarget(const Unit& unit, double range);
/// The lowest is attacked first.
double CacuAttackPriority(const Unit& unit, const Combatant& target, double distance);
void LoadAIType();
/// To the next of the three, and stores it.
void ChangeAIType();

inline bool _disableAI = false; ///< the player's attackers move only when told to
inline AIType s_curAIType = AI_TYPE_NEAR_FIRST;
inline AIType CurAIType() {
    return s_curAIType;
}
/// A number beyond the three chooses the nearest of them. It is not stored.
void CurAIType(int type);

} // namespace Units
