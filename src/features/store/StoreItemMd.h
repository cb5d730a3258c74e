#pragma once

#include <cstdint>
#include <string>

class BuildingBase;
class BuildingProducer;
enum class BuildingType;

/// One thing that credits buy: its price now, and what it does to the base. `STORE::Purchase` applies it.
class StoreItemMd {
public:
    /// A good of the store's window; `quantity` is the metal or oil of a pack.
    static StoreItemMd CreateStorefrontItem(const std::string& code, int cost, std::int64_t quantity);

    static StoreItemMd CreateSpeedupBuild(BuildingBase& building);
    static StoreItemMd CreateSpeedupRepair(BuildingBase& building);
    static StoreItemMd CreateSpeedupUpgrade(BuildingBase& building);
    static StoreItemMd CreateRepairAll();
    /// Puts the building into the storage, from which the purchase's callback places it.
    static StoreItemMd CreateBuildBuildingInstant(BuildingType type);
    static StoreItemMd CreateUpgradeBuildingInstant(BuildingBase& building);
    /// The metal and oil that are missing for that level.
    static StoreItemMd CreateResTopup(BuildingType type, int level);

    /// Has no effect of its own: the server's answer brings the units.
    static StoreItemMd CreateProduceUnitInstant(BuildingProducer& producer);
    static StoreItemMd CreateUpgradeUnitInstant(int unitType);
    static StoreItemMd CreateUpgradeUnitFinish(int unitType);
    static StoreItemMd CreateGoGoBarFill();
    static StoreItemMd CreateMineFactoryUpgrade();
    static StoreItemMd CreateMineFactoryFinishProduce();

    const std::string& storeCode() const { return _storeCode; }
    int cost() const { return _cost; }
    /// The same at the price that was sent: a countdown has gone on since then.
    StoreItemMd chargedAt(std::int64_t cost) const { return {_storeCode, cost, _effect}; }

    /// Does nothing if its building is gone.
    void Execute() const;
    static void PlayLoveSound();

private:
    using Effect = std::function<void(int cost)>;

    StoreItemMd(std::string storeCode, std::int64_t cost, Effect effect)
        : _storeCode(std::move(storeCode)), _cost(static_cast<int>(cost)), _effect(std::move(effect)) {}

    std::string _storeCode;
    int _cost = 0;
    Effect _effect;
};
