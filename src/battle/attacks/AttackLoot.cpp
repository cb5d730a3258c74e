/*
 * Books each haul of loot: the whole amount for the quest and the total, and the credited part for
 * the stores and the tallies of what was kept. SaveDeltaLoot() moves the credit since the last
 * save aside, and CleanLoot() drops it.
 */
#include "battle/attacks/AttackLoot.h"

#include "base/QUESTS.h"
#include "base/yard/Stock.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "display/ParticleLoot.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>
#include <utility>

namespace {

/// What is taken from a player may overfill the stores; what is taken from the computer may not.
std::int64_t creditFor(Resource resource, std::int64_t amount) {
    if (GLOBAL::_mode == Mode::Attack)
        return amount;
    const Resources& stock = GLOBAL::_resources;
    const std::int64_t cap = resource == Resource::Metal ? stock.r1max : stock.r2max;
    // With a cap of 1000 and 950 in stock, a haul of 80 credits 50. Stores already above their cap
    // credit 0, not a negative amount.
    return std::clamp<std::int64_t>(cap - amountOf(stock, resource), 0, amount);
}

} // namespace

void ATTACK::Loot(Resource resource, std::int64_t amount, platform::Point place) {
    QUESTS::Increment("_resLoot", platform::wholePartInt(static_cast<double>(amount)));
    amountOf(_loot, resource) += amount;

    const std::int64_t credit = creditFor(resource, amount);
    BASE::gainLoot(resource, credit);
    amountOf(_deltaLoot, resource) += credit;
    amountOf(_keptLoot, resource) += credit;
    if (GLOBAL::_render)
        ParticleLoot::drop(place, static_cast<int>(resource));
}

void ATTACK::SaveDeltaLoot() {
    const MetalAndOil credited = std::exchange(_deltaLoot, {});
    // Added, not assigned, so a second save before CleanLoot() keeps the first one's share.
    _savedDeltaLoot.r1 += credited.r1;
    _savedDeltaLoot.r2 += credited.r2;
}

void ATTACK::CleanLoot() {
    _savedDeltaLoot = {};
}
