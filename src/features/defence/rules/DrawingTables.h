#pragma once

#include "buildings/rules/BuildingType.h"
#include "core/rules/Table.h"

#include <array>
#include <span>

enum class DrawingAbility {
    None,
    ABILITY_HP,
    ABILITY_BUILD_DMG,
    ABILITY_BUILDATKRANGE,
    ABILITY_TOARMY_DMG,
    ABILITY_TOTANK_DMG,
    ABILITY_TOAIR_DMG
};

struct DrawingEffect {
    static constexpr int whole = 10000; ///< shares count in parts of this

    int calculation = 0;
    int effect = 0;
    DrawingAbility effectType = DrawingAbility::None;
    int effectNum = 0;

    /// Else it is an amount of points.
    bool isShare() const { return calculation == 1; }
    /// Else it takes away.
    bool adds() const { return effect == 1; }
};

/// What a drawing does, or a suit.
struct DrawingEffects {
    int skillNum = 0; ///< so many of the three count
    std::array<DrawingEffect, 3> all;

    std::span<const DrawingEffect> counted() const;
    int addTo(DrawingAbility ability, int base) const;
};

/// One drawing at one level.
struct DefenceDrawingCfg {
    int id = 0;       ///< of its item
    int type = 0;     ///< all levels of a drawing share it
    std::string name; ///< a key of the language pack
    int quality = 0;
    int group = 0; ///< a tower holds one of each
    int level = 0;
    int maxLevel = 0;
    int suitID = 0;
    int suitPerID = 0; ///< which part of the suit it is
    int isGunTower = 0, isMortarTower = 0, isAntiaircraftTower = 0, isLightTower = 0;
    DrawingEffects effects;
    int weight = 0;       ///< the heavier, the harder it is to raise, and the better it serves as material
    int extraPercent = 0; ///< is added to the chance of raising it, in parts of 10000
    int combatpower = 0;

    bool fits(BuildingType tower) const;

    static constexpr std::string_view table = "DefenceDrawing";
    static Columns<DefenceDrawingCfg> columns();
};

struct SuitDrawingCfg {
    int id = 0;
    std::string suitName; ///< a key of the language pack
    int suitNum = 0;      ///< so many different parts complete it
    DrawingEffects effects;

    int computePerSuitAdd(DrawingAbility ability, int base) const { return effects.addTo(ability, base); }

    static constexpr std::string_view table = "SuitDrawing";
    static Columns<SuitDrawingCfg> columns();
};

enum class DrawingPayment { ExploitLevelUp = 1, MedalLevelUp = 2 /* credits */ };

/// The price of one attempt to raise a drawing from this level.
struct LevelupCostCfg {
    int quality = 0;
    int level = 0;
    int costtype = 0;
    int armymoney = 0; ///< exploit
    int credit = 0;

    bool takesExploit() const { return costtype == 1; }
    int priceIn(DrawingPayment payment) const { return payment == DrawingPayment::ExploitLevelUp ? armymoney : credit; }

    static constexpr std::string_view table = "LevelupCost";
    static Columns<LevelupCostCfg> columns();
};

struct BuildingDefDrawingCapacityCfg {
    BuildingType buildingtype{};
    int capacity = 0;

    static constexpr std::string_view table = "BuildingDefDrawingCapacity";
    static Columns<BuildingDefDrawingCapacityCfg> columns();
};

/// The four tables, as the client or the server holds them. A lookup gives the first row that fits, or null.
struct DrawingTables {
    const Table<DefenceDrawingCfg>& drawings;
    const Table<SuitDrawingCfg>& suits;
    const Table<LevelupCostCfg>& costs;
    const Table<BuildingDefDrawingCapacityCfg>& capacities;

    const DefenceDrawingCfg* getDefenceDrawingCfgById(int itemId) const;
    const DefenceDrawingCfg* getNextLevelDrawing(const DefenceDrawingCfg& drawing) const;
    const SuitDrawingCfg* getSuitDrawingCfgById(int id) const;
    const SuitDrawingCfg* suitOf(const DefenceDrawingCfg& drawing) const;
    const LevelupCostCfg* getDrawingLevelupCost(const DefenceDrawingCfg& drawing) const;
    /// Its slots.
    int getGridNumByBuildingType(BuildingType type) const;
};
