#pragma once

#include "ui/controls/SettlingScroller.h"

/// A column that can be pulled to look further down, and always springs back to its first item.
class ItemContainerScroll : public SettlingScroller {
public:
    /// The column takes the place of the first item, which must be in a layout.
    static ItemContainerScroll& Init(const std::vector<platform::DisplayObjectPtr>& items, platform::Size size,
                                     double gap = 5);

    /// Back to the top at once.
    void rejust() { jumpTo(0); }

private:
    void onWheel(double /*steps*/) override {}
    double restingPlace() const override { return 0; }
};
