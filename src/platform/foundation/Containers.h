#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

namespace platform {

/// Like `std::erase_if`, for elements that hold game code: it hands them back, so that they are destroyed only when the
/// vector is whole again. Their destructors may then read it or change it.
template <class T, class Predicate>
std::vector<T> takeOut(std::vector<T>& elements, Predicate goes) {
    const auto leaving = std::ranges::stable_partition(elements, [&](const T& element) { return !goes(element); });
    std::vector<T> taken(std::move_iterator(leaving.begin()), std::move_iterator(leaving.end()));
    elements.erase(leaving.begin(), leaving.end());
    return taken;
}

} // namespace platform
