/*
 * Gives functions of BASE, GRID, QUESTS, UPDATES, BaseExchanges and BattleExchanges bodies that
 * pass their own qualified name to notBuiltYet. Where a result is declared, a value-initialised
 * one follows: false, 0, null or empty for the plain types. No argument is read, so the result
 * does not depend on what the caller passes. BASE::Save alone also changes state, by raising a
 * counter. The five GRID functions here have the same signatures as those in GRID.cpp, so one
 * program can link only one of the two sets.
 */
#include "base/BASE.h"
#include "base/GRID.h"
#include "base/QUESTS.h"
#include "base/UPDATES.h"
#include "core/NotBuiltYet.h"
#include "dispatch/CommunicateWatcher.h"
#include "shared.pb.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-parameter"

auto BASE::LoadBase(const std::string& baseId, Mode mode) -> void { notBuiltYet("BASE::LoadBase"); }
auto BASE::LoadBaseB() -> void { notBuiltYet("BASE::LoadBaseB"); }
auto BASE::Setup() -> void { notBuiltYet("BASE::Setup"); }
auto BASE::Load(const std::string& baseId) -> void { notBuiltYet("BASE::Load"); }
auto BASE::Cleanup() -> void { notBuiltYet("BASE::Cleanup"); }
auto BASE::friendVisitedSucc(const BaseObject& base) -> void { notBuiltYet("BASE::friendVisitedSucc"); }
auto BASE::BeginAttack(Mode mode, StormCard card) -> void { notBuiltYet("BASE::BeginAttack"); }
auto BASE::attackProcess() -> void { notBuiltYet("BASE::attackProcess"); }
auto BASE::loadProcess(const BaseRecord& record) -> void { notBuiltYet("BASE::loadProcess"); }
// The report comes before the return, so the name has been passed on by the time the caller gets
// its empty string.
auto BASE::BaseNameWithRank() -> std::string { notBuiltYet("BASE::BaseNameWithRank"); return {}; }
auto BASE::Build(const BaseRecord& record) -> void { notBuiltYet("BASE::Build"); }
auto BASE::Process() -> void { notBuiltYet("BASE::Process"); }
auto BASE::GetCST() -> double { notBuiltYet("BASE::GetCST"); return {}; }
// The counter rises on each call that gets past notBuiltYet, whatever over and urgency say. Code
// that watches _saveCounterA can thus tell that a save was asked for, though no request is sent
// from here.
auto BASE::Save(int over, Urgency urgency) -> void { notBuiltYet("BASE::Save"); ++_saveCounterA; }
auto BASE::Tick() -> void { notBuiltYet("BASE::Tick"); }
auto BASE::SaveB() -> bool { notBuiltYet("BASE::SaveB"); return {}; }
auto BASE::saveProcess(const SaveAnswer& answer) -> void { notBuiltYet("BASE::saveProcess"); }
auto BASE::saveFailed() -> void { notBuiltYet("BASE::saveFailed"); }
auto BASE::updateSaveProcess(const UpdateSaveAnswer& answer) -> void { notBuiltYet("BASE::updateSaveProcess"); }
// False, as from reportsChanges below, so a caller that asks first takes its branch for not
// saving.
auto BASE::CanSave() -> bool { notBuiltYet("BASE::CanSave"); return {}; }
auto BASE::reportsChanges() -> bool { notBuiltYet("BASE::reportsChanges"); return {}; }
// False even for 0 metal and 0 oil, since neither amount is compared with a stock.
auto BASE::CanAfford(std::int64_t metal, std::int64_t oil) -> bool { notBuiltYet("BASE::CanAfford"); return {}; }
// Asked for 500, it takes nothing from a stock and answers 0. ChargeEach takes nothing either, and
// answers false.
auto BASE::Charge(Resource resource, std::int64_t amount) -> std::int64_t { notBuiltYet("BASE::Charge"); return {}; }
auto BASE::ChargeEach(std::int64_t metal, std::int64_t oil) -> bool { notBuiltYet("BASE::ChargeEach"); return {}; }
// The answer is 0 for an amount of 1 as for 1000000, and no stock grows.
auto BASE::Fund(Resource resource, std::int64_t amount, Funding funding) -> std::int64_t { notBuiltYet("BASE::Fund"); return {}; }
auto BASE::FundEach(std::int64_t metal, std::int64_t oil) -> void { notBuiltYet("BASE::FundEach"); }
auto BASE::setStock(Resource resource, std::int64_t amount) -> void { notBuiltYet("BASE::setStock"); }
auto BASE::setCredit(std::int64_t credits) -> void { notBuiltYet("BASE::setCredit"); }
auto BASE::GetResTopupAmount(BuildingType type, int costIndex) -> std::int64_t { notBuiltYet("BASE::GetResTopupAmount"); return {}; }
auto BASE::TopupResources(BuildingType type, int costIndex) -> void { notBuiltYet("BASE::TopupResources"); }
auto BASE::SaveDeltaResources() -> void { notBuiltYet("BASE::SaveDeltaResources"); }
auto BASE::CleanDeltaResources() -> void { notBuiltYet("BASE::CleanDeltaResources"); }
auto BASE::CalcResources() -> void { notBuiltYet("BASE::CalcResources"); }
auto BASE::CalcHourlyResource(BuildingType type) -> std::string { notBuiltYet("BASE::CalcHourlyResource"); return {}; }
auto BASE::CalcBaseValue() -> std::int64_t { notBuiltYet("BASE::CalcBaseValue"); return {}; }
auto BASE::BaseLevel() -> LevelRecord { notBuiltYet("BASE::BaseLevel"); return {}; }
// Null for each id, so callers must test the pointer. JUNKYARD::ConfirmPopup does so through a
// Weak: its button then skips OrderJunkyard, but still deselects the units and moves on to the
// next pop-up.
auto BASE::getBuilding(int id) -> BuildingBase* { notBuiltYet("BASE::getBuilding"); return {}; }
// An empty vector: a loop over it runs zero times, but front() or [0] on it would be undefined
// behaviour.
auto BASE::getBuildingsByType(BuildingType type) -> std::vector<BuildingBase*> { notBuiltYet("BASE::getBuildingsByType"); return {}; }
auto BASE::yard() -> std::vector<StandingBuilding> { notBuiltYet("BASE::yard"); return {}; }
// The map is not walked and the member pointer is not called, so no building gets its tick through
// here.
auto BASE::tickEach(const BuildingMap& buildings, void (BuildingBase::*tick)()) -> void { notBuiltYet("BASE::tickEach"); }
auto BASE::IsProducerType(BuildingType type) -> bool { notBuiltYet("BASE::IsProducerType"); return {}; }
auto BASE::IsAcademyType(BuildingType type) -> bool { notBuiltYet("BASE::IsAcademyType"); return {}; }
auto BASE::TallyBuilding(BuildingType type, int step) -> void { notBuiltYet("BASE::TallyBuilding"); }
auto BASE::WallIntersects(platform::Point from, platform::Point to) -> bool { notBuiltYet("BASE::WallIntersects"); return {}; }
auto BASE::BuildingStorageAdd(BuildingType type) -> void { notBuiltYet("BASE::BuildingStorageAdd"); }
// False agrees with the 0 from BuildingStorageCount: nothing is stored, so nothing can be taken
// out. A call to BuildingStorageAdd does not change either answer.
auto BASE::BuildingStorageRemove(BuildingType type) -> bool { notBuiltYet("BASE::BuildingStorageRemove"); return {}; }
auto BASE::BuildingStorageCount(BuildingType type) -> int { notBuiltYet("BASE::BuildingStorageCount"); return {}; }
// Whether this reads as allowed or refused depends on the defaults of Permission itself.
// CanUpgrade answers with the same default value.
auto BASE::CanBuild(BuildingType type) -> Permission { notBuiltYet("BASE::CanBuild"); return {}; }
auto BASE::CanUpgrade(const BuildingBase& building) -> Permission { notBuiltYet("BASE::CanUpgrade"); return {}; }
auto BASE::addBuildingB(BuildingType type, Placing placing) -> BuildingBase* { notBuiltYet("BASE::addBuildingB"); return {}; }
// An empty shared_ptr, where addBuildingB gives a null raw pointer; both need a test before they
// are dereferenced.
auto BASE::addBuildingC(BuildingType type) -> std::shared_ptr<BuildingBase> { notBuiltYet("BASE::addBuildingC"); return {}; }
auto BASE::BuildBlockers(const BuildingBase& building, GroundTest test) -> bool { notBuiltYet("BASE::BuildBlockers"); return {}; }
auto BASE::BuildingSelect(BuildingBase& building, Info info, std::optional<platform::Point> tap) -> void { notBuiltYet("BASE::BuildingSelect"); }
// Leaves the selection as it is. BuildingInfo::close, which calls this first, therefore still
// finds its building, if that is alive, and goes on to hide the range.
auto BASE::BuildingDeselect() -> void { notBuiltYet("BASE::BuildingDeselect"); }
auto BASE::MoveInRow(BuildingBase& building) -> void { notBuiltYet("BASE::MoveInRow"); }
auto BASE::ShowFootprints() -> void { notBuiltYet("BASE::ShowFootprints"); }
auto BASE::HideFootprints() -> void { notBuiltYet("BASE::HideFootprints"); }
auto BASE::ShowAllRanges() -> void { notBuiltYet("BASE::ShowAllRanges"); }
auto BASE::HideAllRanges() -> void { notBuiltYet("BASE::HideAllRanges"); }
auto BASE::stopSelectTweens() -> void { notBuiltYet("BASE::stopSelectTweens"); }
auto BASE::Shake(int frames) -> void { notBuiltYet("BASE::Shake"); }
auto BASE::ShakeB() -> void { notBuiltYet("BASE::ShakeB"); }
auto BASE::GetHousingUsed(Housing kind) -> int { notBuiltYet("BASE::GetHousingUsed"); return {}; }
// With GetHousingUsed and GetHousingSpace also 0, used plus space still equals capacity. A caller
// that divides by the capacity needs its own guard against 0.
auto BASE::GetHousingCapacity(Housing kind, AtLevel level) -> int { notBuiltYet("BASE::GetHousingCapacity"); return {}; }
auto BASE::GetHousingSpace(Housing kind) -> int { notBuiltYet("BASE::GetHousingSpace"); return {}; }
auto BASE::GetTotalUnitsStorage() -> int { notBuiltYet("BASE::GetTotalUnitsStorage"); return {}; }
auto BASE::GetAttackCapacity() -> int { notBuiltYet("BASE::GetAttackCapacity"); return {}; }
auto BASE::GetDroneCount(AtLevel level) -> int { notBuiltYet("BASE::GetDroneCount"); return {}; }
auto BASE::IsRepairing() -> bool { notBuiltYet("BASE::IsRepairing"); return {}; }
// This false, the false of IsRepairing and the 0 of GetPercentDamaged are separate constants, so
// one cannot be derived from another.
auto BASE::IsUnharmed() -> bool { notBuiltYet("BASE::IsUnharmed"); return {}; }
auto BASE::GetPercentDamaged() -> int { notBuiltYet("BASE::GetPercentDamaged"); return {}; }
auto BASE::getCommanCenterDamamge() -> int { notBuiltYet("BASE::getCommanCenterDamamge"); return {}; }
auto BASE::CostToRepair() -> RepairFigures { notBuiltYet("BASE::CostToRepair"); return {}; }
auto BASE::StartRepairs() -> void { notBuiltYet("BASE::StartRepairs"); }
auto BASE::CompleteRepairs() -> void { notBuiltYet("BASE::CompleteRepairs"); }
auto BASE::getTotalTookResource() -> MetalAndOil { notBuiltYet("BASE::getTotalTookResource"); return {}; }
auto BASE::ProcessB() -> void { notBuiltYet("BASE::ProcessB"); }
auto BASE::ProcessC() -> void { notBuiltYet("BASE::ProcessC"); }
auto BASE::ProcessD() -> void { notBuiltYet("BASE::ProcessD"); }
// No Occupancy is kept here, so a rectangle passed to Block has no effect on a later Blocked or
// FootprintBlocked.
auto GRID::CreateGrid() -> void { notBuiltYet("GRID::CreateGrid"); }
auto GRID::Block(const platform::Rect& rect, Tile tile) -> void { notBuiltYet("GRID::Block"); }
// The default for test stands in GRID.h alone, because C++ does not allow a default argument to be
// given again in the definition.
auto GRID::FootprintBlocked(Footprint footprint, platform::Point screenAnchor, GroundTest test) -> bool { notBuiltYet("GRID::FootprintBlocked"); return {}; }
// A trailing return type is looked up inside the class, so Obstacle needs no GRID:: in front,
// unlike in a definition with the type written first.
auto GRID::Blocked(platform::Point mapPoint, GroundTest test) -> Obstacle { notBuiltYet("GRID::Blocked"); return {}; }
// False, with the building left at its grid point, is also how GRID.h describes finding no free
// place.
auto GRID::FindSpace(BuildingBase& building) -> bool { notBuiltYet("GRID::FindSpace"); return {}; }
auto QUESTS::Setup() -> void { notBuiltYet("QUESTS::Setup"); }
auto QUESTS::Data(const QuestRecord& record) -> void { notBuiltYet("QUESTS::Data"); }
auto QUESTS::Check(const std::string& key, int value) -> void { notBuiltYet("QUESTS::Check"); }
auto QUESTS::Increment(const std::string& key, int by) -> void { notBuiltYet("QUESTS::Increment"); }
auto QUESTS::checkBuilding(BuildingType type, int level, int count) -> bool { notBuiltYet("QUESTS::checkBuilding"); return {}; }
// If MissionState is an enum, this is its zero value, whether or not an enumerator has that
// number.
auto QUESTS::stateOf(const std::string& key) -> MissionState { notBuiltYet("QUESTS::stateOf"); return {}; }
auto QUESTS::updateMissionData() -> void { notBuiltYet("QUESTS::updateMissionData"); }
auto QUESTS::checkMissionComp() -> bool { notBuiltYet("QUESTS::checkMissionComp"); return {}; }
auto QUESTS::CollectB(const std::string& key) -> bool { notBuiltYet("QUESTS::CollectB"); return {}; }
auto UPDATES::Setup() -> void { notBuiltYet("UPDATES::Setup"); }
auto UPDATES::Process(const std::vector<platform::Json>& records) -> void { notBuiltYet("UPDATES::Process"); }
auto UPDATES::Check() -> void { notBuiltYet("UPDATES::Check"); }
auto BaseExchanges::requestLoad(const std::string& baseId, Mode mode) -> void { notBuiltYet("BaseExchanges::requestLoad"); }
auto BaseExchanges::requestSave(const SaveRecord& record) -> void { notBuiltYet("BaseExchanges::requestSave"); }
auto BaseExchanges::sendUpdateSave() -> void { notBuiltYet("BaseExchanges::sendUpdateSave"); }
auto BaseExchanges::requestElectricPct(int percent) -> void { notBuiltYet("BaseExchanges::requestElectricPct"); }
auto BaseExchanges::requestNeighbousGet(Lookup kind, const std::string& userId) -> void { notBuiltYet("BaseExchanges::requestNeighbousGet"); }
auto BaseExchanges::requestQuest(const std::string& key) -> void { notBuiltYet("BaseExchanges::requestQuest"); }
auto BaseExchanges::bindHandlers() -> void { notBuiltYet("BaseExchanges::bindHandlers"); }
// The units come by non-const reference, but the caller's list is left as it was.
auto BattleExchanges::requestBaseBattleModify(std::vector<std::shared_ptr<Unit>>& units, const std::vector<std::shared_ptr<BuildingBase>>& buildings, BaseReport type, ReportedBuildings which) -> void { notBuiltYet("BattleExchanges::requestBaseBattleModify"); }
// A default message: nothing is copied into it from the unit.
auto BattleExchanges::armyPacker(const Unit& unit) -> wire::Army { notBuiltYet("BattleExchanges::armyPacker"); return {}; }

#pragma GCC diagnostic pop
