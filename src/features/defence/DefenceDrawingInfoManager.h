#pragma once

#include "battle/rules/Bonus.h"
#include "features/defence/rules/DrawingRules.h"

#include <map>
#include <string>

class BuildingBase;
namespace wire {
class BuildingDefDrawingInfo;
}

/// A drawing in a slot of a tower.
struct FittedDrawing {
    int defDrawingID = 0; ///< by which requests name it
    int position = 0;
    const DefenceDrawingCfg* row = nullptr; ///< null if the table lacks its item
};

/// A record of the bag that holds a drawing.
struct BagDrawing_Struct {
    int recordId = 0;
    const DefenceDrawingCfg* defenceDrawingCfg = nullptr; ///< never null in a list
};

/// The drawings that are fitted to the towers of the loaded base. Only the server's records change them.
class DefenceDrawingInfoManager {
public:
    static DefenceDrawingInfoManager& getInstance();
    static DrawingTables tables();

    // ---- What the server says ----

    void insertBuildingDrawingInfo(const wire::BuildingDefDrawingInfo& record);
    void clear() { _towers.clear(); }
    static void updateMainDefenceDrawingWindow();

    // ---- What they do for a tower ----

    /// An amount to add to the value.
    int calculateAddNum(Ability ability, int value, const BuildingBase& building) const;
    /// The same for one shot at a kind of target.
    int calcuDrawingInUse(TargetKind target, int damage, const BuildingBase& building) const;
    /// How much of the stat, as it stands now, comes from them.
    static int getPropertyAdd(BuildingBase& building, BuildingStat stat);
    /// Whether it may stand beside them.
    bool DrawingTypeCanEquip(const BuildingBase& building, const DefenceDrawingCfg& drawing) const;
    /// The quality of its best drawing, from 1 to 5; 0 without any.
    int getColorNum(int buildingId) const;

    // ---- What its windows show ----

    const std::vector<FittedDrawing>& getDefDrawingByBuilding(const BuildingBase& building) const;
    const DrawingSet& setOf(const BuildingBase& building) const;
    /// Its slots that are in use, and all of them: "1/3".
    std::string getBuildingGridUseInfoString(const BuildingBase& building) const;
    /// The bag's drawings that fit the tower, and those of them that can raise one of its own.
    static std::vector<BagDrawing_Struct> getDrawingList(const BuildingBase& building);
    static std::vector<BagDrawing_Struct> getCanLevelUpDrawingList(const FittedDrawing& drawing,
                                                                   const BuildingBase& building);

    // ---- What the player can do ----

    static void onClickDefenceDrawingEntrance(BuildingBase& building);
    static void equipDrawing(const BuildingBase& building, int position, const BagDrawing_Struct& card);
    static void unloadDrawing(const BuildingBase& building, const FittedDrawing& drawing);
    /// Sends nothing for a drawing that has no price.
    static void levelUpDrawing(const BuildingBase& building, const FittedDrawing& drawing,
                               const BagDrawing_Struct& material, DrawingPayment payment);

private:
    struct Tower {
        std::vector<FittedDrawing> fitted;
        DrawingSet set;
    };

    /// An empty one for a building that has no record.
    const Tower& towerWithId(int buildingId) const;

    std::map<int, Tower> _towers;
};

/// How good a tower is against each `TargetKind`.
class BuildingStrengths {
public:
    /// From 0 to 1; null for a type of which nothing is told.
    static const std::array<double, 4>* getBuildingStrength(const BuildingBase& building);
    /// What its drawings add, in parts of `DrawingEffect::whole`.
    static std::array<int, 4> getDrawingStrenth(const BuildingBase& building);
};
