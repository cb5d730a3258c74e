/*
 * Lays icons side by side in a scroller and keeps its position between the row's two ends.
 */
#include "game/menu/IconRow.h"

#include "game/hud/HudButtons.h"

#include <algorithm>

using namespace platform;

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
}

double IconRow::withinEnds(double position) const {
    // An opening of 500 with eight icons of 80 gives a right end of -140, so positions run from
    // -140 to 0. Four icons give 180, the only position allowed.
    return overflows() ? std::clamp(position, rightEnd(), 0.0) : rightEnd();
}
