/*
 * Owns the shots in flight in one list: `Spawn` appends, `Tick` steps them and drops the finished
 * ones, `Clear` drops all. The queries hand out plain pointers into that list, which last only
 * until a later `Tick` or `Clear` destroys the shot.
 */
#include "battle/effects/Projectiles.h"

#include "battle/effects/EffectsAtlas.h"
#include "battle/effects/Projectile.h"
#include "battle/effects/TickAndSweep.h"
#include "battle/paths/GridPoints.h"

namespace {

std::vector<std::unique_ptr<Projectile>> inFlight;

} // namespace

void Projectiles::Setup() {
    effectsAtlas();
}

void Projectiles::Spawn(Shot shot) {
    inFlight.push_back(std::make_unique<Projectile>(std::move(shot)));
}

void Projectiles::Tick() {
    tickAndSweep(inFlight);
    _activity = !inFlight.empty();
}

void Projectiles::Clear() {
    inFlight.clear();
}

int Projectiles::count() {
    return int(inFlight.size());
}

// A shot that finishes leaves a null slot until the sweep at the end of `Tick`, so a query made
// during a step has to skip it.
std::vector<Projectile*> Projectiles::targetable(bool attacker) {
    std::vector<Projectile*> found;
    for (const auto& projectile : inFlight)
        if (projectile && projectile->data().maxHealth > 0 && projectile->isAttacker() == attacker)
            found.push_back(projectile.get());
    return found;
}

std::vector<Projectiles::Found> Projectiles::FindTargets(platform::Point from, double range, bool attacker) {
    std::vector<Found> found;
    for (Projectile* projectile : targetable(attacker)) {
        const double distance = PATHING::QuickDistance(from, projectile->position());
        if (projectile->health() > 0 && distance <= range)
            found.push_back({projectile, distance});
    }
    return found;
}
