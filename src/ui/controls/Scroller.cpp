/*
 * Connects a drag gesture and the wheel to a list view behind a clipped opening, and leaves to the
 * subclasses what a press, move, release or wheel step does. Jumps, slides and the finger all end
 * in moveTo(), which shifts the list view, makes and shows the items in view and then calls
 * onScrolled(). takePlaceOf() has to come first, since the grid, the clip and the view length
 * depend on the size it sets.
 */
#include "ui/controls/Scroller.h"

#include "platform/display/Shape.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Layouts.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr double wheelStep = 64;
constexpr auto wheelTime = 0.2s;

int countFitting(double room, double pitch, double gap) {
    // The last card needs no gap after it, so one gap is added to the room: 320 with cards of 100
    // and gaps of 10 gives 330 / 110 = 3.
    return std::max(1, wholePartInt((room + gap) / pitch));
}

} // namespace

Scroller::Scroller()
    : _gesture(*this, {.pressed = [this] { onPress(); },
                       .moved =
                           [this] {
                               // Once the press is a drag, the items get no mouse events, so that
                               // dragging across a button does not press it.
                               _listView.setMouseChildren(!_gesture.isDrag());
                               onMove();
                           },
                       .released =
                           [this] {
                               // Dropped before onRelease(), so that the next press takes hold of
                               // the items wherever they have come to by then.
                               _grip.reset();
                               _listView.setMouseChildren(true);
                               onRelease();
                           }}),
      _listView(add<ListView>()) {
    addEventListener(MouseEvent::mouseWheel, this, &Scroller::turnWheel);
}

// Uses shared_from_this(), so the scroller must already be owned by a shared pointer and cannot
// call this in its constructor.
void Scroller::takePlaceOf(DisplayObject& place, Axis axis, std::optional<Size> size) {
    Sprite* parent = place.parent();
    if (!parent)
        throw std::invalid_argument("maskpanel is null or it has no parent");
    const Rect area = place.matrix().apply(place.bounds());
    _viewSize = size.value_or(area.size());
    _gesture.setAxis(axis);
    setName(place.name());
    setPosition(area.topLeft());

    const Rect opening{0, 0, _viewSize.width, _viewSize.height};
    const auto ground = std::make_shared<Sprite>(); // so that a press between the items counts too
    ground->add<Shape>().drawRect(opening, {.fill = Color(0, 0)});
    addChildAt(ground, 0);
    setClip(opening);

    // Taken before the removal, as the parent may be the only owner. The index is also read while
    // the place is still there, so the scroller keeps its depth among the siblings.
    _place = place.shared_from_this();
    parent->addChildAt(shared_from_this(), parent->getChildIndex(place));
    place.removeFromParent();
}

void Scroller::setScrollable(bool scrollable) {
    _isScrollable = scrollable;
    _gesture.setEnabled(scrollable);
}

DisplayObject* Scroller::getChildByName(std::string_view name) const {
    // Items come before the scroller's own children. A card not yet made is not found by name.
    DisplayObject* item = _listView.getChildByName(name);
    return item ? item : Sprite::getChildByName(name);
}

// Cards

Scroller::Grid Scroller::gridFor(const Cards& cards) const {
    // Makes one card just to measure it, without filling it.
    Grid grid{.card = Layouts::make(cards.symbol)->bounds().size()};
    grid.pitch = Point{grid.card.width, grid.card.height} + cards.gap;
    grid.columns = countFitting(_viewSize.width, grid.pitch.x, cards.gap.x);
    grid.rows = countFitting(_viewSize.height, grid.pitch.y, cards.gap.y);
    // Centres the block of cards: a width of 350 with 3 columns of pitch 110 and gaps of 10 leaves
    // (360 - 330) / 2 = 15. It is negative if a single card is wider than the opening.
    grid.margin = {std::floor((_viewSize.width + cards.gap.x - grid.columns * grid.pitch.x) / 2),
                   std::floor((_viewSize.height + cards.gap.y - grid.rows * grid.pitch.y) / 2)};
    return grid;
}

void Scroller::replaceItems(Cards cards, Size cardSize, const Placing& placeOf) {
    _listView.clearItems();
    _fill = cards.fill;
    // One copy serves all the makers, which may run long after this call has returned.
    const auto shared = std::make_shared<const Cards>(std::move(cards));
    for (int index = 0; index < shared->count; ++index) {
        const Point place = placeOf(index);
        _listView.addItem({place.x, place.y, cardSize.width, cardSize.height}, [shared, index] {
            const auto card = Layouts::make(shared->symbol);
            card->setName("card" + std::to_string(index));
            if (shared->fill)
                shared->fill(*card, index);
            // Runs once per card, whereas the fill is repeated by refresh(). Listeners therefore
            // belong here, or they would pile up.
            if (shared->connect)
                shared->connect(*card, index);
            return card;
        });
    }
}

void Scroller::refresh() {
    // Cards still unmade are skipped, as they are filled when they are made.
    for (int index = 0; _fill && index < itemsCount(); ++index)
        if (auto* card = dynamic_cast<MovieClip*>(_listView.madeItem(index)))
            _fill(*card, index);
}

// Moving

void Scroller::jumpTo(double position) {
    _slide.cancel();
    // Makes a finger that is still down take hold anew from here; with the old grip its next move
    // would throw the items back.
    _grip.reset();
    moveTo(position);
}

void Scroller::slideTo(double position, Tween::Seconds duration) {
    _slide.cancel();
    if (position == scrollPosition())
        return;
    _slideEnd = position;
    _slide = Tween::to(this, this, duration)
                 .property("scrollPosition", &Scroller::scrollPosition, &Scroller::moveTo, position)
                 .ease(Ease::out(Ease::Cubic));
}

void Scroller::rollBy(double steps, double farEnd) {
    // Counts from where the slide under way will end, so quick steps add up: two steps of -1 from
    // 0 lead to -128 even if the first has only reached -20.
    slideTo(std::clamp(std::round(destination() + steps * wheelStep), std::min(farEnd, 0.0), 0.0), wheelTime);
}

/// Counted from the grip and not step by step, so that no fraction is lost on a screen of many pixels to the unit.
void Scroller::followFinger() {
    _slide.cancel();
    // At position -100 and travel 5 the grip is -105, so a travel of -15 puts the items at -120.
    if (!_grip)
        _grip = scrollPosition() - _gesture.travel();
    moveTo(std::round(*_grip + _gesture.travel()));
}

void Scroller::moveTo(double position) {
    _listView.setPosition(pointAt(axis(), position, 0));
    showItemsInView();
    onScrolled();
}

void Scroller::showItemsInView() {
    // The opening in the list view's own coordinates: moved to -300, an opening of 200 shows 300
    // to 500.
    _listView.showOnly({-_listView.x(), -_listView.y(), _viewSize.width, _viewSize.height});
}

void Scroller::turnWheel(MouseEvent& wheel) {
    // Stopped even when scrolling is switched off, so that a scroller further out does not move
    // instead.
    wheel.stopPropagation();
    if (_isScrollable && !_gesture.isPressed())
        onWheel(wheel.wheelSteps);
}
