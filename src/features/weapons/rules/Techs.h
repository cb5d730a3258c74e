#pragma once

#include "features/weapons/rules/WeaponRows.h"

/// What a tech of either table has. Conditions and costs are those of reaching a level, values those of holding it.
struct TechRow {
    enum Group { Attacking = 1, Defending, Production };

    int ID = 0; ///< no two have the same, whichever table they stand in
    Group group{};
    int addType = 0; ///< the kind of damage, or the unit type that is produced
    int maxLevel = 0;
    std::string imgurl;
    std::vector<int> needRankLevel, needArmyType, needArmyLevel, costMedal, costOil, fightPoint;
    /// Hundredths of a percent of damage, or seconds of production time.
    std::vector<double> addValue;
    std::vector<int> extraMedalCost, extraOilCost; ///< of each unit that is produced

    int getNeedRankLevel(int level) const { return atLevel(needRankLevel, level); }
    /// 0 if no research is asked for.
    int getNeedArmyType(int level) const { return atLevel(needArmyType, level); }
    int getNeedArmyLevel(int level) const { return atLevel(needArmyLevel, level); }
    int getCostMedal(int level) const { return atLevel(costMedal, level); }
    int getCostOil(int level) const { return atLevel(costOil, level); }
    double getAddValue(int level) const { return atLevel(addValue, level); }
    int getExtraMedal(int level) const { return atLevel(extraMedalCost, level); }
    int getExtraOil(int level) const { return atLevel(extraOilCost, level); }

    /// The price of a level for who pays no metal and oil.
    int creditsFor(int level) const;

    struct Obstacles {
        bool rank = false;
        bool research = false;

        bool any() const { return rank || research; }
    };
    /// What stands between a player and the level, apart from its price.
    Obstacles obstaclesTo(int level, int rank, const std::function<int(int unitType)>& researchLevel) const;
};

struct TechBattleData : TechRow {
    static constexpr std::string_view table = "TechData";
    static Columns<TechBattleData> columns();
};

struct TechProduceData : TechRow {
    static constexpr std::string_view table = "TechProduceData";
    static Columns<TechProduceData> columns();
};

/// A production tech makes its unit quicker and dearer.
struct ProductionChange {
    int secondsSaved = 0;
    int extraMetal = 0;
    int extraOil = 0;
};

ProductionChange productionChange(const Table<TechProduceData>& techs, int unitType,
                                  const std::function<int(int techId)>& levelOf);

/// `type` of a request for a level.
constexpr int raisesTech = 1;

/// `err` of its answer, for which the client shows the text "objLvUpErr_" and the number.
enum class TechRefusal {
    None,
    NoSuchTech,
    AtMaxLevel,
    RankTooLow,
    ResearchMissing,
    TooFewResources,
    TooFewCredits,
    OtherPrice
};
