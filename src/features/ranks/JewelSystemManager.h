#pragma once

#include "features/ranks/rules/Gems.h"

namespace wire {
class GemOp_Mount;
} // namespace wire

/// The gems that are mounted, of every player whose base has been loaded.
class JewelSystemManager {
public:
    static void setJewelInlayData(const std::string& playerId, const wire::GemOp_MountGemDetail& record);
    /// The server has mounted an own gem, or taken one off.
    static void takeMountResult(const wire::GemOp_Mount& result);
    /// A record without gems for a player who has none.
    static const wire::GemOp_MountGemDetail& getJewelInlayData(const std::string& playerId);

    /// The value with the bonus of the gem that serves it.
    static double getAddAblityResult(const BonusQuery& query, double value);
    /// As the table has it; 0 for a level that it lacks.
    static int bonusOf(Gem gem);
};

/// What the gems of each level give.
class JewelBuff {
public:
    /// Null if there is no such level.
    static const GemBuffRow* getBufDataByLevel(int level);
};

/// The named numbers of the gem system.
class GemUtilCfg {
public:
    /// Null if there is no such key.
    static const GemSettingRow* getValByKey(const std::string& key);
};
