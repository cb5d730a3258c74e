/*
 * Decides which units a drill accepts, what housing they take and what a refill costs. The offered
 * types come from the catalogue, and the check of a queue rests on that same list.
 */
#include "battle/rules/Drill.h"

#include "battle/rules/UnitCatalogue.h"
#include "features/store/rules/CreditPrices.h"

#include <algorithm>

namespace drill {

std::vector<int> offeredTypes() {
    std::vector<int> types;
    for (const auto group : {UnitTypes::GROUP_FOOT, UnitTypes::GROUP_VEHICLE, UnitTypes::GROUP_AIR}) {
        for (const UnitKind& kind : UnitCatalogue::all()) {
            if (kind.group == group && kind.availability == Availability::Trained)
                types.push_back(kind.id);
        }
    }
    return types;
}

Queue soundPartOf(Queue queue) {
    // The capture builds the offered list once, not again for each entry.
    std::erase_if(queue, [offered = offeredTypes()](const auto& units) {
        return units.second < 1 || std::ranges::find(offered, units.first) == offered.end();
    });
    return queue;
}

std::int64_t energyFor(const Queue& queue) {
    std::int64_t energy = 0;
    for (const auto& [type, count] : queue) {
        // A type that the catalogue lacks adds nothing.
        if (const UnitKind* kind = UnitCatalogue::find(type))
            energy += std::int64_t{kind->storage} * count;
    }
    return energy;
}

int fillPrice(int missingEnergy, int rate, const CreditTerms& terms) {
    constexpr int surcharge = 4;
    if (rate <= 0)
        return 0;
    // The missing energy is priced as time, in whole seconds: 100 missing at a rate of 30 make 400
    // / 30 = 13.
    return CreditPrices::ofTime(std::max(missingEnergy, 0) * surcharge / rate, terms, CreditPrices::ShortTimes::Priced);
}

} // namespace drill
