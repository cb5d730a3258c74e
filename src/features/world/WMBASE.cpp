/*
 * Replaces the stored bases while the player is at home and sorts them by rising level; bases of
 * equal level keep their given order.
 */
#include "features/world/WMBASE.h"

#include "core/global/Modes.h"

#include <algorithm>

void WMBASE::Data(const std::vector<WorldMapBase>& bases) {
    if (!isHome())
        return;
    _bases = bases;
    std::ranges::stable_sort(_bases, {}, &WorldMapBase::level);
}
