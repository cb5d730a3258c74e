#pragma once

/// The player's VIP level and what it brings.
class VIPManager {
public:
    static inline bool VIPLock = false; ///< the VIP functions are on
};
