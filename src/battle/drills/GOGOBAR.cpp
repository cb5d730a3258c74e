/*
 * Keeps the drill bar's energy and the queue of units for the next drill. Tick adds energy and
 * drives a running drill; Update brings limit and rate in line with the building's level, cuts
 * surplus energy and refreshes an open window. That is why the methods that change the queue, the
 * angle or the energy end with Update.
 */
#include "battle/drills/GOGOBAR.h"

#include "battle/drills/DrillRun.h"
#include "battle/drills/windows/Wnd_Yanxi.h"
#include "battle/rules/Drill.h"
#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/SingleBuildings.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePrices.h"
#include "features/store/StorePurchases.h"
#include "ui/WindowManager.h"

void GOGOBAR::Setup(const DrillRecord& saved) {
    _queue = drill::soundPartOf(saved.queue);
    if (saved.angle != 0)
        _attackAngle = saved.angle;
    if (saved.musk != 0)
        _musk = saved.musk;
}

DrillRecord GOGOBAR::Export() {
    return {.queue = _queue, .musk = _musk, .angle = _attackAngle};
}

bool GOGOBAR::Tick() {
    if (!GLOBAL::_bBar)
        return false;
    // Energy may overshoot for a moment; Update cuts it to the limit before the comparison below,
    // which therefore turns false exactly when the bar is full.
    _musk += drill::energyPerSecond;
    Update();
    runDrill();
    return _musk != _muskLimit;
}

void GOGOBAR::Update() {
    const BuildingBase* bar = GLOBAL::_bBar.get();
    if (!bar)
        return;
    _muskLimit = bar->_buildingProps.capacity.at(bar->_lvl);
    _replenishRate = bar->_buildingProps.produce.at(bar->_lvl);
    _musk = std::min(_musk, _muskLimit);
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Yanxi>(WindowManager::YanxiWindow))
        window->update();
}

void GOGOBAR::Show() {
    WindowManager::getInstance().openWindow(WindowManager::YanxiWindow);
}

bool GOGOBAR::IsOpen() {
    return WindowManager::getInstance().getWindowLabel(WindowManager::YanxiWindow);
}

// ---- The queue ----

void GOGOBAR::UnitAdd(int type) {
    // The limit counts here, not the energy at hand. With a limit of 1000 and a queue costing 900,
    // a unit for 100 is accepted and one for 101 refused.
    if (attackCost() + drill::energyFor({{type, 1}}) <= _muskLimit)
        ++_queue[type];
    Update();
}

void GOGOBAR::UnitRemove(int type) {
    // Removing the last unit erases its type, so no zero counts stay in the queue; an unknown type
    // changes nothing.
    if (const auto units = _queue.find(type); units != _queue.end() && --units->second == 0)
        _queue.erase(units);
    Update();
}

int GOGOBAR::UnitCount(int type) {
    const auto units = _queue.find(type);
    return units == _queue.end() ? 0 : units->second;
}

void GOGOBAR::Clear() {
    _queue.clear();
    Update();
}

void GOGOBAR::AttackAngle(int degrees) {
    _attackAngle = degrees;
    Update();
}

std::int64_t GOGOBAR::attackCost() {
    return drill::energyFor(_queue);
}

// ---- Energy for credits ----

void GOGOBAR::Buy() {
    if (!canBuy())
        return;
    const StoreItemMd refill = StoreItemMd::CreateGoGoBarFill();
    // The missing amount is measured before the purchase, as it is 0 once the bar is full. If 700
    // were bought and a drill has since left only 500, a failure takes the energy to 0, not below.
    const auto takeBack = [bought = _muskLimit - _musk] {
        _musk = std::max(_musk - bought, 0);
        Update();
    };
    STORE::Purchase(refill, [takeBack, price = refill.cost()] {
        CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_GOGOBAR_FILL_COSTCREDIT,
                                                  GLOBAL::_bBar.get(), {.credit = price}, {.failed = takeBack});
    });
}

int GOGOBAR::GetFillCost() {
    return drill::fillPrice(_muskLimit - _musk, _replenishRate, STORE::terms());
}

void GOGOBAR::Fill() {
    _musk = _muskLimit;
    Update();
}
