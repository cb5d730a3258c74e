/*
 * Turns a total into a level with its bounds, and a level into the total at which it starts, both
 * from one ascending table.
 */
#include "base/rules/Level.h"

#include <algorithm>
#include <array>

namespace {

/// Where each level starts, and last where the highest ends.
constexpr std::array<std::int64_t, highestBaseLevel + 1> levelStarts{
    0,           1,           10500,        14700,        20580,        28812,       40337,       56472,
    79060,       110684,      154958,       216941,       303717,       425204,      595286,      833401,
    1166761,     1633465,     2286851,      3201591,      4482228,      6275119,     8785167,     12299234,
    17218927,    24106498,    33749097,     47248736,     66148230,     92607522,    129650530,   181510743,
    254115040,   355761056,   498065478,    697291669,    976208337,    1366691671,  1913368339,  2678715675,
    3750201945,  5250282723,  7350395812,   10290554137,  14406775792,  20169486109, 28237280553, 39532192774,
    55345069884, 77483097838, 108476336973, 151866871762, 212613620467, 297659068653};

} // namespace

LevelRecord levelOf(std::int64_t pointsPlusValue) {
    // Finds the first start above the total, whose index is the level: 10500 stops at 14700, index
    // 3, so level 3 with 4200 needed. The last entry is left out of the search, so still larger
    // totals stay at level 53, with needed at zero or below.
    const auto next = std::upper_bound(levelStarts.begin(), levelStarts.end() - 1, pointsPlusValue);
    if (next == levelStarts.begin())
        return {};
    return {.level = static_cast<int>(next - levelStarts.begin()),
            .lower = *std::prev(next),
            .upper = *next,
            .needed = *next - pointsPlusValue,
            .points = pointsPlusValue};
}

std::int64_t startOfLevel(int level) {
    // Level 3 reads index 2, which is 10500. An index outside the table makes at throw.
    return levelStarts.at(level - 1);
}
