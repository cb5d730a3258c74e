#pragma once

#include "platform/foundation/Random.h"

#include <algorithm>
#include <functional>
#include <vector>

// The server's draws. All come from the one seeded generator.
namespace server {

inline bool happens(int percent) {
    return platform::Random::shared().below(100) < percent;
}

/// The place of one element, each as likely as its weight says: `drawByWeight(rows, &Prize::weight)`.
/// There must be at least one.
template <class Elements, class Weight>
int drawByWeight(const Elements& elements, Weight weightOf) {
    int total = 0;
    for (const auto& element : elements)
        total += std::invoke(weightOf, element);
    int lot = platform::Random::shared().below(total);
    int place = 0;
    for (const auto& element : elements) {
        if ((lot -= std::invoke(weightOf, element)) < 0)
            return place;
        ++place;
    }
    return 0;
}

/// Unlike `std::shuffle`, the same on every machine.
template <class Element>
void shuffle(std::vector<Element>& elements) {
    for (int left = static_cast<int>(elements.size()); left > 1; --left)
        std::swap(elements[left - 1], elements[platform::Random::shared().below(left)]);
}

} // namespace server
