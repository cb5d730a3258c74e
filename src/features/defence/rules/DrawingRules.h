#pragma once

#include "battle/rules/Bonus.h"
#include "features/defence/rules/DrawingTables.h"

#include <vector>

enum class DrawingOperation { OPT_EQUIPT = 1, OPT_UNLOAD = 2, OPT_LEVELUP = 3 };

/// Of all but the first the player reads "drawingOptRet_" and the number.
enum class DrawingResult {
    Done = 1,
    BadRequest,
    NoSuchSlot,
    NoSuchCard,
    WrongTower,
    AboveTower,
    SameGroup,
    BagFull,
    TopLevel,
    TowerTooLow,
    UnfitMaterial,
    OtherPrice,
    TooLittleExploit,
    TooFewCredits,
    Failed ///< the attempt was paid for, and has come to nothing
};

/// The drawings of one tower, and the suits that they complete.
class DrawingSet {
public:
    DrawingSet() = default;
    /// An item that the table lacks is left out.
    DrawingSet(const DrawingTables& tables, const std::vector<int>& itemIds);

    int addTo(Ability ability, int base) const;
    /// 0 without any drawing.
    int bestQuality() const;
    int combatPower() const;
    bool completes(const SuitDrawingCfg& suit) const;

    /// A tower takes one of each group.
    bool hasGroupOf(const DefenceDrawingCfg& drawing) const;
    /// `Done` if nothing stands in the way.
    DrawingResult canEquip(const DefenceDrawingCfg& drawing, BuildingType tower, int towerLevel) const;

private:
    int partsOf(const SuitDrawingCfg& suit) const;

    std::vector<const DefenceDrawingCfg*> _drawings;
    std::vector<const SuitDrawingCfg*> _suits;
};

/// The raising of a fitted drawing, which uses up another as its material.
namespace drawings {

int getDrawingCanReachLevel(const DefenceDrawingCfg& drawing, int towerLevel);
/// `Done` if nothing stands in the way.
DrawingResult canRaise(const DefenceDrawingCfg& drawing, int towerLevel);
bool servesAsMaterial(const DefenceDrawingCfg& material, const DefenceDrawingCfg& drawing, BuildingType tower);
/// The chance of success, in percent.
int computeLevelUpRate(const DefenceDrawingCfg& drawing, const DefenceDrawingCfg& material);

} // namespace drawings
