/*
 * Sizes and places a thumb from the list's position and lengths, and fades the whole bar in and
 * out with tweens on its alpha.
 */
#include "ui/controls/ScrollBar.h"

#include "platform/layout/Layouts.h"
#include "platform/time/Tween.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr auto fadeTime = 0.3s;
constexpr auto flashTime = 0.6s;
constexpr double margin = 1;

} // namespace

ScrollBar::ScrollBar(Size view, Tint tint) : _trackLength(view.height - 2 * margin) {
    Layouts::fill(*this, "ScrollSet_CLIP");
    _thumb = &get<MovieClip>("mcScroller");
    _thumb->gotoAndStop(static_cast<int>(tint) + 1);
    // Taken before update() first changes the height, since it is the lower limit from then on.
    _shortestThumb = _thumb->height();
    setPosition({view.width - width(), margin});
    setAlpha(0);
    setMouseEnabled(false);
    setMouseChildren(false);
}

void ScrollBar::update(double position, double contentLength, double overflow) {
    _thumb->setVisible(overflow > 0);
    if (overflow <= 0)
        return;
    // With a track of 198 and content of 400, the thumb is 198 * 198 / 400, rounded to 98. At
    // position -100 of an overflow of 200 it stands halfway down the remaining 100, at 50. Content
    // shorter than the track counts as the track's length, which also rules out a division by
    // zero.
    const double inProportion = _trackLength * _trackLength / std::max(contentLength, _trackLength);
    const double length = std::round(std::max(inProportion, _shortestThumb));
    _thumb->get("mcBody").setHeight(length);
    _thumb->setY(std::clamp(-position / overflow, 0.0, 1.0) * std::max(0.0, _trackLength - length));
}

void ScrollBar::fadeIn() {
    // Ends a fade-out still waiting from flash(), which would otherwise hide the bar in the middle
    // of a drag.
    Tween::cancelAll(this);
    Tween::to(this, this, fadeTime).alpha(1);
}

void ScrollBar::fadeOut() {
    Tween::to(this, this, fadeTime).alpha(0);
}

void ScrollBar::flash() {
    fadeIn();
    Tween::to(this, this, fadeTime).alpha(0).delay(flashTime);
}
