#pragma once

#include <cstdint>
#include <string>

namespace platform {
class Sprite;
}

/// An item with its icon and its count: what fills the symbol "itemIcon" of the layouts.
///
///     ItemIcon{.picture = GlobalFunction::getCardPathByID(id), .count = 3}.showIn(part<Sprite>("reward1"));
///     ItemIcon{.glyph = "metal", .count = 25'000}.showIn(part<Sprite>("reward2"));
struct ItemIcon {
    std::string picture;    ///< a path of the `ImageCache`
    std::string glyph;      ///< for what has no picture; with neither, the slot is empty
    std::int64_t count = 0; ///< 0 is not shown
    int quality = 0;        ///< 1 to 5 give it a rim: white, green, blue, violet, orange

    void showIn(platform::Sprite& icon) const;
};
