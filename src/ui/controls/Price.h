#pragma once

#include <cstdint>
#include <functional>

namespace platform {
class TextField;
}

/// A price that is red for as long as the player cannot pay it. It follows the stock by itself.
///
///     Price::show(card.get<TextField>("metal"), 40'000, Price::metal);
class Price {
public:
    /// How much the player has: one of the three below, or a count of medals, shards or items.
    using Stock = std::function<std::int64_t()>;

    static std::int64_t metal();
    static std::int64_t oil();
    static std::int64_t credits();

    /// `stock` is asked on every frame, until the field is gone or shows another price.
    static void show(platform::TextField& field, std::int64_t amount, Stock stock);
};
