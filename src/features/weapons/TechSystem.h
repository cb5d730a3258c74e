#pragma once

#include "battle/rules/UnitTypes.h"
#include "platform/events/EventDispatcher.h"

#include <map>
#include <string>
#include <vector>

namespace wire {
class Tech;
}

struct ProductionChange;
struct TechRow;

/// The levels of every player's techs, and what they do.
class TechSystem : public platform::EventDispatcher {
public:
    /// The damage that a battle tech changes. One for storage is raised like any other, and changes none.
    enum Tech { TECH_UNIT_ATTACK = 1, TECH_GUN_TURRENT_ATTACK, TECH_AIGO_ATTACK, TECH_MINE_ATTACK, TECH_STORAGE };

    /// One of the own techs has gained a level.
    static constexpr platform::EventType<> upgraded{"techUpgraded"};

    static TechSystem& getInstance();

    void processTechData(const std::string& playerId, const wire::Tech& levels);
    int getTechLevel(const std::string& playerId, int techId) const;

    /// An amount to add to the damage. Towers and mines lose by the attacker's tech, so it may be negative.
    double getAddAblityResult(Tech type, double value, Side side);

    // In hundredths of a percent: what a level of a battle tech is worth, and what that player has of it.
    double getAddValueByTypeAndLevel(int type, int group, int level) const;
    double getAddValue(Tech type, const std::string& playerId, Side side) const;
    /// For whoever has changed a level, or whose bonuses count.
    void clearTechAbilityCache() { _techAbilityCache.clear(); }

    // The own production tech makes a unit type quicker and dearer.
    int getProduceUnitTimeLess(int unitType) const;
    int getProduceUnitExtraMedal(int unitType) const;
    int getProduceUnitExtraOil(int unitType) const;

    // ---- Raising a level ----

    void showTechWindow();
    /// In the order of the tables.
    std::vector<const TechRow*> getTechDatasByGroup(int group) const;
    // Null if there is none.
    const TechRow* getTechDataByID(int techId) const;
    const TechRow* getTechDataByType(int type, int group) const;
    const TechRow* getProduceDataByUnitType(int unitType) const;
    /// The server has granted the next level.
    void upgradeTech(int techId);

private:
    double netBonus(Tech type, Side side) const;
    ProductionChange changeFor(int unitType) const;
    void putIntoForce();

    std::map<std::pair<Tech, Side>, double> _techAbilityCache;
};
