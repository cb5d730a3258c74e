/*
 * Scrolls a row of cards that comes to rest with a whole card at its left edge. Every programmed
 * move goes through settleOn, which keeps _first in range and gives its resting position, -_first
 * * _unitWidth; a drag is measured against that position on release.
 */
#include "features/world/windows/StageStrip.h"

#include <algorithm>
#include <utility>

using namespace platform;

namespace {

constexpr Tween::Seconds stageSettleTime{0.3};

} // namespace

StageStrip& StageStrip::Init(DisplayObject& place) {
    const auto strip = std::make_shared<StageStrip>();
    strip->takePlaceOf(place, Axis::Horizontal);
    return *strip;
}

void StageStrip::setCards(Cards cards) {
    const Grid grid = gridFor(cards);
    _unitWidth = grid.pitch.x;
    // With 8 cards and 5 columns the last leftmost card is 3; a row that fits entirely stays at 0.
    _lastFirst = std::max(cards.count - grid.columns, 0);
    replaceItems(std::move(cards), grid.card,
                 [grid](int index) { return Point{grid.margin.x + index * grid.pitch.x, 0}; });
}

void StageStrip::showFrom(int index) {
    jumpTo(settleOn(index));
}

void StageStrip::slideOnTo(int index, Tween::Seconds duration) {
    slideTo(settleOn(index), duration);
}

void StageStrip::onMove() {
    if (_isHeld)
        followFinger();
}

void StageStrip::onRelease() {
    if (!std::exchange(_isHeld, false))
        return;
    // At rest this is 0. With a pitch of 100 and _first at 2, a position of -260 gives -60, past
    // half a card, so the strip goes on to card 3; at -240 it slides back to 2.
    const double dragged = scrollPosition() + _first * _unitWidth;
    const int step = dragged > _unitWidth / 2 ? -1 : dragged < -_unitWidth / 2 ? 1 : 0;
    if (dragged != 0)
        slideOnTo(_first + step, stageSettleTime);
}

void StageStrip::onWheel(double steps) {
    if (!isSliding())
        slideOnTo(_first + (steps > 0 ? -1 : 1), stageSettleTime);
}

double StageStrip::settleOn(int index) {
    _first = std::clamp(index, 0, _lastFirst);
    return -_first * _unitWidth;
}
