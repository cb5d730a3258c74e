/*
 * Lays cards out in pages and turns swipes, wheel steps and button clicks into turnTo().
 * setCards() works out the page length and counts that the other methods reckon with. A change of
 * page first moves the strip or starts its slide, then setPage() updates the field and buttons,
 * and pageChanged comes last.
 */
#include "ui/controls/PagedStrip.h"

#include "platform/display/Button.h"
#include "platform/foundation/Numbers.h"
#include "platform/text/TextField.h"

#include <algorithm>

using namespace platform;

PagedStrip& PagedStrip::Init(DisplayObject& place, const Feel& feel) {
    const auto strip = std::make_shared<PagedStrip>();
    strip->takePlaceOf(place, Axis::Horizontal);
    strip->_feel = feel;
    return *strip;
}

void PagedStrip::setCards(Cards cards) {
    const Grid grid = gridFor(cards);
    // When snapping card by card, a page is a single column and several pages show at once. With 4
    // columns and 2 rows fitting, that is 2 cards per page and 4 pages in view, against 8 and 1
    // otherwise.
    const int columns = _feel.snap == Snap::Page ? grid.columns : 1;
    _cardsPerPage = columns * grid.rows;
    _pagesInView = grid.columns / columns;
    // Pages are at least as wide as the opening, so that nothing of the next one looks in.
    _pageLength = _feel.snap == Snap::Page ? std::max(columns * grid.pitch.x, viewLength()) : grid.pitch.x;
    // The last stop is the one where the last column comes into view: 10 cards in one row with 4
    // in view give 10 - 3 = 7 stops.
    _totalPage = std::max(1, (cards.count + _cardsPerPage - 1) / _cardsPerPage - (_pagesInView - 1));
    // Card by card, what is left over shows a piece of the next one.
    const Point margin{_feel.snap == Snap::Page ? grid.margin.x : 0, grid.margin.y};
    replaceItems(std::move(cards), grid.card, [&](int index) {
        const int row = index % _cardsPerPage / columns;
        return margin + Point{index / _cardsPerPage * _pageLength + index % columns * grid.pitch.x, row * grid.pitch.y};
    });
    if (_swipeStart && _page <= _totalPage) { // news from the server does not take the strip out of the hand
        showItemsInView();
        tellPage();
    } else {
        showPage(_page);
    }
}

// Pages

void PagedStrip::showPage(int page) {
    jumpTo(positionOf(std::clamp(page, 1, _totalPage)));
    setPage(page);
}

void PagedStrip::showCard(int index) {
    // Rounds down to a whole opening: with one card per page and 4 in view, card 6 leads to page 6
    // / 4 * 4 + 1 = 5.
    showPage(index / _cardsPerPage / _pagesInView * _pagesInView + 1);
}

void PagedStrip::turnTo(int page) {
    slideTo(positionOf(std::clamp(page, 1, _totalPage)), _feel.slideTime);
    setPage(page);
}

void PagedStrip::setPage(int page) {
    const int before = std::exchange(_page, std::clamp(page, 1, _totalPage));
    tellPage();
    if (_page != before)
        dispatchEvent(pageChanged);
}

void PagedStrip::showPageIn(TextField& field) {
    _pageField = &field;
    tellPage();
}

void PagedStrip::turnWith(Button& back, Button& forward) {
    _back = &back;
    _forward = &forward;
    back.addEventListener(MouseEvent::click, this, [this] { turnTo(_page - _pagesInView); });
    forward.addEventListener(MouseEvent::click, this, [this] { turnTo(_page + _pagesInView); });
    tellPage();
}

void PagedStrip::tellPage() {
    if (_pageField)
        _pageField->setText(std::to_string(_page) + "/" + std::to_string(_totalPage));
    if (_back)
        _back->setEnabled(_page > 1);
    if (_forward)
        _forward->setEnabled(_page < _totalPage);
}

// The player

void PagedStrip::onMove() {
    if (!_gesture.isDrag())
        return;
    if (!_swipeStart)
        _swipeStart = _gesture.travel();
    followFinger();
}

void PagedStrip::onRelease() {
    // Emptied before the turn, so that a setCards() called by a pageChanged listener no longer
    // finds a swipe under way. A press that never became a drag turns nothing.
    if (const auto start = std::exchange(_swipeStart, std::nullopt))
        turnTo(pageAfterSwipe(_gesture.travel() - *start));
}

int PagedStrip::pageAfterSwipe(double distance) const {
    const int direction = std::abs(distance) < _feel.turnsAfter ? 0 : distance < 0 ? 1 : -1;
    if (_feel.snap == Snap::Page)
        return _page + direction;
    // The inverse of positionOf(), with a fraction between two stops. At -230 with a page length
    // of 100 it is 3.3: a swipe to the left goes on to 4, one to the right or a swipe too short
    // goes to 3.
    const double between = 1 - scrollPosition() / _pageLength;
    if (direction == 0)
        return wholePartInt(std::round(between));
    return wholePartInt(direction > 0 ? std::ceil(between) : std::floor(between));
}

void PagedStrip::onWheel(double steps) {
    // Fractions add up until they make a whole step, and a change of direction discards what was
    // left. Three steps of 0.4 turn one page and leave 0.2.
    _wheelSteps = _wheelSteps * steps < 0 ? steps : _wheelSteps + steps;
    const int whole = wholePartInt(_wheelSteps);
    _wheelSteps -= whole;
    if (whole != 0)
        turnTo(_page - whole);
}
