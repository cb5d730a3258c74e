/*
 * Places cards at even steps along one axis and works out how far they may scroll. Positions run
 * from 0 at the start down to `_farEnd`, which is never positive.
 */
#include "ui/controls/SettlingList.h"

#include <algorithm>

using namespace platform;

SettlingList& SettlingList::Init(DisplayObject& place, Axis axis) {
    const auto list = std::make_shared<SettlingList>();
    list->takePlaceOf(place, axis);
    list->_hold = Hold::OnceDragged;
    list->_settleTime = 0.5s;
    return *list;
}

void SettlingList::setCards(Cards cards) {
    const Grid grid = gridFor(cards);
    const double pitch = along(axis(), grid.pitch);
    // Ten cards of pitch 50 and gap 10 take 490, so a view of 300 gives -190; cards that fit give
    // 0.
    _farEnd = std::min(viewLength() - (cards.count * pitch - along(axis(), cards.gap)), 0.0);
    replaceItems(std::move(cards), grid.card, [&](int index) { return pointAt(axis(), index * pitch, 0); });
    jumpTo(0);
}

double SettlingList::restingPlace() const {
    return std::clamp(scrollPosition(), _farEnd, 0.0);
}
