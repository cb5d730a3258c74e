#pragma once

#include "ui/controls/SettlingScroller.h"

/// One row or one column of `Cards` that stays where the finger leaves it, and slides back from beyond its ends.
class SettlingList : public SettlingScroller {
public:
    /// Replaces `place` with a new list. Throws if the place has no parent.
    static SettlingList& Init(platform::DisplayObject& place, Axis axis = Axis::Vertical);

    /// Instead of the cards so far; the list is at its start again.
    void setCards(Cards cards);
    void showEnd() { jumpTo(_farEnd); }
    void setSettleTime(platform::Tween::Seconds time) { _settleTime = time; }

private:
    void onWheel(double steps) override { rollBy(steps, _farEnd); }
    double restingPlace() const override;

    double _farEnd = 0;
};
