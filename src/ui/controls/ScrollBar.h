#pragma once

#include "platform/display/MovieClip.h"

/// The thumb at the right edge of a vertical list. It only tells where the list is, and only while that is in hand.
class ScrollBar : public platform::MovieClip {
public:
    enum class Tint { Blue, Green, Red };

    /// `view` is the size of the list's opening.
    ScrollBar(platform::Size view, Tint tint);

    /// `overflow` is how far the list can move; where it cannot, there is no thumb.
    void update(double position, double contentLength, double overflow);

    void fadeIn();
    void fadeOut();
    /// Shows for a moment.
    void flash();

private:
    platform::MovieClip* _thumb = nullptr;
    double _trackLength = 0;
    double _shortestThumb = 0;
};
