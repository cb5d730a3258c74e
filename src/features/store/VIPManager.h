#pragma once

#include "features/store/VIPData.h"
#include "features/store/VipFunctions.h"

/// The player's VIP level and what it brings.
class VIPManager {
public:
    static VIPManager& getInstance();

    int VIPLevel() const { return _level; }
    /// Is heeded only while the VIP functions are on.
    void setVIPLevel(int level);

    /// Whether the VIP functions are on.
    static bool VIPLock() { return GlobalReference::isVipFuncOn; }
    /// The row of the level. Null if the table lacks it.
    const VipLevel* playerVIPData() const { return VIPData::getVIPDataBylevel(VIPLevel()); }
    /// What the level brings: all 0 while the VIP functions are off, or if the table lacks the level.
    VipLevel privileges() const;
    int getCapacityBuf(CapacityKind kind) const { return privileges().getCapacityBuf(kind); }

private:
    int _level = 0;
};
