/*
 * Gives declared functions of path finding, projectiles, effects, fire and the attack log a body
 * that does no work of its own. Each passes its own qualified name to `notBuiltYet`, and those
 * with a result then return an empty or neutral one, so callers have to cope with that.
 */
#include "battle/effects/AttackLogger.h"
#include "battle/effects/FX.h"
#include "battle/effects/Fire.h"
#include "battle/effects/Projectile.h"
#include "battle/paths/PATHING.h"
#include "core/NotBuiltYet.h"

void PATHING::Setup() {
    notBuiltYet("PATHING::Setup");
}
void PATHING::Tick() {
    notBuiltYet("PATHING::Tick");
}
void PATHING::RegisterBuilding(const platform::Rect&, BuildingBase&, bool) {
    notBuiltYet("PATHING::RegisterBuilding");
}
void PATHING::ResetBuildingCost() {
    notBuiltYet("PATHING::ResetBuildingCost");
}
std::optional<PATHINGobject> PATHING::cellUnder(Point) {
    notBuiltYet("PATHING::cellUnder");
    return {};
}
// No key means, as for a place that cannot be brought onto the grid, that the callback will not be
// called. The request is dropped on return.
std::optional<int> PATHING::GetPath(PathRequest) {
    notBuiltYet("PATHING::GetPath");
    return {};
}
void PATHING::removeTask(int, const platform::Tracked*) {
    notBuiltYet("PATHING::removeTask");
}
void PATHING::Clear() {
    notBuiltYet("PATHING::Clear");
}
// The default `block` of false and `to` as the target read as a clear line to its end. `wayPoints`
// stays empty even if the caller asked for them.
LineResult PATHING::LineOfSight(Point, Point to, const BuildingBase*, WayPoints) {
    notBuiltYet("PATHING::LineOfSight");
    return {.target = to};
}
void Projectiles::Setup() {
    notBuiltYet("Projectiles::Setup");
}
void Projectiles::Spawn(Shot) {
    notBuiltYet("Projectiles::Spawn");
}
void Projectiles::Tick() {
    notBuiltYet("Projectiles::Tick");
}
void Projectiles::Clear() {
    notBuiltYet("Projectiles::Clear");
}
void Projectile::Damage(int) {
    notBuiltYet("Projectile::Damage");
}
void FX::Setup() {
    notBuiltYet("FX::Setup");
}
// The result is null, so a caller has to check it before using the particle.
ParticleBase* FX::CreateParticle(const ParticleProps&) {
    notBuiltYet("FX::CreateParticle");
    return nullptr;
}
void FX::Tick() {
    notBuiltYet("FX::Tick");
}
void FX::Clear() {
    notBuiltYet("FX::Clear");
}
void FX::SetupEffects(const platform::Json&) {
    notBuiltYet("FX::SetupEffects");
}
void FX::Process() {
    notBuiltYet("FX::Process");
}
void FX::Push(GroundEffect) {
    notBuiltYet("FX::Push");
}
void Fire::Tick() {
    notBuiltYet("Fire::Tick");
}
void Fire::Clear() {
    notBuiltYet("Fire::Clear");
}
void AttackLogger::RegisterUnitDeath(bool, int) {
    notBuiltYet("AttackLogger::RegisterUnitDeath");
}
void AttackLogger::RegisterBuildingDamage(int, std::string) {
    notBuiltYet("AttackLogger::RegisterBuildingDamage");
}
