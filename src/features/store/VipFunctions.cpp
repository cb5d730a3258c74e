#include "features/store/VipFunctions.h"

#include "base.pb.h"
#include "features/store/VIPManager.h"

void GlobalReference::initFuncFlags(const wire::FuncFlags* flags) {
    if (flags)
        VIPManager::VIPLock = isVipFuncOn = flags->isvipon();
}
