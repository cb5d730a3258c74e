#include "features/store/VIPManager.h"

#include "core/ViewControl.h"
#include "features/store/VIPData.h"
#include "features/store/VipFunctions.h"

VIPManager& VIPManager::getInstance() {
    static VIPManager manager;
    return manager;
}

void VIPManager::setVIPLevel(int level) {
    if (!GlobalReference::isVipFuncOn || level == _level)
        return;
    _level = level;
    GlobalReference::vipLv = level;
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

VipLevel VIPManager::privileges() const {
    const VipLevel* row = GlobalReference::isVipFuncOn ? VIPData::getVIPDataBylevel(_level) : nullptr;
    return row ? *row : VipLevel{};
}
