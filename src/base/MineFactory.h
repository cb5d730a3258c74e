#pragma once

#include "core/NotBuiltYet.h"

#include <optional>

class BuildingBase;

struct MineRecord {
    int level = 1;
    int upgradeSecondsLeft = 0;
};

/// The level of the mines, and the rebuilding of those that went off.
class MineFactory {
public:
    static void initialize() { notBuiltYet("MineFactory::initialize"); }
    /// True if it had work to do.
    static bool Tick() {
        notBuiltYet("MineFactory::Tick");
        return false;
    }
    static void Setup(const std::optional<MineRecord>&) { notBuiltYet("MineFactory::Setup"); }
    /// The server says that this mine is armed again.
    static void processMineArmed(BuildingBase& /*mine*/) { notBuiltYet("MineFactory::processMineArmed"); }
    /// Lists the mines of the loaded base.
    static void ListFlags() { notBuiltYet("MineFactory::ListFlags"); }
    /// Tells the server where a mine now lies.
    static void reportPlace(BuildingBase& /*mine*/) { notBuiltYet("MineFactory::reportPlace"); }

    /// Credits for the next level at once, or for the rest of its running upgrade.
    static int GetUpgradeCost() { notBuiltYet("MineFactory::GetUpgradeCost"); return 0; }
    static void FinishUpgrade(int /*level*/, int /*credits*/) { notBuiltYet("MineFactory::FinishUpgrade"); }
    /// Ends the rebuilding of every mine.
    static void FinishNowB() { notBuiltYet("MineFactory::FinishNowB"); }

    static inline int _mineLevel = 1;
    static inline int _totalTime = 0; ///< seconds until all mines are rebuilt
};
