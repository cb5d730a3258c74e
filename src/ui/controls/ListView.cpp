/*
 * Gives each item a holder sprite of its own, so that a cell can have a place and an area while
 * its item is hidden or not yet made. showOnly() goes by the areas that measure() last noted, and
 * has item() make whatever comes into view.
 */
#include "ui/controls/ListView.h"

#include <utility>

using namespace platform;

namespace {

/// Room for an item's shadow, glow or badge.
constexpr double overhang = 8;

} // namespace

void ListView::addItem(const DisplayObjectPtr& item) {
    Sprite& holder = add<Sprite>();
    holder.addChild(item);
    _cells.push_back({.holder = &holder, .area = holder.bounds()});
}

void ListView::addItem(const Rect& area, Maker make) {
    _cells.push_back({.holder = &add<Sprite>(), .area = area, .make = std::move(make)});
}

void ListView::removeItem(int index) {
    // Read before the erase, after which the index stands for the next cell.
    Sprite* holder = _cells.at(index).holder;
    _cells.erase(_cells.begin() + index);
    holder->removeFromParent();
}

void ListView::clearItems() {
    _cells.clear();
    removeChildren();
}

DisplayObject* ListView::item(int index) {
    if (index < 0 || index >= count())
        return nullptr;
    // The maker is taken out before it runs, so it does not run again if it asks for this same
    // item. It may also add cells and so move the vector's storage, hence the fresh lookups
    // afterwards.
    if (const Maker make = std::exchange(_cells[index].make, nullptr)) {
        const DisplayObjectPtr made = make();
        _cells.at(index).holder->addChild(made).setPosition(_cells.at(index).area.topLeft());
    }
    return madeItem(index);
}

DisplayObject* ListView::madeItem(int index) const {
    const auto& held = _cells.at(index).holder->children();
    return held.empty() ? nullptr : held.front().get();
}

int ListView::indexOf(const DisplayObject& item) const {
    for (int index = 0; index < count(); ++index)
        if (madeItem(index) == &item)
            return index;
    return -1;
}

Point ListView::measure() {
    Rect all;
    for (Cell& cell : _cells) {
        // An item still unmade keeps the area it was added with, as its holder is empty.
        if (!cell.make)
            cell.area = cell.holder->bounds();
        all = all.united(cell.area);
    }
    return {all.right(), all.bottom()};
}

void ListView::showOnly(const Rect& view) {
    for (int index = 0; index < count(); ++index) {
        const Rect& area = _cells[index].area; // empty if the item was still to be filled when it was measured
        // With an overhang of 8, an item that ends at 95 still shows in a view that starts at 100,
        // since its grown area reaches 103.
        const bool isInView = area.isEmpty() || area.grown(overhang).intersects(view);
        _cells[index].holder->setVisible(isInView);
        if (isInView)
            item(index);
    }
}

DisplayObject* ListView::getChildByName(std::string_view name) const {
    for (const Cell& cell : _cells)
        if (DisplayObject* named = cell.holder->getChildByName(name))
            return named;
    return nullptr;
}
