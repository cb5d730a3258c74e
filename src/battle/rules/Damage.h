#pragma once

#include "battle/rules/UnitCatalogue.h"

/// What a unit's shot is worth. The target's armour and a shell's splash are the projectile's business.
namespace damage {

/// What the posted generals of one side add against one kind of target, as shares.
struct Generals {
    double attack = 0;
    double defence = 0;
    double health = 0;
};

struct Shot {
    double base = 0; ///< the unit's damage against this kind of target
    Side side = Side::Attacker;
    double signetDefence = 0; ///< the share that the target building's signets take off
    bool critical = false;
    Generals attackers, defenders;
};

/// Before the tech has added its share. It is negative where the enemy's generals outweigh everything.
double ofShot(const Shot& shot);

/// The world boss's command centre takes a fifth for each of its towers that has fallen.
double throughBossShield(double amount, int fallenTowers);

/// All of it at the middle of a blast, nothing at the rim.
int ofBlast(int amount, double distance, double radius);

/// Whether windows show the type's damage per second. Those that strike once, or once in a pass, show a shot's.
bool countsPerSecond(const UnitKind& kind);

struct Rhythm {
    double clipSize = 0, fireRate = 0, reloadTime = 0;
};
/// At forty steps a second; 0 for what never fires.
int perSecond(double perShot, const Rhythm& rhythm);

} // namespace damage
