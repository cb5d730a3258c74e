/*
 * Puts a column in the place of another object and stacks its cards downwards.
 */
#include "ui/controls/ItemContainerScroll.h"

using namespace platform;

ItemContainerScroll& ItemContainerScroll::Init(DisplayObject& place) {
    const auto column = std::make_shared<ItemContainerScroll>();
    column->takePlaceOf(place, Axis::Vertical);
    return *column;
}

void ItemContainerScroll::setCards(Cards cards) {
    // Worked out before the cards are moved away. With a pitch of 50, index 3 stands at y 150.
    const Grid grid = gridFor(cards);
    replaceItems(std::move(cards), grid.card, [&](int index) { return Point{grid.margin.x, index * grid.pitch.y}; });
    showItemsInView();
}
