#pragma once

/// Who fights for whom. At home the defenders are the player's; in an attack the attackers are.
enum class Side { Defender, Attacker };

/// The numbers by which tables and messages name unit types, groups and stances.
struct UnitTypes {
    /// A new one needs, besides its number here and a higher `MAX_UNITID_NUM`:
    /// - a row in each table of `UnitCatalogue.cpp`, `UnitCombatStats.cpp` and `UnitTrainingStats.cpp`;
    /// - its art (`art/units/roster.py`), and its rows in `battle/units/looks/Obj_unitSprite.cpp`;
    /// - its voice in `core/sound/SoundPacks.cpp`, and `unitN_name` and `unitN_description` in the language pack;
    /// - for a soldier who shoots from bunkers, his weapon there in `buildings/kinds/BunkerFire.cpp`.
    enum Type {
        UNIT_DRONE = 0,
        UNIT_WORKER = 1,
        UNIT_FOOT_RIFLE = 2,
        UNIT_FOOT_SAW = 3,
        UNIT_FOOT_RPG = 4,
        UNIT_FOOT_FLAME = 5,
        UNIT_FOOT_SNIPER = 6,
        UNIT_FOOT_BOMBER = 7,
        UNIT_FOOT_TECH = 8,
        UNIT_FOOT_MEDIC = 9,
        UNIT_VEHICLE_TANKDRONE = 10,
        UNIT_VEHICLE_BUGGY = 11,
        UNIT_VEHICLE_HUMVEE = 12,
        UNIT_VEHICLE_MAV = 13,
        UNIT_VEHICLE_TANK1 = 14,
        UNIT_VEHICLE_TANK2 = 15,
        UNIT_VEHICLE_TANK3 = 16,
        UNIT_VEHICLE_LASERTANK = 17,
        UNIT_VEHICLE_ANTIAIR = 18,
        UNIT_VEHICLE_JAMMER = 19,
        UNIT_VEHICLE_ANTIMISSILE = 20,
        UNIT_VEHICLE_MEGATANK = 21,
        UNIT_AIR_WINGDRONE = 22,
        UNIT_AIR_CHOPPERDRONE = 23,
        UNIT_AIR_CHOPPER1 = 24,
        UNIT_AIR_CHOPPER2 = 25,
        UNIT_AIR_PLANE1 = 26,
        UNIT_AIR_PLANE2 = 27,
        UNIT_FOOT_MECH = 28,
        // 29 to 31 are reserved: no such unit exists.
        UNIT_VEHICLE_GOLDMEGATANK = 32,
        UNIT_FOOT_KESSARA = 33,
        UNIT_AIRDEFENCE = 34,
        UNIT_SUPER_VEHICLE_ENDMEGATANK = 35,
        UNIT_SUPER_VEHICLE_GOLDMEGATANK = 36,
        UNIT_SUPER_HERO_Strelbox = 37,
        UNIT_SUPER_HERO_Morvanth = 38,
        UNIT_SUPER_HERO_Cindrak = 39,
        UNIT_SUPER_HERO_Grennar = 40,
        UNIT_SUPER_HERO_Voltrack = 41,
        UNIT_SUPER_HERO_Selvina = 42,
        UNIT_SUPER_HERO_Tempesca = 43,
        UNIT_SUPER_HERO_Crimhelm = 44,
        UNIT_SUPER_HERO_Shieldan = 45,
        UNIT_SUPER_HERO_Vardek1 = 46,
        UNIT_SUPER_HERO_Psiron = 47,
        UNIT_VEHICLE_MAMMOTH = 48,
        UNIT_VEHICLE_GOLDMAMMOTH = 49,
        UNIT_AIR_ZEPPOR = 50,
        UNIT_VEHICLE_Skull = 51
    };
    enum Group { GROUP_OTHER = -1, GROUP_FOOT = 1, GROUP_VEHICLE = 2, GROUP_AIR = 3 };
    enum Stance {
        STANCE_NORMAL,     ///< chases, but not far from its post
        STANCE_AGGRESSIVE, ///< chases anywhere
        STANCE_STANDGROUND ///< fires at what comes into range
    };

    static constexpr int MAX_UNITID_NUM = 52;
    /// The server's unit ids start here; lower ones are the client's own and are never reported.
    static constexpr int FIRST_SERVER_ID = 30000;
    /// Shared by all units that are in no army: the worker, drills, waves.
    static constexpr int NO_ID = -1;
};

/// The game says them through the manager of its units.
namespace Units {

using Type = UnitTypes::Type;
using Group = UnitTypes::Group;
using Stance = UnitTypes::Stance;
using enum UnitTypes::Type;
using enum UnitTypes::Group;
using enum UnitTypes::Stance;
constexpr int MAX_UNITID_NUM = UnitTypes::MAX_UNITID_NUM;
constexpr int FIRST_SERVER_ID = UnitTypes::FIRST_SERVER_ID, NO_ID = UnitTypes::NO_ID;

} // namespace Units

/// What a shot is aimed at. It indexes a type's `strengths`.
enum class TargetKind { Foot, Vehicle, Air, Building };

constexpr TargetKind targetKindOf(UnitTypes::Group group) {
    return group == UnitTypes::GROUP_VEHICLE ? TargetKind::Vehicle
           : group == UnitTypes::GROUP_AIR   ? TargetKind::Air
                                             : TargetKind::Foot;
}
