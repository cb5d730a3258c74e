/*
 * Builds combatants and units from what they are given; the remaining bodies of Combatant, Unit
 * and Units pass their own name to notBuiltYet and touch no state. Where a result is due they then
 * return an empty one, such as false, 0, null or an empty list, which says nothing about the
 * battle. Their parameters are unnamed because no body reads them.
 */
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/NotBuiltYet.h"

// The pointer itself decides _isSet, so a combatant made from a null unit counts as not set. The
// building side keeps whatever default its declaration gives it.
Combatant::Combatant(Unit* unit) : _unit(unit), _isSet(unit) {}
Combatant::Combatant(BuildingBase* building) : _building(building), _isSet(building) {}
// Type and group are copied out of the data, so they stay as they were at creation. The side is
// reduced to one flag: Side::Attacker sets _attacker, and any other side clears it. A unit starts
// visible and not marked as _mine, whichever side it is on.
Unit::Unit(int id, const Obj_unitData& data, Point at, Side side)
    : _id(id), _type(data.id), _group(data.group), _unitData(data), _attacker(side == Side::Attacker), _mine(false),
      _visible(true), _x(at.x), _y(at.y) {}
Unit::~Unit() = default;
bool Combatant::isStanding() const {
    notBuiltYet("Combatant::isStanding");
    return {};
}
platform::Point Combatant::centre() const {
    notBuiltYet("Combatant::centre");
    return {};
}
void Unit::FadeIn(Entry) {
    notBuiltYet("Unit::FadeIn");
}
bool Unit::Tick() {
    notBuiltYet("Unit::Tick");
    return {};
}
void Unit::Remove() {
    notBuiltYet("Unit::Remove");
}
void Unit::Clear() {
    notBuiltYet("Unit::Clear");
}
void Unit::Select() {
    notBuiltYet("Unit::Select");
}
void Unit::Deselect() {
    notBuiltYet("Unit::Deselect");
}
void Unit::Order(Point, OnArrival, Occasion) {
    notBuiltYet("Unit::Order");
}
void Unit::orderAttack(const Combatant&) {
    notBuiltYet("Unit::orderAttack");
}
UnitTypes::Stance Unit::GetStance() const {
    notBuiltYet("Unit::GetStance");
    return {};
}
bool Unit::SetStance(int) {
    notBuiltYet("Unit::SetStance");
    return {};
}
void Unit::WorkerAssign(BuildingBase&) {
    notBuiltYet("Unit::WorkerAssign");
}
void Unit::WorkerCancel(const BuildingBase&) {
    notBuiltYet("Unit::WorkerCancel");
}
void Unit::Retreat(Force) {
    notBuiltYet("Unit::Retreat");
}
bool Unit::OutOfBoundaryCheck() {
    notBuiltYet("Unit::OutOfBoundaryCheck");
    return {};
}
void Unit::Damage(int, const Combatant&) {
    notBuiltYet("Unit::Damage");
}
void Unit::Heal(int) {
    notBuiltYet("Unit::Heal");
}
void Unit::Kill(Remains) {
    notBuiltYet("Unit::Kill");
}
void Unit::setHP(int) {
    notBuiltYet("Unit::setHP");
}
void Unit::updateWeaponAbility() {
    notBuiltYet("Unit::updateWeaponAbility");
}
void Units::Setup() {
    notBuiltYet("Units::Setup");
}
// The result is a null pointer, so a caller has to test it before using the unit.
Unit* Units::Spawn(Point, int, int, const SpawnOptions&) {
    notBuiltYet("Units::Spawn");
    return {};
}
void Units::Tick() {
    notBuiltYet("Units::Tick");
}
void Units::DellectUnit(int) {
    notBuiltYet("Units::DellectUnit");
}
void Units::deleteUnit(Unit&) {
    notBuiltYet("Units::deleteUnit");
}
void Units::Clear() {
    notBuiltYet("Units::Clear");
}
bool Units::HasAttackers(Side) {
    notBuiltYet("Units::HasAttackers");
    return {};
}
int Units::AttackerCount(Side) {
    notBuiltYet("Units::AttackerCount");
    return {};
}
Units::Presence Units::HasAttackerTypeRetreating(Side, int) {
    notBuiltYet("Units::HasAttackerTypeRetreating");
    return {};
}
void Units::Data(const std::vector<ArmyRecord>&) {
    notBuiltYet("Units::Data");
}
// The list comes back empty, the same answer as for a side without units.
std::vector<ArmyRecord> Units::Export(Side) {
    notBuiltYet("Units::Export");
    return {};
}
void Units::healTick() {
    notBuiltYet("Units::healTick");
}
void Units::DeadBody(int, int, int, int, Keep) {
    notBuiltYet("Units::DeadBody");
}
void Units::Select(Unit&, Selection) {
    notBuiltYet("Units::Select");
}
void Units::Deselect() {
    notBuiltYet("Units::Deselect");
}
// The three overloads of Order report the same name, so the report alone does not tell whether a
// point, a building or a unit was the target.
bool Units::Order(Point) {
    notBuiltYet("Units::Order");
    return {};
}
bool Units::Order(BuildingBase&) {
    notBuiltYet("Units::Order");
    return {};
}
bool Units::Order(Unit&) {
    notBuiltYet("Units::Order");
    return {};
}
bool Units::OrderBunker(const BuildingBase&, const Unit::OnArrival&) {
    notBuiltYet("Units::OrderBunker");
    return {};
}
Units::ScrapSummary Units::UnitsScrapable() {
    notBuiltYet("Units::UnitsScrapable");
    return {};
}
bool Units::OrderJunkyard(const BuildingBase&, const Unit::OnArrival&) {
    notBuiltYet("Units::OrderJunkyard");
    return {};
}
// An empty list reads as no target in the area, so a caller that loops over the result does
// nothing.
std::vector<Units::Found> Units::FindTargets(const AreaQuery&) {
    notBuiltYet("Units::FindTargets");
    return {};
}
void Units::LoadAIType() {
    notBuiltYet("Units::LoadAIType");
}
void Units::ChangeAIType() {
    notBuiltYet("Units::ChangeAIType");
}
