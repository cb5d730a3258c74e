/*
 * Holds the festival rules that need no window or server: word needs, lamp offers and the number
 * form of ranking claims.
 */
#include "features/festivals/rules/FestivalRules.h"

#include <algorithm>
#include <functional>

namespace {

constexpr int nothingToClaim = -1;
/// A claim that is taken is negative, with the place in its last three digits.
constexpr int takenClaims = 1000, highestTakenClaim = -101;

} // namespace

bool coversNeed(const WordCounts& held, const WordCounts& need) {
    // Each word must suffice by itself: {3, 0, 1, 1} does not cover {1, 1, 1, 1}.
    return std::ranges::equal(held, need, std::greater_equal());
}

LightingOffer offerOf(Lighting lighting) {
    switch (lighting) {
    case Lighting::One:
        return {.lamps = 1, .credits = 20};
    case Lighting::Ten:
        return {.lamps = 10, .credits = 180};
    case Lighting::Fifty:
        return {.lamps = 50, .credits = 800};
    }
    return {};
}

int RankClaim::encoded() const {
    if (place == 0)
        return nothingToClaim;
    // Place 7 becomes 7 while it waits and -1007 once taken.
    return isTaken ? -(takenClaims + place) : place;
}

std::optional<RankClaim> RankClaim::decode(int value) {
    if (value > 0)
        return RankClaim{.place = value};
    if (value == nothingToClaim)
        return RankClaim{};
    // The remainder keeps the sign, so -1007 % 1000 is -7 and the place 7.
    if (value <= highestTakenClaim)
        return RankClaim{.place = -(value % takenClaims), .isTaken = true};
    return std::nullopt;
}
