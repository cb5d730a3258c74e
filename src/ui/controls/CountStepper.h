#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <optional>

namespace platform {
class Button;
class Sprite;
class TextField;
} // namespace platform

/// A count between two buttons: what brings the symbol "countStepper" to life. It is a member of its window:
///
///     CountStepper _count{material(), [this](int count) { showTotal(count); }};
///     _count.start({.max = 20, .repeatsAfter = 60});
class CountStepper : public platform::Tracked {
public:
    struct Range {
        int min = 1;
        int max = 1;
        /// A button that is held for longer than so many frames steps on every frame.
        std::optional<int> repeatsAfter;
    };

    explicit CountStepper(platform::Sprite& layout, std::function<void(int count)> onChange = {});
    CountStepper(const CountStepper&) = delete;
    CountStepper& operator=(const CountStepper&) = delete;

    /// Shows the lowest count, and tells the window of it.
    void start(const Range& range);
    int count() const { return _count; }
    /// Within the range. Where that is empty, the lowest count stays.
    void setCount(int count);

private:
    void listenTo(platform::Button& button, int step);
    void onFrame();

    platform::TextField& _field;
    std::function<void(int)> _onChange;
    Range _range;
    int _count = 1;
    int _heldStep = 0; ///< -1 or 1 while a button is held
    int _heldFrames = 0;
};
