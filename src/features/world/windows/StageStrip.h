#pragma once

#include "ui/controls/Scroller.h"

/// The campaign's row of cards. A swipe of more than half a card moves it by one card, however long it is.
class StageStrip : public Scroller {
public:
    /// Replaces `place` with a new strip.
    static StageStrip& Init(platform::DisplayObject& place);

    void setCards(Cards cards);

    /// The card with this index, or the nearest that can, becomes the leftmost that shows.
    void showFrom(int index);
    void slideOnTo(int index, platform::Tween::Seconds duration);

private:
    void onPress() override { _isHeld = !isSliding(); }
    void onMove() override;
    void onRelease() override;
    void onWheel(double steps) override;

    /// Makes it the leftmost card, and gives the position at which it is.
    double settleOn(int index);

    double _unitWidth = 1;
    int _first = 0;
    int _lastFirst = 0;
    bool _isHeld = false;
};
