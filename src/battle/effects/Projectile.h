#pragma once

#include "battle/effects/EffectSprite.h"
#include "battle/effects/ProjectileData.h"
#include "battle/effects/Projectiles.h"

/// One shot in flight. It flies straight to where it was aimed, whatever its target does, and hits once.
class Projectile : public platform::Tracked {
public:
    explicit Projectile(Shot shot);

    /// One step; true when it is finished.
    bool Tick();
    /// One that has no health left ends at its next step, without a hit.
    void Damage(int amount);

    const Obj_projectileData& data() const { return _data; }
    bool isAttacker() const { return _shot.attacker; }
    int health() const { return _health; }
    /// On the ground; it is drawn `height` above.
    platform::Point position() const { return _shot.start + _heading * _travelled; }
    double height() const { return _z; }

private:
    double calcuMaxSpeed() const;
    void makeSprite();
    /// `share` is how much of the way to the aim lies behind it.
    void Move(double share);
    bool hasArrived(double remaining) const;
    void Render(double share);

    Shot _shot;
    const Obj_projectileData& _data;
    double _maxSpeed = 0;
    platform::Point _heading; ///< of length 1
    /// It is seen to fly from figure to figure.
    const platform::Point _besideStart, _besideAim;
    double _totalDistance = 0;
    double _travelled = 0;
    double _speed = 0;
    double _z = 0;
    int _health = 0;
    int _frame = 0;
    bool _performedHit = false;
    EffectSprite _sprite;
};
