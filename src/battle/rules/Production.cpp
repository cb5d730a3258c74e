/*
 * Answers whether a unit may join a producer's queue, into which slot it goes and what housing the
 * queue takes. The functions only read the slots, so the caller makes the change.
 */
#include "battle/rules/Production.h"

#include <algorithm>

namespace production {

Refusal whyNotQueue(const UnitKind& kind, Slots waiting, const Means& means) {
    if (means.researchLevel < 1)
        return Refusal::NotResearched;
    if (!means.canPay)
        return Refusal::CannotPay;
    if (means.freeHousing < kind.storage)
        return Refusal::NoHousing;
    return slotFor(kind.id, waiting) ? Refusal::None : Refusal::QueueFull;
}

std::optional<int> slotFor(int unitType, Slots waiting) {
    const auto hasRoom = [&](const QueuedUnits& slot) { return slot.type == unitType && slot.count < unitsInASlot; };
    const int slot = int(std::ranges::find_if(waiting, hasRoom) - waiting.begin());
    // If no slot has room, the search ends at the number of slots in use: 3 gives slot 3, a new
    // one, and 5 gives none.
    return slot < waitingSlots ? std::optional(slot) : std::nullopt;
}

int housingOf(int inProduction, Slots waiting) {
    const auto storageOf = [](int unitType) {
        // Type 0 and unknown types take no housing.
        const UnitKind* kind = unitType != 0 ? UnitCatalogue::find(unitType) : nullptr;
        return kind ? kind->storage : 0;
    };
    int housing = storageOf(inProduction);
    for (const QueuedUnits& slot : waiting)
        housing += storageOf(slot.type) * slot.count;
    return housing;
}

} // namespace production
