#pragma once

#include "platform/foundation/Geometry.h"

/// The wish for an effect, made by one of the functions below and handed to `FX::CreateParticle`.
/// All points are screen points of the map.
struct ParticleProps {
    using Point = platform::Point;

    /// The numbers of kinds and skins stand in the effects of a base's record.
    enum Kind {
        PARTICLE_SHELL_SMALL = 0,
        PARTICLE_SHELL_LARGE = 1,
        PARTICLE_BLOOD = 2,
        PARTICLE_SMOKE = 4,
        PARTICLE_ANIM = 5,
        PARTICLE_DEBRIS_1 = 6,
        PARTICLE_MUZZLEFLASH = 7
    };
    /// Only the three explosions (small to large) and `SKIN_BOOM1` have pictures.
    enum Skin {
        SKIN_BLOODPOP,
        SKIN_DIRTCHARGE,
        SKIN_TANKTRACKS,
        SKIN_EXPLOSION1,
        SKIN_EXPLOSION2,
        SKIN_EXPLOSION3,
        SKIN_SMOKE2,
        SKIN_SMOKE3,
        SKIN_SHELL_SMALL2,
        SKIN_DIRT2,
        SKIN_BOOM1,
        SKIN_BOOM2
    };
    enum class CaseSize { Small, Large };
    enum CaseMotion { Dropped, ThrownUp };
    enum SmokeMotion { MOTION_ULTRA_SLOW, MOTION_SLOW, MOTION_FAST, MOTION_ROCKET };
    /// Where the target is, seen from the gun.
    enum FlashDirection { LeftBelow, LeftAbove, RightBelow, RightAbove };

    static ParticleProps CreateAnim(Point place, Skin skin, int theme = 0, int frame = 0);
    /// A spent case that falls to the ground at `end`.
    static ParticleProps CreateShell(Point start, Point end, CaseSize size, CaseMotion motion = Dropped);
    /// A piece of an aircraft that flew over `ground`, heading for `angle` degrees.
    static ParticleProps CreateDebris(Point ground, double angle, double speed, double height, int unitType);
    static ParticleProps CreateMuzzleFlash(Point muzzle, FlashDirection direction);
    static ParticleProps CreateBlood(Point place, double radius = 40, double height = 25, double duration = 40,
                                     int quantity = 5);
    static ParticleProps CreateSmoke(Point place, int skin = 0, int theme = 0, SmokeMotion motion = MOTION_ULTRA_SLOW,
                                     int quantity = 3);

    int type = PARTICLE_ANIM;
    Point start;
    int quantity = 1;
    Point end;
    double radius = 0;
    double height = 0;
    double duration = 0; ///< in steps
    int skin = 0;
    int theme = 0; ///< a variant
    int frame = 0; ///< the first to show
    int motion = 0;
    double angle = 0;
    double speed = 0;
    double weight = 0; ///< from 0 to 1
    int reference = 0; ///< the type of the unit that it is a piece of
};
