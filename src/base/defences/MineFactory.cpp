/*
 * Keeps the mine level, counts down charges and the upgrade, and turns the player's wishes into
 * requests. A wish is first checked here and sent through `CommunicateWatcher`; the granted answer
 * comes back to the matching `process` method, which changes the mine or the level. The list
 * `_flags` and the counts are derived from the towers of the base, so whatever changes a mine has
 * to call `Update` afterwards. `Setup` comes first for a loaded base, and `Tick` then moves both
 * countdowns by one second a call.
 */
#include "base/defences/MineFactory.h"

#include "base/defences/MineAndTowerExchanges.h"
#include "base/defences/rules/Mines.h"
#include "base/defences/windows/Wnd_Mine.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "buildings/kinds/BuildingTrap.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/text/Locales.h"
#include "features/social/Notify.h"
#include "features/store/BUY.h"
#include "features/store/StorePrices.h"
#include "platform/time/Clock.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// Production and the upgrade of the mine level both stand still while the factory is missing,
// being upgraded or under repair.
bool isFactoryAtWork() {
    const BuildingBase* factory = GLOBAL::_bMineFactory.get();
    return factory && !factory->isUpgrading() && !factory->_repairing;
}

// The text keys count from 0: the name of level 1 is "mine0_name". Levels outside the table get
// the nearest text.
std::string mineText(int level, const std::string& what) {
    return Locales::getMineData("mine" + std::to_string(mines::within(level) - 1) + "_" + what);
}

} // namespace

// ---- The loaded base ----

void MineFactory::Setup(const std::optional<MineRecord>& record) {
    // A base without a record starts at level 1 with no upgrade running.
    const MineRecord loaded = record.value_or(MineRecord{});
    _mineLevel = mines::within(loaded.level);
    // At the top level there is nothing to upgrade to, so a countdown in the record is dropped; a
    // negative one becomes 0.
    _countdownUpgrade = _mineLevel < mines::topLevel ? std::max(loaded.upgradeSecondsLeft, 0) : 0;
    _flags.clear();
}

void MineFactory::ListFlags() {
    _flags.clear();
    _mineCount = _totalTime = 0;
    for (const auto& [id, building] : BASE::_buildingsTowers) {
        if (auto* mine = building->as<BuildingTrap>()) {
            _flags.emplace_back(mine);
            _mineCount += !mine->_fired;
            _totalTime += mine->_countdownRebuild;
        }
    }
    // `mineInProduction` relies on this order to settle ties, and the slots of the window keep a
    // steady order by it too.
    std::ranges::sort(_flags, {}, [](const auto& mine) { return mine->_id; });
    _flagCount = static_cast<int>(_flags.size());
}

void MineFactory::Update() {
    // During catch-up the list and the counts keep their last values until an `Update` after it.
    if (GLOBAL::_catchup)
        return;
    // Without a factory the limit is 0, so no mine can be placed.
    _flagLimit = GLOBAL::_bMineFactory ? mines::limitAt(GLOBAL::_bMineFactory->_lvl) : 0;
    ListFlags();
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_Mine>(WindowManager::MineWindow))
        window->update();
}

// Both jobs run side by side, and both are chosen before either changes anything.
bool MineFactory::Tick() {
    BuildingTrap* mine = isFactoryAtWork() ? mineInProduction() : nullptr;
    const bool isUpgrading = isFactoryAtWork() && _countdownUpgrade > 0;
    // The chosen mine has at least one second left, so the countdown meets 0 exactly once and
    // never passes it.
    if (mine && --mine->_countdownRebuild == 0)
        mine->arm();
    if (isUpgrading && --_countdownUpgrade == 0)
        FinishUpgrade(_mineLevel + 1);
    Update();
    // The second in which a job ends still counts as work.
    return mine || isUpgrading;
}

// Passes 0 for "none chosen yet", which any mine with an order beats. With 1200, 300 and 300
// seconds left the first 300 wins: the second is not less, so equals go to the lower id.
BuildingTrap* MineFactory::mineInProduction() {
    BuildingTrap* next = nullptr;
    for (const auto& mine : _flags)
        if (mine && mines::goesBefore(mine->_countdownRebuild, next ? next->_countdownRebuild : 0))
            next = mine.get();
    return next;
}

std::string MineFactory::nameOf(int level) {
    return mineText(level, "name");
}

std::string MineFactory::descriptionOf(int level) {
    return mineText(level, "des");
}

void MineFactory::Show() {
    Update();
    WindowManager::getInstance().openWindow(WindowManager::MineWindow);
}

void MineFactory::Hide() {
    BASE::BuildingDeselect();
}

// ---- The mines ----

bool MineFactory::canPlaceMine() {
    Update();
    return _flagCount < _flagLimit;
}

/// The pause lets the tap that asked for it come to its end.
void MineFactory::PlaceMine() {
    // The limit is asked here only; `PlaceMineB` does not ask again after the 200 ms.
    if (canPlaceMine())
        Clock::after(200ms, GLOBAL::_bMineFactory.get(), PlaceMineB);
}

void MineFactory::PlaceMineB() {
    BASE::addBuildingB(BuildingType::Mine, BASE::Placing::Forced);
}

// Even a valid slot can give null, since the list holds its mines weakly and one may have gone
// since the last `Update`.
BuildingTrap* MineFactory::mineIn(int slot) {
    return slot >= 0 && slot < std::ssize(_flags) ? _flags[slot].get() : nullptr;
}

BuildingTrap* MineFactory::getMineBuildingDataById(int id) {
    const auto mine = std::ranges::find_if(_flags, [id](const auto& flag) { return flag && flag->_id == id; });
    return mine == _flags.end() ? nullptr : mine->get();
}

void MineFactory::ProduceMine(int slot) {
    BuildingTrap* mine = mineIn(slot);
    // Only a spent mine without a running order can be charged, so a second tap does not order
    // twice once the first is granted.
    if (!mine || !mine->_fired || mine->_countdownRebuild > 0)
        return;
    // A test only: nothing is deducted here. The new totals come with the server's answer.
    if (const MetalAndOil cost = mines::kindAt(_mineLevel).cost;
        !BASE::ChargeEach(cost.r1, cost.r2, BASE::Charging::TestOnly))
        return GLOBAL::Message(Locales::Get("not_enough_resource_to_product_mine"));
    CommunicateWatcher::requestMineProduce(*mine);
}

void MineFactory::processProduceMine(BuildingTrap& mine) {
    // The mine takes the level of the base at the moment of the grant, so a mine laid earlier
    // changes its kind with its next charge.
    mine._countdownRebuild = mines::PRODUCTIONTIME;
    mine._lvl = _mineLevel;
    Update();
}

void MineFactory::ClearMine(int slot) {
    if (BuildingTrap* mine = mineIn(slot))
        CommunicateWatcher::requestMineClear(*mine);
}

void MineFactory::processClearMine(BuildingTrap& mine) {
    mine.disarm();
    Update();
}

void MineFactory::processMineArmed(BuildingBase& building) {
    if (auto* mine = building.as<BuildingTrap>())
        mine->arm();
    Update();
}

void MineFactory::FinishNow() {
    // `_totalTime` covers all waiting orders, so one price ends them together.
    if (BUY::checkCredits(STORE::TimeToCredits(_totalTime)))
        CommunicateWatcher::requestMinesAtOnce();
}

void MineFactory::FinishNowB() {
    // Spent mines without an order stay spent. The counts are renewed only after the loop, as
    // `ListFlags` rebuilds the list that it walks.
    for (const auto& mine : _flags)
        if (mine && mine->_countdownRebuild > 0)
            mine->arm();
    Update();
    BASE::Save();
}

// ---- The mine level ----

void MineFactory::Upgrade() {
    // The price is that of the next level, and it is only tested, as in `ProduceMine`.
    if (const MetalAndOil cost = mines::kindAt(_mineLevel + 1).upgradeCost;
        !BASE::ChargeEach(cost.r1, cost.r2, BASE::Charging::TestOnly))
        return GLOBAL::Message(Locales::Get("not_enough_resource_to_upgrade_mine"));
    CommunicateWatcher::requestMineUpgrade();
}

void MineFactory::processMineUpgrade(int level) {
    // A grant that arrives after the level was reached must not start the countdown again.
    if (level > _mineLevel)
        _countdownUpgrade = mines::kindAt(level).upgradeSeconds;
    Update();
}

void MineFactory::FinishUpgrade(int level) {
    // Guards against a second finish of the same upgrade, by the countdown and by a purchase, say.
    // At level 5 a call for 6 is cut to 5 and ends here too.
    if (mines::within(level) <= _mineLevel)
        return;
    ++_mineLevel;
    _countdownUpgrade = 0;
    Update();
    BASE::Save();
    // The popup counts mine kinds from 0, like the text keys: reaching level 2 passes 1.
    if (isHome())
        Notify::Popup(Notify::MINE, {.uid = _mineLevel - 1});
}

void MineFactory::StopMineUpgrading() {
    _countdownUpgrade = 0;
    Update();
}

/// A lack of credits is for the server to tell.
void MineFactory::InstantUpgrade() {
    CommunicateWatcher::requestMineUpgradeAtOnce();
}

int MineFactory::GetUpgradeCost() {
    // A running upgrade costs only its remaining time; one not yet begun costs its resources and
    // its full time.
    return _countdownUpgrade > 0 ? STORE::TimeToCredits(_countdownUpgrade)
                                 : mines::instantUpgradePrice(_mineLevel + 1, STORE::terms());
}
