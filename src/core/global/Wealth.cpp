#include "core/global/Wealth.h"

#include <utility>

void GLOBAL::SaveAttackersDeltaResources() {
    const ResourceDelta pending = std::exchange(_attackersDeltaResources, {});
    if (!pending.dirty)
        return;
    _savedAttackersDeltaResources.r1 += pending.r1;
    _savedAttackersDeltaResources.r2 += pending.r2;
    _savedAttackersDeltaResources.r3 += pending.r3;
}

void GLOBAL::CleanAttackersDeltaResources() {
    _savedAttackersDeltaResources = {};
}
