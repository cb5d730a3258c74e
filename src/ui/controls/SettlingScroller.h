#pragma once

#include "ui/controls/Scroller.h"

#include <utility>

/// A scroller that cannot be thrown: let go, it slides to its resting place.
class SettlingScroller : public Scroller {
protected:
    /// When the items begin to follow the finger.
    enum class Hold {
        AtThePress, ///< but not at one that comes while they slide
        OnceDragged ///< also while they slide
    };

    virtual double restingPlace() const = 0;

    Hold _hold = Hold::AtThePress;
    platform::Tween::Seconds _settleTime{0.3};

private:
    void onPress() override {
        _isHeld = _hold == Hold::AtThePress && !isSliding();
        onMove();
    }

    void onMove() override {
        if (_hold == Hold::OnceDragged)
            _isHeld = _gesture.isDrag();
        if (_isHeld)
            followFinger();
    }

    void onRelease() override {
        if (std::exchange(_isHeld, false))
            slideTo(restingPlace(), _settleTime);
    }

    bool _isHeld = false;
};
