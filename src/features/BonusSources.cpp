/*
 * Assembles the sets of functions through which a bonus chain improves a value, one set for units
 * and one for buildings. Each function takes the query and the value so far and returns the new
 * value; the small adapters turn sources that report only an addition into that form. Units have
 * an army group but no drawings, and buildings the reverse.
 */
#include "features/BonusSources.h"

#include "features/defence/DefenceDrawingInfoManager.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/ranks/JewelSystemManager.h"
#include "features/ranks/RankRecords.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/SignetSystem.h"
#include "features/world/NPCGroupSystem.h"
#include "platform/foundation/Numbers.h"

using platform::wholePartInt;

namespace {

double withGenerals(const BonusQuery& query, double value) {
    return value + AdmiralSkillSystem::getSkillAdd(query);
}

double withSignets(const BonusQuery& query, double value) {
    // The addition is computed from the whole part, but added to the full value: for 10.7 the
    // source is asked about 10, and the .7 is kept.
    return value + SignetSystem::calculateAddNum(query, wholePartInt(value));
}

double withArmyGroup(const BonusQuery& query, double value) {
    return value + NPCGroupSystem::getAddNpcGroupValueTwo(query, value);
}

} // namespace

const BonusSources& bonusesOfUnits() {
    static const BonusSources sources{.generals = withGenerals,
                                      .weapons = WeaponCenterSystem::getAddAblityResult,
                                      .rankSkills = MilitaryRankManager::getAddAblityResult,
                                      .marshalSkill = MilitaryRankManager::computeMarshalResult,
                                      .gems = JewelSystemManager::getAddAblityResult,
                                      .armyGroup = withArmyGroup};
    return sources;
}

// Returned by value, as the set may hold the pointer to this one building. The building must
// outlive the set, because the drawings function dereferences it at each call.
BonusSources bonusesOfBuildings(const BuildingBase* building) {
    BonusSources sources{.generals = withGenerals,
                         .weapons = withSignets,
                         .rankSkills = MilitaryRankManager::getAddAblityResult,
                         .marshalSkill = MilitaryRankManager::computeMarshalResult,
                         .gems = JewelSystemManager::getAddAblityResult};
    if (building)
        sources.drawings = [building](const BonusQuery& query, double value) {
            const auto& drawings = DefenceDrawingInfoManager::getInstance();
            return value + drawings.calculateAddNum(query.ability, wholePartInt(value), *building);
        };
    return sources;
}
