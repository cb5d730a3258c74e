/*
 * Counts units per type across all armies together; a type without units gets no entry.
 */
#include "core/global/Armies.h"

ByUnitType GLOBAL::TallyCreaturesAssoc(const Armies& armies) {
    ByUnitType counts;
    for (const auto& [name, army] : armies)
        for (const ArmyRecord& unit : army)
            if (unit.type >= 0)
                ++counts[unit.type];
    return counts;
}
