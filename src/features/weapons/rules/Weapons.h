#pragma once

// Components, signets and books are three of a kind. Each lies in a bag or stands in a line-up, and grows by having
// others composed into it.

#include "buildings/rules/BuildingType.h"
#include "features/weapons/rules/WeaponRows.h"

#include <span>

/// One that a player owns, as the server's record has it.
struct WeaponCopy {
    int id = 0; ///< by which requests name it
    int rowId = 0;
    int level = 0; ///< unused for signets
    int lock = 0;
    int exp = 0;
};

/// A copy together with its row.
struct WeaponItemEntry {
    const WeaponRow* dropItem = nullptr;
    WeaponCopy info;

    int level() const { return dropItem->kind == WeaponKind::Signet ? dropItem->level : info.level; }
    bool checkIsMaxLv() const { return level() >= dropItem->maxLevel; }

    const ComponentRow& component() const { return static_cast<const ComponentRow&>(*dropItem); }
    const SignetRow& signet() const { return static_cast<const SignetRow&>(*dropItem); }
    const BookRow& book() const { return static_cast<const BookRow&>(*dropItem); }
};

using WeaponEntries = std::span<const WeaponItemEntry>;

/// Where a weapon is: `baseType` of the operations.
struct WeaponPositions {
    static constexpr int POSITION_BAG = 0;
    enum OfComponents { POSITION_BASE = 1, POSITION_ARMY, POSITION_TANK, POSITION_AIR };
    enum OfSignets { POSITION_GUN = 1, POSITION_MISSILE, POSITION_OTHER };

    /// What lies in the bag has no effect: that is where groups without components and walls are sent.
    static int getPositionByArmyGroup(int unitGroup);
    static int ofSignetsFor(BuildingType building);
    static constexpr int POSITION_BOOKS = 1;
};

/// Something for the bag and for each position.
template <class Value>
using ByPosition = std::array<Value, WeaponPositions::POSITION_AIR + 1>;

enum class WeaponOperation { Equip, TakeOff, Lock, Unlock, Compose, ComposeAll };

/// Where the three kinds differ.
struct WeaponRules {
    int firstPosition, lastPosition; ///< that a player can fill
    int slotsBeyondLevel;            ///< a position takes the weapon centre's level and so many more
    std::array<int, 6> codes;        ///< `type` of each `WeaponOperation`

    static const WeaponRules& of(WeaponKind kind);

    int slotsAt(int centreLevel) const { return centreLevel + slotsBeyondLevel; }
    int codeOf(WeaponOperation operation) const { return codes[static_cast<int>(operation)]; }
    std::optional<WeaponOperation> operationOf(int code) const;
};

/// `ret` of an operation's answer.
enum class WeaponRefusal {
    None,
    NoSuchWeapon,
    NoWeaponCentre,
    PositionFull,
    AtMaxLevel,
    GroupTaken,
    SecondIsBetter,
    NothingToCompose,
};

WeaponRefusal whyNotEquip(const WeaponItemEntry& weapon, WeaponEntries position, int centreLevel);
WeaponRefusal whyNotCompose(const WeaponItemEntry& main, const WeaponItemEntry& second);

/// The order of a bag: what is locked, then the best.
bool comesFirstInBag(const WeaponItemEntry& one, const WeaponItemEntry& other);

// ---- What a line-up does ----

/// A unit's value with the flat bonuses of the components on its position, and then their percentages.
double withComponents(double value, Ability ability, WeaponEntries components);
/// The sum of one column.
int sumOfSignets(WeaponEntries signets, int SignetRow::*effect);
/// What the signets on its position add to a building's health or range.
int addOfSignets(WeaponEntries signets, Ability ability, int value);
/// What the books add to each posted general.
GeneralAdds addsOfBooks(WeaponEntries books);
/// The fight points of each ability whose whole part is not 0.
std::vector<int> fightPointsOf(const ComponentRow& component, int level, const Table<CombatPowerRow>& weights);
