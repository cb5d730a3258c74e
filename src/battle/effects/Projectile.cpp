/*
 * Flies a shot from its start to its aim and sets off PerformHit on arrival. The constructor fixes
 * the path, including the stray, and prepares the picture; after that each Tick() moves, tests for
 * arrival and draws. The distance travelled drives it all: its share of the whole gives the arc's
 * height, the flame's frame and the shift from the shooter's figure to the target's. Tick()
 * returns true when the projectile is finished.
 */
#include "battle/effects/Projectile.h"

#include "base/yard/Switching.h"
#include "battle/effects/EffectsAtlas.h"
#include "battle/effects/Hit.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/Bonus.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "display/TextureManager.h"
#include "features/ranks/RankRecords.h"
#include "features/weapons/SignetSystem.h"
#include "platform/foundation/Random.h"

#include <algorithm>
#include <utility>

namespace {

/// A flame is the explosion's film, small and drifting. It is this far into it where it hits, and flies on to its end.
constexpr double flameGrowthAtAim = 0.45;
constexpr int flameFrames = 46;
constexpr double flameScale = 0.2727;
constexpr int stepsPerFlameFrame = 5;

/// How high an arc is in its middle, besides a tenth of its length. 0 for what flies straight.
double arcOf(ProjectileType type) {
    using enum ProjectileType;
    return type == GRENADE ? 50 : type == ROCKET || type == ROCKET_FAST ? 20 : 0;
}

/// The ground is seen from the side, so a shot strays only half as far up and down.
platform::Point strayOf(double scatter) {
    // A scatter of 40 strays by up to 20 pixels to the sides and 10 up and down.
    if (scatter <= 0)
        return {};
    platform::Random& chance = platform::Random::shared();
    return {scatter * (0.5 - chance.next()), scatter * (0.5 - chance.next()) / 2};
}

/// How far the unit's figure stands from its place.
platform::Point besideOf(const Unit* unit) {
    return unit ? unit->figurePosition() - unit->position() : platform::Point{};
}

} // namespace

// The parameter is moved from first, so the rest reads _shot. calcuMaxSpeed() needs _shot and
// _data, which must be declared before _maxSpeed.
Projectile::Projectile(Shot shot)
    : _shot(std::move(shot)), _data(projectileData(_shot.type)), _maxSpeed(calcuMaxSpeed()),
      _besideStart(besideOf(_shot.sourceUnit.get())), _besideAim(besideOf(_shot.targetUnit.get())),
      _health(_data.maxHealth), _sprite(_shot.start) {
    // The stray goes in before the line is measured, so distance and heading already lead to the
    // strayed aim.
    _shot.aim = _shot.aim + strayOf(_data.targetRandomize);
    const platform::Point line = _shot.aim - _shot.start;
    _totalDistance = line.length();
    if (_totalDistance > 0)
        _heading = {line.x / _totalDistance, line.y / _totalDistance};
    makeSprite();
    SOUNDS::PlayFromPack(_data.soundPack, WeaponSound::Fire);
}

bool Projectile::Tick() {
    ++_frame;
    // Both are as of before this step's move.
    const double remaining = _totalDistance - _travelled;
    const double share = _totalDistance > 0 ? _travelled / _totalDistance : 1;
    Move(share);

    // Shot down before arrival, it ends without a hit. Types with no maximum health start at 0 and
    // are exempt.
    if (_data.maxHealth > 0 && _health == 0)
        return true;
    if (hasArrived(remaining)) {
        // A flame keeps arriving while it burns on, but may do its damage just once.
        if (!std::exchange(_performedHit, true))
            PerformHit(_shot, position(), _besideAim);
        // A flame flies on to about 2.2 times its distance, where its film ends. With no distance
        // the share would stay at 1 and it would never end, hence the check.
        const bool burnsOn = _shot.type == ProjectileType::FIRE && _totalDistance > 0 && share * flameGrowthAtAim < 1;
        if (!burnsOn)
            return true;
    }
    Render(share);
    return false;
}

void Projectile::Damage(int amount) {
    // Health cannot fall below 0, and a negative amount does not heal.
    _health -= std::clamp(amount, 0, _health);
}

double Projectile::calcuMaxSpeed() const {
    const double speed = _data.maxSpeed + platform::Random::shared().between(0, 2);
    // Grenades alone go on to the rank and emblem bonuses, which are looked up for the mortar
    // building.
    if (_shot.type != ProjectileType::GRENADE)
        return speed;
    const BonusQuery mortar{Ability::ProjectileSpeed, BonusQuery::GROUP_BUILDING, numberOf(BuildingType::Mortar)};
    const int position = SignetSystem::getPostionByBuildType(mortar.type);
    return MilitaryRankManager::getAddAblityResult(mortar, speed) +
           SignetSystem::calcuEmblemInUse(BASE::_baseID, position, SignetSystem::ABILITY_PARTICLESPD, 0);
}

void Projectile::makeSprite() {
    // The picture runs between the figures, not their places on the ground, so its angle matches
    // the path that is seen.
    const platform::Point start = _shot.start + _besideStart, end = _shot.aim + _besideAim, line = end - start;
    _sprite->setRotation(std::atan2(line.y, line.x));
    if (_shot.type == ProjectileType::FIRE)
        return _sprite->setScale(flameScale, flameScale);
    if (_shot.type == ProjectileType::BULLET_PRISIMTOWER) {
        // This beam spans the whole line as one picture, so it stands in the middle and Render()
        // leaves it there.
        _sprite->setPosition((start + end) * 0.5);
        const std::string name =
            "prisimtower_bullet" + std::to_string(_shot.sourceBuilding ? _shot.sourceBuilding->_id : 0);
        return _sprite.show(TextureManager::getPrisimTowerBullet(name, start, end));
    }
    const platform::AtlasPtr atlas = effectsAtlas();
    const platform::TexturePtr picture = atlas ? atlas->texture(std::string(_data.image)) : nullptr;
    // Her tracer is long: it begins at the muzzle, where the others have their middle.
    if (picture && _shot.type == ProjectileType::BULLET_KESSARA)
        picture->setPivot({-picture->width() / 2, 0});
    _sprite.show(picture);
}

void Projectile::Move(double share) {
    _speed = std::min(_speed + _data.acceleration, _maxSpeed);
    _travelled += _speed;
    // A grenade over 300 pixels rises to 50 + 30 = 80 in the middle.
    if (const double arc = arcOf(_shot.type); arc > 0)
        _z = std::sin(share * std::numbers::pi) * (arc + _totalDistance / 10);
}

bool Projectile::hasArrived(double remaining) const {
    // Arrived once this step's move covers what remained, with 2 pixels to spare unless a building
    // is the target. At speed 8 with 9 left, a shot at a unit lands now, one at a building a step
    // later.
    return remaining <= _speed + (_shot.targetBuilding ? 0 : 2);
}

void Projectile::Render(double share) {
    if (!GLOBAL::_render || _shot.type == ProjectileType::BULLET_PRISIMTOWER)
        return;
    // Blends the two offsets; the limits matter for flames, whose share grows beyond 1.
    const platform::Point beside = _besideStart * std::max(1 - share, 0.0) + _besideAim * std::min(share, 1.0);
    _sprite->setPosition(PATHING::cut(position() + beside - platform::Point{0, _z}));
    if (_shot.type != ProjectileType::FIRE || _frame % stepsPerFlameFrame != 0)
        return;
    // At the aim, a share of 1 gives 20, so the 20th frame shows. While the result is still 0, the
    // flame has no picture.
    const int frame = std::min(int(share * flameGrowthAtAim * flameFrames), flameFrames);
    _sprite.show(frame > 0 ? sheets::explosion.GetSpriteFrame(frame - 1) : nullptr);
}
