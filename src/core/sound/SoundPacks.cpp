/*
 * Turns a weapon pack or a unit type, together with an event, into the names of the sounds that
 * fit, and a name into its file. Two constant maps hold the data: weapon lists are stored ready to
 * use, while unit names are put together on each call from an engine name or from line numbers. An
 * empty list means that there is nothing for the event, whereas a list with the empty name in it
 * means silence on purpose. Nothing here plays a sound or changes after start-up.
 */
#include "core/sound/SoundPacks.h"

#include "battle/rules/UnitTypes.h"
#include "platform/storage/Folders.h"

#include <array>
#include <map>

using namespace platform;

namespace {

// What a shot sounds like where it lands. Hits on soldiers have no list, because weaponSounds
// answers them without one.
struct Impacts {
    SoundChoice ground, vehicle, building;
};

const Impacts bullets{{"attack_hit1", "attack_hit2", "attack_hit3"},
                      {"attack_hit7", "attack_hit8", "attack_hit9"},
                      {"attack_hit10", "attack_hit11", "attack_hit12"}};
const Impacts missiles{{"attack_missilehit_1", "attack_missilehit_2", "attack_missilehit_3"},
                       {"attack_missilehit_1", "attack_missilehit_2", "attack_missilehit_3"},
                       {"attack_missilehit_4", "attack_missilehit_5", "attack_missilehit_6"}};
// One empty name in each list, not an empty list: the hit still counts as having a sound, which is
// silence.
const Impacts silent{{""}, {""}, {""}};

struct WeaponPack {
    SoundChoice fire;
    // A reference, so that packs share one table; it must name an object that lives as long as the
    // map.
    const Impacts& impacts;
};

// PACK_FLAME has no fire names at all, so firing gives an empty list, while its hits give silence.
const std::map<int, WeaponPack> _soundPacks{
    {SOUNDS::PACK_BULLETSINGLE, {{"attack_rifle", "attack_rifle2", "attack_rifle3"}, bullets}},
    {SOUNDS::PACK_BULLETMULTI, {{"attack_bullet_spray"}, bullets}},
    {SOUNDS::PACK_MISSILESLOW, {{"attack_missile"}, missiles}},
    {SOUNDS::PACK_MISSILEFAST, {{"attack_missile"}, missiles}},
    {SOUNDS::PACK_FLAME, {{}, silent}},
    {SOUNDS::PACK_SNIPER, {{"attack_sniper2"}, bullets}},
    {SOUNDS::PACK_BOMB, {{"attack_missilehit_1"}, silent}},
    {SOUNDS::PACK_TECH, {{"ui_error"}, silent}},
    {SOUNDS::PACK_MEDIC, {{"ui_error"}, silent}},
    {SOUNDS::PACK_SHELLSMALL, {{"attack_tankshell1"}, silent}},
    {SOUNDS::PACK_SHELLMEDIUM, {{"attack_tankshell1"}, silent}},
    {SOUNDS::PACK_SHELLLARGE, {{"attack_tankshell1"}, silent}},
    {SOUNDS::PACK_SHELLMEGA, {{"ui_error"}, silent}},
    {SOUNDS::PACK_LASER, {{"ui_error"}, silent}},
    {SOUNDS::PACK_JAMMER, {{"ui_error"}, silent}},
    {SOUNDS::PACK_AA, {{"ui_error"}, silent}},
    {SOUNDS::PACK_GRENADE, {{"attack_mortar"}, missiles}},
};

/// The engine is "units_move_<engine>"; line n of a unit type is "units_<type>_<n>".
struct UnitPack {
    std::string_view engine;
    std::vector<int> create, select, order, attack;
};

const std::map<int, UnitPack> _unitSoundPacks{
    {Units::UNIT_WORKER, {"tank1", {}, {}, {1, 2, 3, 4}, {}}},
    {Units::UNIT_FOOT_RIFLE, {"", {3}, {1, 3}, {2, 6, 7, 8, 9}, {4, 5}}},
    {Units::UNIT_FOOT_SAW, {"", {2}, {2, 3}, {1, 6}, {4, 5}}},
    {Units::UNIT_FOOT_RPG, {"", {1}, {1, 2, 3}, {7, 8, 9, 10, 11}, {4, 5, 6}}},
    {Units::UNIT_FOOT_FLAME, {"", {4}, {4, 5, 7}, {2, 6}, {1, 3}}},
    {Units::UNIT_FOOT_SNIPER, {"", {5}, {1, 5}, {6, 7, 8, 9, 10, 11, 12}, {2, 3, 4}}},
    {Units::UNIT_FOOT_BOMBER, {"", {5}, {5, 6}, {3, 4}, {1, 2}}},
    {Units::UNIT_FOOT_TECH, {"", {1}, {1, 6}, {2, 5}, {3, 4}}},
    {Units::UNIT_FOOT_MEDIC, {"", {1}, {1, 4, 5}, {7, 8, 9, 10, 11}, {2, 3, 6}}},
    {Units::UNIT_FOOT_MECH, {"", {1}, {1, 2}, {3}, {4, 5}}},
    {Units::UNIT_VEHICLE_TANKDRONE, {"tank1", {}, {}, {}, {}}},
    {Units::UNIT_VEHICLE_BUGGY, {"buggy", {8}, {2, 7, 8}, {3, 4, 9, 10, 11, 12, 13}, {5, 6}}},
    {Units::UNIT_VEHICLE_HUMVEE, {"humvee", {5}, {2, 5}, {6, 7, 8, 9, 10}, {3, 4}}},
    {Units::UNIT_VEHICLE_MAV, {"humvee", {1}, {1, 2, 5}, {6, 7, 8, 9, 10, 11}, {3, 4}}},
    {Units::UNIT_VEHICLE_TANK1, {"tank1", {1}, {1, 2}, {4, 5, 6, 7, 8}, {3}}},
    {Units::UNIT_VEHICLE_TANK2, {"tank2", {4}, {2, 4}, {5, 6, 7, 8, 9}, {1, 3}}},
    {Units::UNIT_VEHICLE_TANK3, {"tank3", {5}, {1, 5, 6}, {7, 8, 9, 10, 11}, {2, 3, 4}}},
    {Units::UNIT_VEHICLE_LASERTANK, {"tank2", {1}, {1, 5, 6}, {7, 9, 10, 11}, {2, 3, 4}}},
    {Units::UNIT_VEHICLE_ANTIAIR, {"tank1", {2}, {2, 3}, {4, 5, 6, 7, 8}, {1}}},
    {Units::UNIT_VEHICLE_JAMMER, {"tank1", {4}, {1, 4}, {5, 6, 7, 8, 9}, {2, 3}}},
    {Units::UNIT_VEHICLE_ANTIMISSILE, {"tank1", {1}, {1, 2}, {4, 5, 6, 7, 8}, {3}}},
    {Units::UNIT_VEHICLE_MEGATANK, {"tank3", {1}, {1, 4}, {6, 7, 8, 9, 10}, {2, 3, 5}}},
    {Units::UNIT_AIR_CHOPPER1, {"", {4}, {1, 4}, {5, 6, 7, 8, 9}, {2, 3}}},
    {Units::UNIT_AIR_CHOPPER2, {"", {1}, {1, 4}, {5, 6, 7, 8, 9}, {2, 3}}},
    {Units::UNIT_AIR_PLANE1, {"", {6}, {1, 5, 6}, {7, 8, 9, 10, 11}, {3, 4}}},
    {Units::UNIT_AIR_PLANE2, {"", {2}, {2, 5, 6}, {7, 8, 9, 10, 11}, {3, 4}}},
};

// Move must not get here, since the default branch would answer it with the attack lines;
// unitSounds deals with it first.
const std::vector<int>& linesFor(const UnitPack& pack, UnitSound event) {
    switch (event) {
    case UnitSound::VoCreate:
        return pack.create;
    case UnitSound::VoSelect:
        return pack.select;
    case UnitSound::VoOrder:
        return pack.order;
    default:
        return pack.attack;
    }
}

} // namespace

// The result refers to the map or to the static empty list, so it stays valid after the call.
const SoundChoice& weaponSounds(int packId, WeaponSound event) {
    static const SoundChoice nothing;
    const auto found = _soundPacks.find(packId);
    if (found == _soundPacks.end())
        return nothing;
    const WeaponPack& pack = found->second;
    switch (event) {
    case WeaponSound::Fire:
        return pack.fire;
    case WeaponSound::HitGround:
        return pack.impacts.ground;
    case WeaponSound::HitVehicle:
        return pack.impacts.vehicle;
    case WeaponSound::HitBuilding:
        return pack.impacts.building;
    case WeaponSound::HitSoft: // hits on soldiers are not heard
        break;
    }
    return nothing;
}

SoundChoice unitSounds(int unitType, UnitSound event) {
    // Done before the search, so that UNIT_VEHICLE_GOLDMEGATANK borrows both the engine and the
    // voice lines, whose names contain the type's number.
    if (unitType == Units::UNIT_VEHICLE_GOLDMEGATANK)
        unitType = Units::UNIT_VEHICLE_MEGATANK;
    const auto found = _unitSoundPacks.find(unitType);
    if (found == _unitSoundPacks.end())
        return {};
    const UnitPack& pack = found->second;
    // The buggy gives "units_move_buggy". Without an engine the list is empty, since the bare
    // prefix would name no engine.
    if (event == UnitSound::Move)
        return pack.engine.empty() ? SoundChoice() : SoundChoice{"units_move_" + std::string(pack.engine)};

    // The worker's prefix has no underscore at the end: its order lines are "ui_worker1" to
    // "ui_worker4".
    const std::string speaker =
        unitType == Units::UNIT_WORKER ? "ui_worker" : "units_" + std::to_string(unitType) + "_";
    SoundChoice names;
    for (const int line : linesFor(pack, event))
        names.push_back(speaker + std::to_string(line));
    return names;
}

// Only builds the path; whether the file exists is not checked.
std::filesystem::path soundFile(std::string_view name) {
    return Folders::application() / "assets/sounds" / (std::string(name) + ".ogg");
}
