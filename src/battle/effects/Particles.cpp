/*
 * Moves and draws the short-lived pictures of battle: films, muzzle flashes, spent cases, debris,
 * blood and smoke. Each particle takes its start values from a ParticleProps record, and its
 * Tick() then advances it one step and returns true once it is over. Screen y grows downwards, so
 * a positive fall is added to y, while heights above the ground are subtracted. Debris and blood
 * leave an imprint behind at their end.
 */
#include "battle/effects/Particles.h"

#include "battle/effects/EffectsAtlas.h"
#include "battle/effects/FX.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Heading.h"
#include "core/global/GameClock.h"
#include "core/sound/SOUNDS.h"
#include "platform/foundation/Random.h"

#include <algorithm>
#include <utility>

namespace {

double anyBetween(double low, double high) {
    return platform::Random::shared().between(low, high);
}

platform::Point towards(double degrees) {
    return {std::cos(platform::toRadians(degrees)), std::sin(platform::toRadians(degrees))};
}

/// On a circle on the ground, which the screen shows flattened.
platform::Point anywhereAround(platform::Point middle, double radius) {
    const platform::Point way = towards(anyBetween(0, 360)) * radius;
    return middle + platform::Point{way.x, way.y / std::numbers::sqrt2};
}

struct Film {
    ParticleProps::Skin skin;
    Obj_particleSprite& sheet;
    double scale;
    // Frames a step; 0.5 keeps each frame up for two steps.
    double rate = 1;
    // Pixels by which the picture is raised above its place.
    double lift = 0;
};

constexpr Film films[] = {
    {ParticleProps::SKIN_EXPLOSION1, sheets::explosion, 0.291},
    {ParticleProps::SKIN_EXPLOSION2, sheets::explosion, 0.5273},
    {ParticleProps::SKIN_EXPLOSION3, sheets::explosion, 1},
    {ParticleProps::SKIN_BOOM1, sheets::mortarLanding, 1, 0.5, 23},
};

// Unit types not named here share the common sheet.
Obj_particleSprite& debrisOf(int unitType) {
    return unitType == UnitTypes::UNIT_AIR_WINGDRONE ? sheets::droneDebris
           : unitType == UnitTypes::UNIT_AIR_PLANE1  ? sheets::fighterDebris
                                                     : sheets::otherDebris;
}

} // namespace

// Uses the sprite's present position, cut to whole pixels, so the sprite has to be placed before
// this is called.
void ParticleBase::leaveImprint(ParticleProps::Kind kind, int theme, int frame) const {
    FX::Push(
        ImprintRecord{.kind = kind, .theme = theme, .frame = frame, .x = int(_sprite->x()), .y = int(_sprite->y())});
}

// ---- Films ----

Particle_anim::Particle_anim(const ParticleProps& props) : ParticleBase(props.start), _frame(props.frame) {
    const Film* film = std::ranges::find(films, props.skin, &Film::skin);
    if (film == std::end(films))
        return;
    _sheet = &film->sheet;
    _rate = film->rate;
    _sprite->setScale(film->scale, film->scale);
    _sprite->setY(props.start.y - film->lift);
}

bool Particle_anim::Tick() {
    // Ends on reaching the last frame, without showing it. Ten frames at rate 0.5 show frames 0 to
    // 8 in 18 steps, and the next call finishes.
    if (!_sheet || _frame >= _sheet->frameCount() - 1)
        return true;
    _sprite.show(_sheet->GetSpriteFrame(int(_frame)));
    _frame += _rate;
    return false;
}

bool Particle_muzzle_flash::Tick() {
    _sprite.show(sheets::muzzleFlash.GetSpriteFrame(_direction));
    // The exchange gives false on the first step and true on the second, so the flash stays up in
    // between.
    return std::exchange(_wasShown, true);
}

// ---- Spent cases ----

Particle_shellcase::Particle_shellcase(const ParticleProps& props)
    : ParticleBase(props.start), _isLarge(props.type == ParticleProps::PARTICLE_SHELL_LARGE), _groundY(props.end.y),
      _dropHeight(int(props.end.y - props.start.y)), _angle(anyBetween(0, 360)), _spin(anyBetween(-10, 10)) {
    if (props.motion == ParticleProps::Dropped)
        return;
    // A case thrown up starts with an upward speed and a slight drift. The extra drop height makes
    // its later hop longer.
    _fall = anyBetween(-3, -1);
    _drift.x = anyBetween(-0.2, 0.2);
    _dropHeight += 30;
}

bool Particle_shellcase::Tick() {
    constexpr double fastestFall = 5;
    Obj_particleSprite& sheet = _isLarge ? sheets::largeCase : sheets::smallCase;
    _angle += _spin;
    // Maps the angle to a frame of the turning case: 90 degrees on a sheet of 8 frames is frame 2.
    _sprite.show(sheet.GetSpriteFrame(int(GLOBAL::NormalizeAngle(_angle) * sheet.frameCount() / 360)));
    _sprite->setPosition(_sprite->position() + _drift + Point{0, _fall});
    if (_fall < fastestFall)
        _fall += _hasBounced ? 0.05 : 0.1;

    if (_sprite->y() <= _groundY)
        return false;
    if (!_hasBounced)
        bounce();
    // A hop up the screen puts the case below its new ground line at once. Waiting for the fall to
    // grow from -1 back to 1 lets the hop finish first, which at 0.05 a step takes about 40 steps.
    if (_fall < 1)
        return false;
    rattle(_isLarge ? 0.15 : 0.05);
    return true;
}

void Particle_shellcase::bounce() {
    constexpr double stepsOfHop = 40;
    const Point heading = towards(anyBetween(0, 360));
    // The hop is wider across than up and down, to suit the flattened ground. With a drop height
    // of 50 its factor lies between 2 and 12.
    const Point hop = Point{heading.x * 1.4, heading.y} * (2 + anyBetween(0, _dropHeight * 0.2));
    _groundY += hop.y;
    // Spreads the hop over the 40 steps that the fall needs to turn round; this number and the
    // 0.05 in Tick() belong together.
    _drift = hop * (1 / stepsOfHop);
    _fall = -1;
    _spin = anyBetween(-10, 10);
    _hasBounced = true;
    rattle(_isLarge ? 0.2 : 0.1);
}

void Particle_shellcase::rattle(double volume) const {
    SOUNDS::Play("attack_shell_" + std::to_string(1 + platform::Random::shared().below(5)), {.volume = volume});
}

// ---- Debris ----

Particle_debris::Particle_debris(const ParticleProps& props)
    : ParticleBase(props.start), _sheet(debrisOf(props.reference)), _ground(props.start),
      _heading(towards(props.angle)), _speed(0.8 * props.speed), _height(props.height), _weight(props.weight),
      _theme(platform::Random::shared().below(4)) {}

bool Particle_debris::Tick() {
    constexpr int lastFrame = 11;
    // Moves on every second call only.
    if (_ticks++ % 2 != 0)
        return false;
    move();
    if (_speed == 0 && _height == 0) {
        leaveImprint(ParticleProps::PARTICLE_DEBRIS_1, _theme, int(_frame));
        return true;
    }
    _sprite.show(_sheet.GetSpriteFrame(int(_frame)));
    _sprite->setPosition(_ground - Point{0, _height});
    // The tumbling slows with the piece: one frame a move at speed 6, half a frame at speed 3. The
    // frames go round from 1, leaving out frame 0.
    _frame += _speed / 6;
    if (_frame > lastFrame)
        _frame = 1;
    return false;
}

void Particle_debris::move() {
    _fall += 0.1 + _weight / 5;
    // Bounces when this move would reach the ground, provided it falls and flies fast enough. A
    // fall of 4 then turns into a rise of 1.
    const bool bounces = _height < _fall && _fall > 0.5 && _speed > 2;
    if (bounces)
        _fall *= -0.25;
    // Loses 4 percent, but at least 0.2, so that the speed really reaches 0, which Tick() waits
    // for. Speed 10 drops to 9.6, speed 1 to 0.8.
    _speed = std::max(0.0, _speed - std::max(_speed * 0.04, 0.2));
    // A height of 0 is final: a piece on the ground only slides on.
    _height = _height > 0 ? std::max(0.0, _height - _fall) : 0;
    _ground = _ground + _heading * _speed;
}

// ---- Blood and smoke ----

Particle_blood::Particle_blood(const ParticleProps& props) : ParticleBase(props.start), _props(props) {
    _props.end = anywhereAround(props.start, anyBetween(0, props.radius));
    _sprite.show(redDot());
}

bool Particle_blood::Tick() {
    // The last step yields exactly 1, which the comparisons below rely on. A duration of 0 lands
    // at once without a division.
    const double share = ++_ticks < _props.duration ? _ticks / _props.duration : 1;
    // A parabola that is 0 at both ends and reaches the full height halfway; for height 25 it
    // gives 18.75 at a quarter of the way.
    const double lift = 4 * share * (1 - share) * _props.height;
    _sprite->setPosition(_props.start + (_props.end - _props.start) * share - Point{0, lift});
    if (share == 1)
        leaveImprint(ParticleProps::PARTICLE_BLOOD, _props.theme, 0);
    return share == 1;
}

Particle_smoke::Particle_smoke(const ParticleProps& props) : ParticleBase(props.start) {
    struct Motion {
        double leastRise, mostRise, leastWind, mostWind;
    };
    constexpr Motion motions[] = {
        {0.15, 0.2, 0.01, 0.06}, {0.6, 1, 0.05, 0.2}, {1, 1.5, 0.05, 0.2}, {-0.1, 0.1, -0.1, 0.1}};
    constexpr double startDistance = 4;
    constexpr double scale = 0.25;

    // The rows follow the order of SmokeMotion, and numbers outside it are clamped to the nearest
    // row.
    const Motion& motion = motions[std::clamp<int>(props.motion, 0, ParticleProps::MOTION_ROCKET)];
    _place = anywhereAround(props.start, startDistance);
    _drift = {anyBetween(motion.leastWind, motion.mostWind), -anyBetween(motion.leastRise, motion.mostRise)};
    // One sway takes 800 steps, so a random phase in that range keeps puffs from swaying in
    // unison.
    _swayPhase = anyBetween(0, 800);
    _sprite->setScale(scale, scale);
}

bool Particle_smoke::Tick() {
    // A puff is the end of the explosion's film, where only its smoke is left.
    constexpr int firstFrame = 36;
    constexpr int frames = 6;
    constexpr int stepsPerFrame = 60;

    // The picture is refreshed on every fourth frame, while the place below moves on with each
    // step.
    if (GLOBAL::_frameNumber % 4 == 0) {
        const int sway = int(5 * std::sin((_ticks + _swayPhase) * std::numbers::pi / 400));
        _sprite->setPosition(PATHING::cut(_place + Point{double(sway), 0}));
        _sprite.show(sheets::explosion.GetSpriteFrame(firstFrame + _ticks / stepsPerFrame));
    }
    _place = _place + _drift;
    // Ends after 360 steps, by which time the film has gone from frame 36 to 41.
    return ++_ticks == frames * stepsPerFrame;
}
