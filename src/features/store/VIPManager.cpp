#include "features/store/VIPManager.h"

#include "core/ViewControl.h"
#include "features/store/VIPData.h"

VIPManager& VIPManager::getInstance() {
    static VIPManager manager;
    return manager;
}

void VIPManager::setVIPLevel(int level) {
    if (!GlobalReference::isVipFuncOn || level == VIPLevel())
        return;
    GlobalReference::vipLv = level;
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

VipLevel VIPManager::privileges() const {
    const VipLevel* row = GlobalReference::isVipFuncOn ? VIPData::getVIPDataBylevel(VIPLevel()) : nullptr;
    return row ? *row : VipLevel{};
}
