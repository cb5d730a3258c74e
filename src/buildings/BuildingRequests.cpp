// Upgrading, cancelling and recycling. The checks stand before the request: what the server accepts is applied as it
// is.
#include "buildings/BuildingBase.h"

#include "base/BuildingOptions.h"
#include "base/ShortagePopups.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "display/BuildingOverlay.h"
#include "features/store/Boosts.h"
#include "features/store/QuickSpeedup.h"
#include "features/store/StorePrices.h"
#include "ui/Dialogs.h"

using namespace platform;

namespace {

/// For the button of a box, which may be pressed when the building is gone.
Action ifItStands(BuildingBase& building, void (BuildingBase::*order)()) {
    // The box gets a weak handle instead of `this`, so a late press finds it empty and does
    // nothing.
    return [order, building = Weak(&building)] {
        if (building)
            std::invoke(order, *building);
    };
}

} // namespace

// ---- Upgrading ----

bool BuildingBase::Upgrade() {
    // This passes for a type that needs no worker and for a base that has none. Away from home a
    // refusal here or below shows no message.
    if (!canHaveWorker()) {
        if (isHome())
            POPUPS::DisplayDozerBusy();
        return false;
    }
    if (const Permission permission = BASE::CanUpgrade(*this); permission.error) {
        if (isHome())
            GLOBAL::Message(permission.errorMessage, {.title = Locales::Get("error_label")});
        return false;
    }
    // True means only that the request went out. The price and the countdown are dealt with in
    // `UpgradeB`.
    sendBuildingUpgrade(CommunicateTypeList::BUILDINGMODIFY_BUILD_UPGRADE);
    return true;
}

void BuildingBase::sendBuildingUpgrade(CommunicateTypeList::BuildingModify code) {
    CommunicateWatcher::requestBuildingModify(code, this);
}

// Applies the upgrade without asking `CanUpgrade` again. If one is already running, or there is no
// cost to look up, nothing is charged and the countdown is not restarted.
void BuildingBase::UpgradeB() {
    BASE::Save();
    const BuildingCost* cost = UpgradeCost();
    if (isUpgrading() || !cost)
        return;

    BASE::ChargeEach(cost->r1, cost->r2);
    // `_lvl` rises only in `Upgraded`, so this is the time for leaving the present level.
    _countdownUpgrade = BuildingRules::upgradeSeconds(_buildingProps, _lvl, GLOBAL::_buildTime);
    // `Tick` counts work down only with `_hasWorker`. In a catch-up both flags are granted at
    // once. This must come before `WorkerAssign`, which may set `_hasWorker` itself; clearing it
    // afterwards would leave a type without a worker waiting.
    _hasResources = _hasWorker = GLOBAL::_catchup;
    DroneNeeded(Resource::Metal, cost->r1);
    DroneNeeded(Resource::Oil, cost->r2);
    WorkerAssign();
    _helpList.clear();
    BASE::CalcResources();

    // A wall does not wait for its countdown: `Upgraded` sets it back to 0 and raises the level in
    // the same call.
    if (_type == BuildingType::Wall)
        Upgraded();
    Update();
    // The base is weak for as long as these are out of service.
    const bool isMissed = _class == BuildingKind::Tower || _type == BuildingType::PowerPlant;
    if (isMissed && TUTORIAL::_completed && isHome())
        STORE::QuickSpeedup(*this);
}

// The price is worked out now and travels with the request; no stock is touched here.
void BuildingBase::InstantUpgrade(Afterwards afterwards) {
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_UPGRADE_COSTCREDIT, this,
                                              {.credit = InstantUpgradeCost()}, std::move(afterwards));
}

std::int64_t BuildingBase::InstantUpgradeCost() const {
    const BuildingCost* cost = UpgradeCost();
    return cost ? BuildingRules::instantPrice(*cost, STORE::terms()) : 0;
}

// ---- Cancelling ----

void BuildingBase::UpgradeCancel() {
    // Only asks. The request leaves when the button is pressed, through `sendUpgradeCancel`.
    GLOBAL::Message(Locales::Get("confirm_for_sure_to_cancel_upgrade"),
                    {.button = Locales::Get("btn_cancel_upgrade"),
                     .action = ifItStands(*this, &BuildingBase::sendUpgradeCancel),
                     .title = Locales::Get("confirm_title")});
}

void BuildingBase::sendUpgradeCancel() {
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_UPGRADE_CANCEL, this);
}

void BuildingBase::BuildCancel() {
    if (!isHome())
        return;
    GLOBAL::Message(
        Locales::Get("confirm_for_sure_to_cancel_build"),
        {.button = Locales::Get("btn_cancel_building"), .action = ifItStands(*this, &BuildingBase::sendBuildCandcel)});
}

void BuildingBase::sendBuildCandcel() {
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_CANCEL, this);
}

// The worker is called off first, while the building is still on the map. The rest is an ordinary
// recycling, refund included.
void BuildingBase::BuildCancelB() {
    if (BASE::_worker)
        BASE::_worker->WorkerCancel(*this);
    RecycleB();
}

// ---- Recycling ----

void BuildingBase::Recycle() {
    // The button leads straight to `RecycleB`, while those of the two cancel boxes lead to a
    // method that sends a request.
    if (!isHome())
        return;
    GLOBAL::Message(recycleWarning(), {.button = Locales::Get("msg_recyclebuilding_btn"),
                                       .action = ifItStands(*this, &BuildingBase::RecycleB)});
}

std::string BuildingBase::recycleWarning() const {
    return Locales::Get("msg_recycleconfirm");
}

MetalAndOil BuildingBase::RecycleCost() const {
    return BuildingRules::recycleRefund(_buildingProps, _lvl);
}

void BuildingBase::RecycleB() {
    BuildingOptions::Hide();
    // Tests and sets the flag in one step, so a second call pays no second refund and does not
    // take the building down twice.
    if (std::exchange(_recycled, true))
        return;
    const MetalAndOil refund = RecycleCost();
    BASE::FundEach(refund.r1, refund.r2);
    RecycleC();
}

bool BuildingBase::RecycleC() {
    // Should a step below drop the last owning pointer, this copy keeps the object alive until the
    // method returns.
    const auto keptAlive = shared_from_this();
    // `Constructed` adds a building to the tally when its countdown ends. One cancelled with
    // seconds left was never counted, so it must not be taken off.
    if (_countdownBuild == 0)
        BASE::TallyBuilding(_type, -1);
    // A move that ends puts the footprint back on the grid, so it ends first.
    BASE::BuildingDeselect();
    moveRefused();
    GridCost(Ground::Free);
    BuildingOverlay::remove(*this);
    Clean();
    // The totals and the save come after the clean-up, so that they work on the base as it then
    // stands.
    BASE::CalcResources();
    BASE::Save();
    return true;
}
