#pragma once

#include "ui/controls/ScrollBar.h"
#include "ui/controls/Scroller.h"
#include "ui/controls/ThrowMeter.h"

/// The list that scrolls freely: it follows the finger, can be thrown, and springs back at both ends.
///
///     auto& list = ScrollSet::Init(part("members"));
///     list.setCards({.symbol = "memberRow", .count = count, .fill = ...});
class ScrollSet : public Scroller {
public:
    /// Replaces `place` with a new list. Throws if the place has no parent.
    static ScrollSet& Init(platform::DisplayObject& place, Axis direction = Axis::Vertical,
                           ScrollBar::Tint tint = ScrollBar::Tint::Blue);

    /// Instead of the items so far. The list stays where it is, as far as the new cards reach.
    void setCards(Cards cards);

    // Items of the window's own making

    /// From one item to the next is the height (in a horizontal list the width) and the margin.
    void setItemHeight(double height) { _itemSize.height = height; }
    void setItemWidth(double width) { _itemSize.width = width; }
    void setItemMargin(double margin) { _itemMargin = margin; }
    /// Centred across the list.
    void addItem(const platform::DisplayObjectPtr& item);
    /// Those behind it move up.
    void removeItem(const platform::DisplayObject& item);
    /// The list stays where it is, to be filled again.
    void clearItems();
    /// Between these two, the list is not measured again after each change.
    void beginAlterItem() { _betweenAlter = true; }
    void endAlterItem();

    // Moving

    /// At once: 0 is the start, 1 the end.
    void ScrollTo(double fraction);
    /// At once, and no further than it takes for all of the item to show.
    void scrollToItem(int index);
    void setShowScrollBar(bool shows) { _bar->setVisible(shows && axis() == Axis::Vertical); }

private:
    void onPress() override;
    void onMove() override;
    void onRelease() override;
    void onWheel(double steps) override;
    void onScrolled() override;

    void startThrow(double speed);
    void stepThrow();
    void stopThrow();
    bool isThrown() const { return _speed != 0; }
    /// Where the list springs back to, if it is beyond one of its ends.
    std::optional<double> wayBack() const;
    void springBack();

    void onItemsChanged();
    void measure();
    double pitch() const { return along(axis(), _itemSize) + _itemMargin; }
    double overflow() const { return _contentLength + _itemMargin - viewLength(); }

    ScrollBar* _bar = nullptr;
    platform::Size _itemSize;
    double _itemMargin = 0;
    double _nextItemPos = 0;
    double _contentLength = 0;
    bool _betweenAlter = false;

    ThrowMeter _meter;
    double _speed = 0;
    double _slowestSpeed = 0; ///< at which this throw ends
    platform::Duration _lastStep{};
};
