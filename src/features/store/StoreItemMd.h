#pragma once

#include <cstdint>
#include <string>

class BuildingBase;
enum class BuildingType;

/// One thing that credits buy: its price, and what it does to the base. `STORE::Purchase` applies it.
class StoreItemMd {
public:
    /// A good of the store's window; `quantity` is the metal or oil of a pack.
    static StoreItemMd CreateStorefrontItem(const std::string& code, int cost, std::int64_t quantity);

    // What the server has sold has the price that was sent.

    static StoreItemMd CreateSpeedupBuild(BuildingBase& building, std::int64_t price);
    static StoreItemMd CreateSpeedupRepair(BuildingBase& building, std::int64_t price);
    static StoreItemMd CreateSpeedupUpgrade(BuildingBase& building, std::int64_t price);
    static StoreItemMd CreateRepairAll(std::int64_t price);
    static StoreItemMd CreateUpgradeBuildingInstant(BuildingBase& building, std::int64_t price);
    /// The metal and oil that are missing for that level.
    static StoreItemMd CreateResTopup(BuildingType type, int level, std::int64_t price);
    /// Has no effect of its own: the server's answer brings the units.
    static StoreItemMd CreateProduceUnitInstant(std::int64_t price);
    /// The next level at once, and the end of its research.
    static StoreItemMd CreateUpgradeUnitInstant(int unitType, std::int64_t price);
    static StoreItemMd CreateUpgradeUnitFinish(int unitType, std::int64_t price) {
        return CreateUpgradeUnitInstant(unitType, price);
    }

    // All else has the price of this moment.

    /// Puts the building into the storage, from which the purchase's callback places it.
    static StoreItemMd CreateBuildBuildingInstant(BuildingType type);
    static StoreItemMd CreateGoGoBarFill();
    static StoreItemMd CreateMineFactoryUpgrade();
    static StoreItemMd CreateMineFactoryFinishProduce();

    const std::string& storeCode() const { return _storeCode; }
    int cost() const { return _cost; }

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
