#pragma once

// The rows of the tables of components, signets and books.

#include "battle/rules/Bonus.h"
#include "features/weapons/rules/CombatPowerRow.h"

#include <array>
#include <optional>

enum class WeaponKind { Component, Signet, Book };
constexpr WeaponKind weaponKinds[] = {WeaponKind::Component, WeaponKind::Signet, WeaponKind::Book};

/// Qualities run from white to orange.
constexpr int topQuality = 5;

/// Signets have levels, and all look like the best.
constexpr int emblemLevelToQulity(int /*level*/ = 1) {
    return topQuality;
}

/// The entry of a list that has one for each level from 1; 0 for a level that it lacks.
template <class Number>
Number atLevel(const std::vector<Number>& list, int level) {
    return level >= 1 && level <= std::ssize(list) ? list[level - 1] : 0;
}

/// A member that a row inherits, as one of its own: for its list of columns.
template <class Row, class Value, class Base>
Value Row::*inherited(Value Base::*member) {
    return member;
}

/// Takes a cell that becomes part of a picture's path, if it is a plain relative name.
bool readPicture(std::string_view cell, std::string_view folder, std::string& picture);

/// Whatever an exploration can bring. No two have the same id, whichever tables they stand in.
struct WeaponFind {
    int id = 0;
    std::string name;    ///< a key of the language pack
    std::string picture; ///< a path of the `ImageCache`
    int quality = 0;

    bool ranksByLevel = false; ///< as signets do

    int shownQuality() const { return ranksByLevel ? emblemLevelToQulity() : quality; }

protected:
    template <class Row>
    static Columns<Row> withIdentity(Columns<Row> columns) {
        const auto readIcon = [](std::string_view cell, Row& row) {
            return readPicture(cell, Row::icons, row.picture);
        };
        columns.insert(columns.end(),
                       {{"id", inherited<Row>(&Row::id)}, {"name", inherited<Row>(&Row::name)}, {"url", +readIcon}});
        return columns;
    }
};

/// What components, signets and books have in common.
struct WeaponRow : WeaponFind {
    WeaponKind kind{};
    int group = 0; ///< a position takes one of each group
    int level = 0; ///< of a signet; with the other two kinds it is the copy that has a level
    int maxLevel = 0;
};

// ---- Components ----

struct ComponentAbility;

struct ComponentRow : WeaponRow {
    using Values = std::vector<double>;
    struct Value {
        double amount = 0;
        bool isPercent = false;
    };

    Values atk, hp, atkRange, speed, turnRate;
    /// In thousandths of a percent.
    Values atkPer, hpPer, atkRangePer, speedPer, turnRatePer, toBuilding, toArmy, toTank, toAir;

    /// The flat value if it has such, else the percentage; nothing if it lacks the ability.
    std::optional<Value> valueOf(const ComponentAbility& ability, int ofLevel) const;
    /// The amount alone; 0 without the ability.
    double getComponentAbilityValueByIdAndLv(const ComponentAbility& ability, int ofLevel) const {
        return valueOf(ability, ofLevel).value_or(Value{}).amount;
    }

    static constexpr std::string_view table = "WeaponComponentData", icons = "weaponDropIcons/";
    static Columns<ComponentRow> columns();
};

struct ComponentAbility {
    Ability ability;
    ComponentRow::Values ComponentRow::*flat; ///< null where there are only percentages
    ComponentRow::Values ComponentRow::*percent;
    CombatPowerRow::Attribute weight;
    std::string_view textKey;
};

/// In the order in which a tip lists them.
extern const std::array<ComponentAbility, 9> componentAbilities;

// ---- Signets ----

/// Each level of a signet is a row.
struct SignetRow : WeaponRow {
    std::string description; ///< a key of the language pack
    int exp = 0;             ///< at which this level is reached
    int fightPoint = 0;
    int buildAtkRange = 0, particleSpeed = 0;
    /// In thousandths.
    int hpPer = 0, toArmyDamagePer = 0, toAirDamagePer = 0, toTankDamagePer = 0, toAirDefencePer = 0,
        toArmyDefencePer = 0, toTankDefencePer = 0, addMetalPer = 0, addOilPer = 0;

    static constexpr std::string_view table = "EmblemData", icons = "emblemIcons/";
    static Columns<SignetRow> columns();
};

// ---- Books ----

/// Attack, critical hits, defence and health, as the generals number them.
using GeneralAdds = std::array<std::int64_t, 4>;

struct BookRow : WeaponRow {
    std::vector<int> atk, crt, def, hp;

    /// In the order of `GeneralAdds`.
    std::array<const std::vector<int>*, 4> adds() const { return {&atk, &crt, &def, &hp}; }

    static constexpr std::string_view table = "WeaponBookData", icons = "bookIcons/";
    static Columns<BookRow> columns();
};
