/*
 * Ties a building to one kind of countdown and can buy its end. Time and price are read from the
 * building at each call, so a copy kept by a popup stays current. The building is held weakly:
 * once it is gone, nothing runs and `finishNow` does nothing.
 */
#include "features/store/RunningWork.h"

#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "features/store/StorePrices.h"

namespace {

/// By `RunningWork::Kind`.
constexpr CommunicateTypeList::BuildingModify finishCodes[] = {
    CommunicateTypeList::BUILDINGMODIFY_BUILD_ACC_COSTCREDIT,
    CommunicateTypeList::BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT,
    CommunicateTypeList::BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT,
};

} // namespace

RunningWork::RunningWork(BuildingBase& building, Kind kind) : _building(&building), _kind(kind) {}

RunningWork RunningWork::firstOf(BuildingBase& building, std::initializer_list<Kind> kinds) {
    for (const Kind kind : kinds) {
        if (const RunningWork work(building, kind); work.isRunning())
            return work;
    }
    // The list must not be empty, since its last element is read here.
    return {building, *std::rbegin(kinds)};
}

bool RunningWork::isRunning() const {
    // A repair runs as long as its flag is set, even with 0 seconds left.
    return _building && (_kind == Kind::Repair ? bool(_building->_repairing) : secondsLeft() > 0);
}

int RunningWork::secondsLeft() const {
    if (!_building)
        return 0;
    if (_kind == Kind::Repair)
        return _building->getRepairTime();
    return _kind == Kind::Construction ? _building->_countdownBuild : _building->_countdownUpgrade;
}

int RunningWork::price() const {
    return STORE::TimeToCredits(secondsLeft());
}

void RunningWork::finishNow() const {
    if (!isRunning())
        return;
    CommunicateWatcher::requestBuildingModify(finishCodes[static_cast<int>(_kind)], _building.get(),
                                              {.time = secondsLeft(), .credit = price()});
    _building->Update(BuildingBase::Force::Yes);
}
