#pragma once

#include "platform/foundation/Lifetime.h"

#include <optional>
#include <string>
#include <vector>

class BuildingBase;
class BuildingTrap;

struct MineRecord {
    int level = 1;
    int upgradeSecondsLeft = 0;
};

/// Arms the mines of the base, one at a time, and keeps the mine level: the kind of charge that it makes.
/// The server has the last word: a plain name asks it, and what it has granted is applied here.
class MineFactory {
public:
    // ---- The loaded base ----

    static void Setup(const std::optional<MineRecord>& record);
    static void ListFlags();
    /// Brings the counts below, and the open window, up to date.
    static void Update();
    /// One second. True if it had work to do.
    static bool Tick();

    static std::string nameOf(int level);
    static std::string descriptionOf(int level);
    static void Show();
    static void Hide();

    // ---- The mines. A slot is a place in `_flags`. ----

    static bool canPlaceMine();
    /// Hands the player a new mine to put down, if there may be another.
    static void PlaceMine();
    /// The same at once, whether or not there may be another.
    static void PlaceMineB();
    /// Null for a slot without one, and for an id that is no mine's.
    static BuildingTrap* mineIn(int slot);
    static BuildingTrap* getMineBuildingDataById(int id);

    /// Orders a charge for a spent mine.
    static void ProduceMine(int slot);
    static void processProduceMine(BuildingTrap& mine);
    /// Takes the order back, or the charge out.
    static void ClearMine(int slot);
    static void processClearMine(BuildingTrap& mine);
    /// The server's count has ended.
    static void processMineArmed(BuildingBase& building);
    /// Ends all orders for credits.
    static void FinishNow();
    static void FinishNowB();

    // ---- The mine level ----

    static void Upgrade();
    /// Both take the level that was asked for, and do nothing if it has been reached meanwhile.
    static void processMineUpgrade(int level);
    static void FinishUpgrade(int level);
    /// The upgrade that runs is called off.
    static void StopMineUpgrading();
    static void InstantUpgrade();
    /// Credits for the next level at once, or for the rest of its running upgrade.
    static int GetUpgradeCost();

    static inline int _mineLevel = 1;
    static inline int _countdownUpgrade = 0; ///< seconds
    static inline int _flagCount = 0;        ///< mines that are placed
    static inline int _flagLimit = 0;
    static inline int _mineCount = 0; ///< of those, the armed
    static inline int _totalTime = 0; ///< seconds until all orders are done

private:
    static BuildingTrap* mineInProduction();

    static inline std::vector<platform::Weak<BuildingTrap>> _flags; ///< by ascending id
};
