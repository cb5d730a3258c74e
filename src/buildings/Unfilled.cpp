/*
 * Gives the building classes and their helpers bodies that do next to nothing: void methods are
 * empty, and those with a result return a value-initialised one. For a caller that means zero,
 * false, an empty string, a null pointer or an empty optional, whatever was passed in or set
 * before. State does not travel between the methods, so a setter has no effect on the getter
 * beside it. Several of these methods also have bodies in StatusIcon.cpp, BuildingProducer.cpp and
 * BuildingResource.cpp, and one program can link only one definition of each.
 */
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "buildings/DeliveryTrips.h"
#include "buildings/StatusIcon.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/BuildingTower.h"
#include "buildings/kinds/BuildingTrap.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/Mortar.h"
#include "buildings/kinds/PowerPlant.h"
#include "buildings/kinds/PrismTower.h"
#include "core/NotBuiltYet.h"
#include "dispatch/BuildingExchanges.h"
#include "platform/scene/SceneNode.h"
#pragma GCC diagnostic ignored "-Wunused-parameter"
using platform::Point;
// Makes the name a complete type here, which C++ needs wherever an object of it is destroyed,
// defaulted destructors included. GroundMarks.h cannot be included beside it, as the class would
// then be defined twice.
class GroundMarks {};
// The same holds for MoveBar.h: this definition and that header exclude each other within one
// source file.
class MoveBar {};
// Members are initialised in the order the class declares them, not in the order of this list.
// _class reads _buildingProps, so that must be declared before it, and footprint() runs on a
// half-built object and may use only what is already set. The int cast drops a fraction: a
// footprint height of 75 gives a _middle of 37.
BuildingBase::BuildingBase(BuildingType type)
    : _buildingProps(BuildingCatalogue::of(type)), _type(type), _class(_buildingProps.type),
      _middle(int(footprint().height / 2)), _trips(10), _mc(platform::SceneNode::create()) {}
BuildingBase::~BuildingBase() = default;
Building46::~Building46() = default;
// Runs no code of its own; what ends with the choice is its press point and its Tracked base.
BuildingProducer::RallyChoice::~RallyChoice() = default;

// The record is not read, so a building keeps the state its constructor gave it.
void BuildingBase::Setup(const BuildingRecord& record, Arrival arrival) {}
// Returns a fresh record that carries nothing of the building, not even its type.
BuildingRecord BuildingBase::Export() const {
    return {};
}
void BuildingBase::Clean() {}
std::string BuildingBase::name() const {
    return {};
}
std::string BuildingBase::Description() const {
    return {};
}
// Zero here and in y(), independent of position(), which makes its own default Point.
int BuildingBase::x() const {
    return {};
}
int BuildingBase::y() const {
    return {};
}
Point BuildingBase::position() const {
    return {};
}
Point BuildingBase::gridPoint() const {
    return {};
}
Point BuildingBase::footprintCentre() const {
    return {};
}
// The point is dropped, so position() answers the same before and after.
void BuildingBase::setPosition(Point position) {}
void BuildingBase::setGridPoint(Point point) {}
// Leaves the path grid untouched for either kind of ground.
void BuildingBase::GridCost(Ground ground) {}
// Derived classes that call this base tick first get no shared work from it, only their own.
void BuildingBase::Tick() {}
void BuildingBase::TickFast() {}
void BuildingBase::Constructed(std::int64_t credits) {}
void BuildingBase::Upgraded(std::int64_t credits) {}
// Zero for any query, so a sum over buildings gains nothing from this one.
int BuildingBase::PowerUsage(PowerQuery query) const {
    return {};
}
// Hit points stay as they are, whatever the amount.
void BuildingBase::Damage(int amount) {}
void BuildingBase::Disable(int frames, int amount) {}
void BuildingBase::Repair() {}
void BuildingBase::Repaired() {}
int BuildingBase::getRepairTime() const {
    return {};
}
void BuildingBase::updateBufEffect() {}
// False on each call, and no state changes with it.
bool BuildingBase::Upgrade() {
    return {};
}
void BuildingBase::UpgradeB() {}
void BuildingBase::InstantUpgrade(Afterwards afterwards) {}
// A price of 0 here is just the value-initialised integer and says nothing about the level.
std::int64_t BuildingBase::InstantUpgradeCost() const {
    return {};
}
void BuildingBase::UpgradeCancel() {}
void BuildingBase::BuildCancel() {}
void BuildingBase::Recycle() {}
void BuildingBase::UpgradeCancelB() {}
void BuildingBase::BuildCancelB() {}
void BuildingBase::RecycleB() {}
bool BuildingBase::RecycleC() {
    return {};
}
void BuildingBase::DroneNeeded(Resource resource, std::int64_t amount) {}
void BuildingBase::DroneDropoff(Resource resource) {}
void BuildingBase::DroneCollected(Resource resource) {}
void BuildingBase::Help() {}
int BuildingBase::HelpB() {
    return {};
}
void BuildingBase::Update(Force force) {}
void BuildingBase::computeDepth() {}
void BuildingBase::changeColor() {}
void BuildingBase::showFootprint() {}
void BuildingBase::hideFootprint() {}
void BuildingBase::ShowRange() {}
void BuildingBase::HideRange() {}
void BuildingBase::BlockClicks() {}
void BuildingBase::UnblockClicks() {}
void BuildingBase::stopSelectEffect() {}
void BuildingBase::FollowMouse() {}
void BuildingBase::setBuildingPos(Point position) {}
void BuildingBase::Place() {}
void BuildingBase::processBuildingPlace(const BuildingRecord& record) {}
void BuildingBase::Cancel() {}
void BuildingBase::withdraw() {}
void BuildingBase::StartMove() {}
void BuildingBase::updatePosInMovingInRow(int dx, int dy) {}
void BuildingBase::moveOk() {}
void BuildingBase::moveOkFanhui(const BuildingRecord& record) {}
void BuildingBase::moveRefused() {}
void BuildingBase::startMoveInRow() {}
void BuildingBase::rotateBuildingsInRow() {}
void BuildingBase::arrangeBuildingsInRow() {}
void BuildingBase::PlaceB() {}
void BuildingBase::Destroyed() {}
// For an enum, empty braces give the enumerator with value 0, or an unnamed zero if there is none.
BuildingState BuildingBase::artState() const {
    return {};
}
Point BuildingBase::firstPosition() const {
    return {};
}
void BuildingBase::CatchupAdd() {}
void BuildingBase::Render(BuildingState state, Force force) {}
void BuildingBase::TakeLoot(Resource resource, std::int64_t amount, From from) {}
// BuildingLoot::PickWorker calls this and GridCost before it resets the path costs; with these
// bodies the building stays on the map and in the grid.
void BuildingBase::leaveMap() {}
void BuildingBase::readHitPoints(const BuildingRecord& record) {}
void BuildingBase::resumeWork() {}
void BuildingBase::takeRole() {}
void BuildingBase::advanceRepair() {}
void BuildingBase::advanceWork() {}
void BuildingBase::WorkerAssign() {}
bool BuildingBase::canHaveWorker() const {
    return {};
}
void BuildingBase::raiseLevelCounters() const {}
void BuildingBase::CatchupRemove() {}
void BuildingBase::updateFastList() {}
// Zero, so a caller that divides by the full hit points has to test for it.
int BuildingBase::fullHitPoints() {
    return {};
}
void BuildingBase::logDestruction() const {}
void BuildingBase::explode() {}
void BuildingBase::startSelectEffect() {}
void BuildingBase::listenToPointer() {}
void BuildingBase::Mousedown() {}
void BuildingBase::buildingClick(Point point) {}
void BuildingBase::checkUnderClick(Point point) {}
void BuildingBase::takeTap(Point point, bool handedOn) {}
void BuildingBase::DisableClicks() {}
void BuildingBase::stopOtherTouch() {}
void BuildingBase::startTouch() {}
void BuildingBase::testPlace() {}
void BuildingBase::sendBuildingPlace() {}
void BuildingBase::endPlacing() {}
void BuildingBase::lift() {}
void BuildingBase::startDrag(Point point) {}
void BuildingBase::moveProcess(Point point) {}
void BuildingBase::stopDrag() {}
// False even after moveProcess, since no drag is recorded.
bool BuildingBase::hasMoved() const {
    return {};
}
void BuildingBase::sendMove() {}
void BuildingBase::moveCancel() {}
void BuildingBase::putDown() {}
void BuildingBase::endMove() {}
// Returns a null shared_ptr for any type, so a caller has to test the result before using it.
std::shared_ptr<BuildingBase> Buildings::make(BuildingType type) {
    return {};
}
void Buildings::keep(BuildingBase& building) {}
void Buildings::release(BuildingBase& building) {}
void Buildings::Clear() {}
std::string Buildings::nameOf(BuildingType type) {
    return {};
}
std::string Buildings::descriptionOf(BuildingType type) {
    return {};
}
// Returns 0.0 and ignores the level and the building, so a null building does no harm in this
// body.
double Buildings::GetProperty(BuildingType type, BuildingStat stat, int level, BuildingBase* building) {
    return {};
}
void Buildings::updateBuildEffect() {}
// A limit of 0, which a caller comparing counts with it reads as no building allowed.
int Buildings::getQuantityLimitOfBld(BuildingType type) {
    return {};
}
int Buildings::getQuantityLimitOfBldAndLv(BuildingType type, int centreLevel) {
    return {};
}
// A null pointer for any quality, to be tested before it is dereferenced.
const platform::ColorMatrix* Buildings::getColorFilter(int quality) {
    return {};
}
void Buildings::Show() {}
void Buildings::Show(BuildingType type) {}
void DeliveryTrips::DroneNeeded(Resource resource, std::int64_t amount) {}
void DeliveryTrips::DroneBait(Resource resource, int trips) {}
// Returns an empty optional, which is distinct from any Resource, even one with value 0.
std::optional<Resource> DeliveryTrips::DronePickup() {
    return {};
}
std::optional<Resource> DeliveryTrips::DroneCollect() {
    return {};
}
void DeliveryTrips::arrive(Resource resource) {}
void DeliveryTrips::DroneFail(Resource resource) {}
// False even when no trip was ever asked for.
bool DeliveryTrips::allDelivered() const {
    return {};
}
// BuildingLoot::DroneCollected calls Clean only when this is true, so with this body the loot is
// never cleaned away by its drones.
bool DeliveryTrips::allCollected() const {
    return {};
}
// False even straight after show(true), as no node is made.
bool StatusIcon::isShown() const {
    return {};
}
void StatusIcon::show(bool shown) {}
void BuildingProducer::StartProduction() {}
void BuildingProducer::Spawn(int unitType, int unitId) {}
void BuildingProducer::FinishNow(std::span<const FinishedUnit> units) {}
// Zero for any unit type, so a countdown set from it would start already finished.
int BuildingProducer::productionSeconds(int unitType) const {
    return {};
}
int BuildingProducer::getRemainingQueueTime() const {
    return {};
}
std::int64_t BuildingProducer::CostToFinishQueue() const {
    return {};
}
std::string BuildingProducer::Description() const {
    return {};
}
void BuildingProducer::Tick() {}
void BuildingProducer::SetRallyPoint() {}
void BuildingProducer::ShowRallyPoint() {}
void BuildingProducer::HideRallyPoint() {}
// Refuses every point, so code that asks first will not accept a rally point.
bool BuildingProducer::IsValidRallyPoint(Point point) {
    return {};
}
void BuildingProducer::readRecord(const BuildingRecord& record) {}
void BuildingProducer::writeRecord(BuildingRecord& record) const {}
// False without asking the base class.
bool BuildingProducer::hasTimedWork() const {
    return {};
}
void BuildingProducer::chooseRallyPoint(Point release) {}
int BuildingResource::GetHourlyProduction() const {
    return {};
}
int BuildingResource::secondsUntilFull() const {
    return {};
}
void BuildingResource::StartProduction() {}
void BuildingResource::sendBank() {}
void BuildingResource::Bank(MetalAndOil gains, int stored) {}
std::string BuildingResource::Description() const {
    return {};
}
// Zero whatever the scale, so a bar drawn from it stays empty.
int BuildingResource::PercentFullPixels(int scale) const {
    return {};
}
void BuildingResource::Tick() {}
void BuildingResource::Constructed(std::int64_t credits) {}
void BuildingResource::Upgraded(std::int64_t credits) {}
void BuildingResource::Repair() {}
void BuildingResource::Update(Force force) {}
void BuildingResource::readRecord(const BuildingRecord& record) {}
void BuildingResource::writeRecord(BuildingRecord& record) const {}
void BuildingResource::Destroyed() {}
void BuildingResource::Produce() {}
void BuildingResource::showBankEffect(std::int64_t amount) {}
// Returns 0 and not the range passed in. GroundMarks draws no circle for a range of 0.
int BuildingTower::AdjustTowerRange(int range, BuildingType type) {
    return {};
}
std::string BuildingTower::Description() const {
    return {};
}
void BuildingTower::TickAttack() {}
void BuildingTower::Constructed(std::int64_t credits) {}
void BuildingTower::Upgraded(std::int64_t credits) {}
void BuildingTower::updateBufEffect() {}
void BuildingTower::Update(Force force) {}
void BuildingTower::FollowMouse() {}
void BuildingTower::Props() {}
void BuildingTower::setRange(int range) {}
// False, so a tower here never reports a shortage, whatever PowerUsage says.
bool BuildingTower::lacksPower() const {
    return {};
}
void BuildingTrap::Tick() {}
void BuildingTrap::TickAttack() {}
void BuildingTrap::readRecord(const BuildingRecord& record) {}
void BuildingTrap::writeRecord(BuildingRecord& record) const {}
BuildingState BuildingTrap::artState() const {
    return {};
}
void Building22::UnitEnter(Unit& unit) {}
std::string Building22::Description() const {
    return {};
}
void Building20::setChangeLevel(int level) {}
void Building6::sendOverdrive() {}
void Building6::ToggleOverdrive(bool on) {}
std::string Building6::Description() const {
    return {};
}
// Zero with or without overdrive, as setOverdrive stores nothing.
int Building6::PowerProduced() const {
    return {};
}
void Building6::Tick() {}
void Building6::Upgraded(std::int64_t credits) {}
void Building6::readRecord(const BuildingRecord& record) {}
void Building6::writeRecord(BuildingRecord& record) const {}
void Building6::Destroyed() {}
void Building6::setOverdrive(bool on) {}
void Building6::wearOut() {}
void Building46::setLightPowerNum(int power) {}
void Building46::removePowerLine() {}
void Building46::Tick() {}
void Building46::processBuildingPlace(const BuildingRecord& record) {}
void Building46::LightTowerToLightTower() {}
void Building46::endPreview() {}
// A default Point, not one derived from the building's position.
Point Building46::muzzle() const {
    return {};
}
void Building46::createPowerLine(Point to) {}
// Passes the name on to notBuiltYet. The methods above do not, so a call to one of them leaves no
// notice.
void unfilledBuildings() {
    notBuiltYet("BuildingBase");
}
