/*
 * Keeps the player's VIP level and finds its privileges in the table.
 */
#include "features/store/VIPManager.h"

#include "core/ViewControl.h"

VIPManager& VIPManager::getInstance() {
    static VIPManager manager;
    return manager;
}

void VIPManager::setVIPLevel(int level) {
    if (!VIPLock() || level == _level)
        return;
    // Both copies are set before the news goes out, so listeners can read either.
    _level = GlobalReference::vipLv = level;
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

VipLevel VIPManager::privileges() const {
    const VipLevel* row = VIPLock() ? playerVIPData() : nullptr;
    return row ? *row : VipLevel{};
}
