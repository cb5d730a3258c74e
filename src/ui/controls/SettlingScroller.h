#pragma once

#include "ui/controls/Scroller.h"

/// A scroller that cannot be thrown: let go, it slides to its resting place, and takes no press until it is there.
class SettlingScroller : public Scroller {
protected:
    virtual double restingPlace() const = 0;

private:
    static constexpr platform::Tween::Seconds settleTime{0.3};

    void onPress() override {
        _isHeld = !isSliding();
        onMove();
    }

    void onMove() override {
        if (_isHeld)
            followFinger();
    }

    void onRelease() override {
        if (std::exchange(_isHeld, false))
            slideTo(restingPlace(), settleTime);
    }

    bool _isHeld = false;
};
