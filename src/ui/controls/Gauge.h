#pragma once

#include "platform/foundation/Lifetime.h"

#include <cstdint>
#include <string_view>

namespace platform {
class Bar;
class Sprite;
class TextField;
} // namespace platform

/// A figure that takes a second to run from what it shows to a new amount.
class Counter : public platform::Tracked {
public:
    explicit Counter(platform::TextField& field);

    /// False if it shows that amount already, or is on its way there.
    bool countTo(std::int64_t amount);
    /// To 0, at once.
    void reset();

    platform::TextField& field() const { return _field; }

private:
    void show(double amount);

    platform::TextField& _field;
    double _shown = 0;
    std::int64_t _target = 0;
};

/// The symbol "gauge": an amount of metal or oil, its cap, and a bar that fills.
class Gauge {
public:
    /// `capKey` is the text that names the cap.
    Gauge(platform::Sprite& artwork, std::string_view capKey);

    /// True if the amount is a new one.
    bool show(std::int64_t amount, std::int64_t cap);
    void reset();

    platform::Sprite& artwork() const { return _artwork; }
    platform::TextField& amountField() const { return _amount.field(); }

private:
    platform::Sprite& _artwork;
    const std::string_view _capKey;
    Counter _amount;
    std::int64_t _cap = -1;
};

/// Lets a bar grow or shrink to `part` of `whole`. A whole of 0 empties it.
void fillBar(platform::Bar& bar, std::int64_t part, std::int64_t whole, double seconds = 0);
