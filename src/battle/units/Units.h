#pragma once

#include "core/NotBuiltYet.h"
#include "core/Records.h"

enum class Side { Defender, Attacker };

/// The unit catalogue and all units on the map.
class Units {
public:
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
        UNIT_AIR_CHOPPER1 = 24,
        UNIT_AIR_CHOPPER2 = 25,
        UNIT_AIR_PLANE1 = 26,
        UNIT_AIR_PLANE2 = 27,
        UNIT_FOOT_MECH = 28,
        UNIT_VEHICLE_GOLDMEGATANK = 32
    };
    enum Stance { STANCE_NORMAL, STANCE_AGGRESSIVE, STANCE_STANDGROUND };

    static void Setup() { notBuiltYet("Units::Setup"); }
    static void setupUnitInfo() { notBuiltYet("Units::setupUnitInfo"); }
    static void Tick() { notBuiltYet("Units::Tick"); }
    static void Deselect() { notBuiltYet("Units::Deselect"); }
    /// The units of one side, without drones and workers.
    static std::vector<ArmyRecord> Export(Side) {
        notBuiltYet("Units::Export");
        return {};
    }

    static inline bool _activity = false; ///< some unit fights or looks for a target
};
