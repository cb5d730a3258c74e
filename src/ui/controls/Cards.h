#pragma once

#include "platform/display/MovieClip.h"

#include <functional>
#include <string>

/// A list of cards or rows, for a `ScrollSet` or a `PagedStrip` to show. As many stand side by side as there is room
/// for. Each is made when it first comes into view, so a long list opens as fast as a short one; it is named "card0",
/// "card1" and so on.
///
///     list.setCards({.symbol = "memberRow",
///                    .count = int(_members.size()),
///                    .fill = [this](MovieClip& row, int index) { showMember(row, _members[index]); }});
struct Cards {
    using Visitor = std::function<void(platform::MovieClip& card, int index)>;

    std::string symbol;
    int count = 0;
    platform::Point gap{10, 10};
    /// Writes a card's values: when it is made, and again at each `refresh`.
    Visitor fill;
    /// Adds a card's listeners, once.
    Visitor connect;
};
