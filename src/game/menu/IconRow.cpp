#include "game/menu/IconRow.h"

#include "game/hud/HudButtons.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr Duration timeToLookAround = 2s;

} // namespace

IconRow& IconRow::Init(DisplayObject& place) {
    const auto row = std::make_shared<IconRow>();
    row->takePlaceOf(place, Axis::Horizontal);
    row->_settleTime = 0.5s;
    return *row;
}

void IconRow::show(const std::vector<DisplayObjectPtr>& icons) {
    _listView.clearItems();
    for (const DisplayObjectPtr& icon : icons) {
        iconOffset = icon->width();
        icon->setX(itemsCount() * iconOffset);
        _listView.addItem(icon);
    }
    _listView.measure();
    jumpTo(rightEnd());
    setScrollable(overflows() && tutorialAllows());
}

void IconRow::step(int icons) {
    slideTo(withinEnds(destination() + icons * iconOffset), _settleTime);
    // The icon to which the tutorial points is one of the last, and must not stay out of sight.
    if (!tutorialAllows())
        Clock::after(timeToLookAround, this, [this] { slideTo(rightEnd(), _settleTime); });
}

double IconRow::withinEnds(double position) const {
    return overflows() ? std::clamp(position, rightEnd(), 0.0) : rightEnd();
}
