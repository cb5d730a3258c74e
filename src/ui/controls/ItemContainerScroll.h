#pragma once

#include "ui/controls/SettlingScroller.h"

/// A column of `Cards` that can be pulled to look further down, and always springs back to its top.
class ItemContainerScroll : public SettlingScroller {
public:
    /// Replaces `place` with a new column. Throws if the place has no parent.
    static ItemContainerScroll& Init(platform::DisplayObject& place);

    /// Instead of the cards so far. The column stays as it is pulled.
    void setCards(Cards cards);
    /// Back to the top at once.
    void rejust() { jumpTo(0); }

private:
    void onWheel(double /*steps*/) override {}
    double restingPlace() const override { return 0; }
};
