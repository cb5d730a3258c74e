/*
 * Takes the VIP switch from a record, and keeps the old value without one.
 */
#include "features/store/VipFunctions.h"

#include "base.pb.h"

void GlobalReference::initFuncFlags(const wire::FuncFlags* flags) {
    if (flags)
        isVipFuncOn = flags->isvipon();
}
