#pragma once

#include "ui/controls/SettlingScroller.h"

/// The main menu's row of icons. It rests against the right end, and can be dragged only if it is too long to show.
class IconRow : public SettlingScroller {
public:
    /// Replaces `place`.
    static IconRow& Init(platform::DisplayObject& place);

    /// Instead of those so far.
    void show(const std::vector<platform::DisplayObjectPtr>& icons);
    bool overflows() const { return rightEnd() < 0; }
    /// So many icons to the right, or to the left if negative, but no further than the row's ends.
    void step(int icons);

private:
    double restingPlace() const override { return withinEnds(scrollPosition()); }
    void onWheel(double steps) override { step(steps > 0 ? 1 : -1); }

    /// The position at which the last icon meets the right end of the opening.
    double rightEnd() const { return viewLength() - itemsCount() * iconOffset; }
    double withinEnds(double position) const;

    double iconOffset = 0;
};
