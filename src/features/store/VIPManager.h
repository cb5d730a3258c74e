#pragma once

#include "features/store/VipFunctions.h"
#include "features/store/rules/VipLevels.h"

/// The player's VIP level and what it brings.
class VIPManager {
public:
    static VIPManager& getInstance();

    int VIPLevel() const { return GlobalReference::vipLv; }
    /// Is heeded only while the VIP functions are on.
    void setVIPLevel(int level);

    /// What the level brings: all 0 while the VIP functions are off, or if the table lacks the level.
    VipLevel privileges() const;
    int getCapacityBuf(CapacityKind kind) const { return privileges().getCapacityBuf(kind); }
};
