#pragma once

#include "core/Action.h"

#include <cstdint>

/// The one way to more credits.
///
///     if (!BUY::checkCredits(price))
///         return;
class BUY {
public:
    /// Opens the top-up.
    static void Show();
    /// Says that the credits do not suffice, with a button that leads to the top-up and then does `afterShow`.
    static void creditIsNotEnought(Action afterShow = {});
    /// Whether the player has so many credits. If not, the offer above shows.
    [[nodiscard]] static bool checkCredits(std::int64_t price);
};
