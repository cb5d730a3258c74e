#pragma once

#include "features/weapons/rules/Techs.h"

/// Where the player stands with one tech, and the words for it.
class TechResLogic {
public:
    explicit TechResLogic(const TechRow& tech);

    int level() const { return _level; }
    bool isAtMaxLevel() const { return _level >= _tech.maxLevel; }
    /// Whether rank and research allow the level, or else the next. Its price is not asked.
    bool checkIfCanUpgrade(int level) const { return !obstaclesTo(level).any(); }
    bool checkIfCanUpgrade() const { return checkIfCanUpgrade(_level + 1); }
    /// A line for each of its conditions that is not met.
    std::string getUpgradeCondition(int level) const;
    std::string getUpgradeCondition() const { return getUpgradeCondition(_level + 1); }

    std::string name() const;
    /// What a level does; nothing for level 0. The second also tells what a production tech adds to the price.
    std::string getAddDesc(int level) const;
    std::string getTotalDesc(int level) const;

private:
    TechRow::Obstacles obstaclesTo(int level) const;

    const TechRow& _tech;
    int _level = 0;
};
