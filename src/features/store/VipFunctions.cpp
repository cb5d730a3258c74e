#include "base.pb.h"
#include "core/GlobalReference.h"
#include "features/store/VIPManager.h"

void GlobalReference::initFuncFlags(const wire::FuncFlags* flags) {
    if (flags)
        VIPManager::VIPLock = isVipFuncOn = flags->isvipon();
}
