#pragma once

#include <cstdint>
#include <map>
#include <vector>

struct CreditTerms;

/// What a drill may send and what it costs. Its energy is held by the drill bar.
namespace drill {

/// How many of each unit type.
using Queue = std::map<int, int>;

constexpr int energyPerSecond = 1;
constexpr int degreesBetweenDirections = 45;

/// Soldiers, then vehicles, then aircraft, whether or not they have been researched.
std::vector<int> offeredTypes();
/// Without what no drill can send.
Queue soundPartOf(Queue queue);

/// The housing that its units would take.
std::int64_t energyFor(const Queue& queue);
/// In credits; `rate` is what the drill bar's level produces. Without a rate there is no refill, and no price.
int fillPrice(int missingEnergy, int rate, const CreditTerms& terms);

} // namespace drill
