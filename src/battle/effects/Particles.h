#pragma once

#include "battle/effects/EffectSprite.h"
#include "battle/effects/ParticleProps.h"

class Obj_particleSprite;

/// A picture that lives for a moment. Speeds are in pixels a step.
class ParticleBase {
public:
    using Point = platform::Point;

    explicit ParticleBase(Point place) : _sprite(place) {}
    virtual ~ParticleBase() = default;

    /// One step; true when it is finished.
    virtual bool Tick() = 0;

protected:
    void leaveImprint(ParticleProps::Kind kind, int theme, int frame) const;

    EffectSprite _sprite;
};

/// Plays a film once.
class Particle_anim : public ParticleBase {
public:
    explicit Particle_anim(const ParticleProps& props);
    bool Tick() override;

private:
    Obj_particleSprite* _sheet = nullptr; ///< without one it ends at once
    double _rate = 1;                     ///< frames a step
    double _frame = 0;
};

/// Shows for a single frame.
class Particle_muzzle_flash : public ParticleBase {
public:
    explicit Particle_muzzle_flash(const ParticleProps& props) : ParticleBase(props.start), _direction(props.frame) {}
    bool Tick() override;

private:
    int _direction;
    bool _wasShown = false;
};

/// A spent case, small or large: it spins to the ground, hops once and is gone.
class Particle_shellcase : public ParticleBase {
public:
    explicit Particle_shellcase(const ParticleProps& props);
    bool Tick() override;

private:
    void bounce();
    void rattle(double volume) const;

    bool _isLarge;
    double _groundY;
    int _dropHeight;
    double _angle = 0, _spin = 0; ///< in degrees
    double _fall = 0;
    Point _drift;
    bool _hasBounced = false;
};

/// A piece of an aircraft: it falls, bounces while it is fast, and slides to a halt.
class Particle_debris : public ParticleBase {
public:
    explicit Particle_debris(const ParticleProps& props);
    bool Tick() override;

private:
    void move();

    Obj_particleSprite& _sheet;
    Point _ground, _heading;
    double _speed, _height, _weight;
    int _theme;
    double _fall = 0;
    double _frame = 1;
    int _ticks = 0;
};

/// A drop that flies in an arc to some point around its start.
class Particle_blood : public ParticleBase {
public:
    explicit Particle_blood(const ParticleProps& props);
    bool Tick() override;

private:
    ParticleProps _props;
    int _ticks = 0;
};

/// A puff that rises, sways and thins out.
class Particle_smoke : public ParticleBase {
public:
    explicit Particle_smoke(const ParticleProps& props);
    bool Tick() override;

private:
    Point _place, _drift;
    double _swayPhase = 0;
    int _ticks = 0;
};
