/*
 * Moves resource changes from an open delta into a saved one, which adds them up until it is
 * cleaned.
 */
#include "core/global/Wealth.h"

#include <utility>

void foldInto(ResourceDelta& saved, ResourceDelta& open) {
    // The exchange empties the open delta in the same step, so no change is added twice.
    const ResourceDelta pending = std::exchange(open, {});
    if (!pending.dirty)
        return;
    saved.r1 += pending.r1;
    saved.r2 += pending.r2;
    saved.r3 += pending.r3;
}

void GLOBAL::SaveAttackersDeltaResources() {
    foldInto(_savedAttackersDeltaResources, _attackersDeltaResources);
}

void GLOBAL::CleanAttackersDeltaResources() {
    _savedAttackersDeltaResources = {};
}
