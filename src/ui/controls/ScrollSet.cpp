/*
 * Stacks items along one axis and moves them by finger, throw, wheel or call. Changes to single
 * items go through onItemsChanged(), which measures the content anew, since overflow() and
 * wayBack() depend on that length. A release either starts a throw, which stepThrow() carries on
 * frame by frame, or goes straight to springBack(). wayBack() decides in both cases whether the
 * list is beyond an end.
 */
#include "ui/controls/ScrollSet.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr auto springTime = 0.3s;
/// A list that springs back from beyond its end rests with this much room after its last item.
constexpr double roomAtEnd = 20;

/// What is left of a throw's speed after a frame, and the share of its first speed at which it ends.
constexpr double friction = 0.9;
constexpr double spentAt = 0.1;
constexpr double standstill = 3;

} // namespace

ScrollSet& ScrollSet::Init(DisplayObject& place, Axis direction, ScrollBar::Tint tint) {
    const auto list = std::make_shared<ScrollSet>();
    list->takePlaceOf(place, direction);
    // Needs the view size from takePlaceOf(), and has to exist before onItemsChanged(), which
    // updates it.
    list->_bar = &list->add<ScrollBar>(list->viewSize(), tint);
    list->setShowScrollBar(true);
    list->onItemsChanged();
    return *list;
}

// Items

void ScrollSet::setCards(Cards cards) {
    const Grid grid = gridFor(cards);
    const int abreast = axis() == Axis::Vertical ? grid.columns : grid.rows;
    _itemSize = grid.card;
    _itemMargin = along(axis(), cards.gap);
    // Rounds up to whole rows, so that a later addItem() starts below an incomplete one: 10 cards,
    // 3 abreast, take (10 + 2) / 3 = 4 pitches.
    _nextItemPos = (cards.count + abreast - 1) / abreast * pitch();
    replaceItems(std::move(cards), grid.card, [&](int index) {
        return pointAt(axis(), index / abreast * pitch(),
                       across(axis(), grid.margin) + index % abreast * across(axis(), grid.pitch));
    });
    measure();
    // Needed even where the position stays the same, because jumpTo() also makes the new cards in
    // view and updates the bar.
    jumpTo(wayBack().value_or(scrollPosition()));
}

void ScrollSet::addItem(const DisplayObjectPtr& item) {
    if (!item)
        return;
    const double centred = (across(axis(), viewSize()) - across(axis(), Size{item->width(), item->height()})) / 2;
    item->setPosition(pointAt(axis(), _nextItemPos, centred));
    // Advances by the set item size and margin and not by the item's own length, so both must be
    // set before items are added.
    _nextItemPos += pitch();
    _listView.addItem(item);
    onItemsChanged();
}

void ScrollSet::removeItem(const DisplayObject& item) {
    const int removed = _listView.indexOf(item);
    if (removed < 0)
        return;
    _listView.removeItem(removed);
    for (int index = removed; index < itemsCount(); ++index)
        if (DisplayObject* behind = getItemByIndex(index))
            behind->setPosition(pointAt(axis(), index * pitch(), across(axis(), behind->position())));
    _nextItemPos -= pitch();
    onItemsChanged();
}

void ScrollSet::clearItems() {
    _listView.clearItems();
    _nextItemPos = 0;
    onItemsChanged();
}

void ScrollSet::endAlterItem() {
    _betweenAlter = false;
    onItemsChanged();
}

/// A list that has become too short for where it stands comes back, once the window is done with filling it.
void ScrollSet::onItemsChanged() {
    if (_betweenAlter)
        return;
    measure();
    showItemsInView();
    onScrolled();
    // springBack() asks wayBack() again when it runs, so a list that was cleared and refilled in
    // the meantime stays where it is.
    if (wayBack())
        Clock::soon(this, [this] { springBack(); });
}

void ScrollSet::measure() {
    _contentLength = along(axis(), _listView.measure());
}

// Moved by the window

void ScrollSet::ScrollTo(double fraction) {
    measure();
    if (overflow() < 0)
        return;
    stopThrow();
    jumpTo(-fraction * overflow());
}

void ScrollSet::scrollToItem(int index) {
    if (index < 0 || index >= itemsCount())
        return;
    measure();
    const Rect area = _listView.areaOf(index);
    const double atStart = -along(axis(), area.topLeft());
    // For an item at 300 of length 50 in a view of 200, these are -300 and -150. From 0 the list
    // moves to -150, while from -200 it stays. An item longer than the view shows its start,
    // because atStart has the last word.
    const double atEnd = atStart + viewLength() - along(axis(), area.size());
    stopThrow();
    jumpTo(std::max(atStart, std::min(scrollPosition(), atEnd)));
}

// Moved by the player

void ScrollSet::onPress() {
    // Asked before stopThrow(), which sets the speed that isThrown() reads to 0.
    if (isThrown()) // the finger means to stop the list, not whatever passes under it
        _gesture.withholdTap();
    stopThrow();
    measure();
    followFinger();
    _meter = {};
    _bar->fadeIn();
}

void ScrollSet::onMove() {
    followFinger();
    _meter.follow(_gesture.travel());
}

void ScrollSet::onRelease() {
    _bar->fadeOut();
    if (const double speed = _meter.speed(); std::abs(speed) >= standstill)
        startThrow(speed);
    else
        springBack();
}

void ScrollSet::onWheel(double steps) {
    stopThrow();
    measure();
    if (_contentLength <= viewLength())
        return;
    // A list resting in the extra room after its last item is already past -overflow(), so the far
    // end is extended to there. Otherwise the wheel would pull it back.
    rollBy(steps, std::min(-overflow(), wayBack().value_or(scrollPosition())));
    _bar->flash();
}

void ScrollSet::onScrolled() {
    _bar->update(scrollPosition(), _contentLength, overflow());
}

// The throw and the ends

void ScrollSet::startThrow(double speed) {
    _speed = speed;
    // A throw at 1000 ends below 100, after 22 frames at a friction of 0.9. One at 20 ends below
    // 3, as a tenth of it would be less than a standstill.
    _slowestSpeed = std::max(standstill, std::abs(speed) * spentAt);
    _lastStep = Clock::now();
    addEventListener(enterFrame, this, &ScrollSet::stepThrow);
}

void ScrollSet::stepThrow() {
    const Duration passed = Clock::now() - std::exchange(_lastStep, Clock::now());
    jumpTo(scrollPosition() + std::trunc(_speed * toSeconds(passed)));
    _speed *= friction;
    if (wayBack() || std::abs(_speed) < _slowestSpeed) {
        stopThrow();
        springBack();
    }
}

void ScrollSet::stopThrow() {
    _speed = 0;
    removeEventListener(enterFrame, this, &ScrollSet::stepThrow);
}

std::optional<double> ScrollSet::wayBack() const {
    if (scrollPosition() > 0 || (_contentLength <= viewLength() && scrollPosition() < 0))
        return 0;
    // With content of 500, a margin of 10 and a view of 200, the end is at -310. From beyond it
    // the list goes to -320, and there slideTo() finds nothing left to do.
    if (scrollPosition() < std::min(-overflow(), 0.0))
        return viewLength() - _contentLength - roomAtEnd;
    return std::nullopt;
}

void ScrollSet::springBack() {
    // Under a finger the list may stay beyond its end; the release sees to it.
    if (const auto end = wayBack(); end && !_gesture.isPressed())
        slideTo(*end, springTime);
}
