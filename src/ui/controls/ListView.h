#pragma once

#include "platform/display/Sprite.h"

#include <functional>

/// The part of a list that moves. Only the items in view are drawn and tried for a touch.
class ListView : public platform::Sprite {
public:
    using Maker = std::function<platform::DisplayObjectPtr()>;

    /// An item that is in its place already.
    void addItem(const platform::DisplayObjectPtr& item);
    /// An item that is made when it is first seen or asked for, and then put into `area`.
    void addItem(const platform::Rect& area, Maker make);
    void removeItem(int index);
    void clearItems();

    int count() const { return static_cast<int>(_cells.size()); }
    /// Null if there is no such item.
    platform::DisplayObject* item(int index);
    /// Null also while it has not been made.
    platform::DisplayObject* madeItem(int index) const;
    /// -1 if it is no item of this list.
    int indexOf(const platform::DisplayObject& item) const;
    platform::Rect areaOf(int index) const { return _cells.at(index).area; }

    /// Takes note of where the items are by now, and gives the lower right corner of them all.
    platform::Point measure();
    /// `view` is the part of its own coordinates that shows.
    void showOnly(const platform::Rect& view);

    platform::DisplayObject* getChildByName(std::string_view name) const override;

private:
    struct Cell {
        /// Hidden instead of the item, whose own visibility is the window's business.
        platform::Sprite* holder = nullptr;
        platform::Rect area;
        Maker make; ///< until the item is made
    };

    std::vector<Cell> _cells;
};
