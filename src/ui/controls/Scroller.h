#pragma once

#include "platform/time/Tween.h"
#include "ui/controls/Cards.h"
#include "ui/controls/DragGesture.h"
#include "ui/controls/ListView.h"

/// What all lists and strips have in common: an opening, and items behind it that follow the finger and the wheel.
/// Each kind says where they come to rest.
///
/// It replaces a part of a layout (a slot, an area, a mask) and takes over its name, so its items are found as
/// "list.card3.buy". Its parent keeps it alive.
class Scroller : public platform::Sprite {
public:
    /// How far the items have moved: 0 at the start, negative further on.
    double scrollPosition() const { return along(axis(), _listView.position()); }
    platform::Sprite& listView() const { return _listView; }
    /// Switched off, as in the tutorial, neither finger nor wheel moves the items. They still take taps.
    void setScrollable(bool scrollable);

    int itemsCount() const { return _listView.count(); }
    /// Null if there is no such item.
    platform::DisplayObject* getItemByIndex(int index) const { return _listView.item(index); }
    /// Fills those of the `Cards` anew that have been made.
    void refresh();

    platform::DisplayObject* getChildByName(std::string_view name) const override;

protected:
    /// Where a card goes, by its index.
    using Placing = std::function<platform::Point(int index)>;

    Scroller();

    /// Without a size, it takes that of the place.
    void takePlaceOf(platform::DisplayObject& place, Axis axis, std::optional<platform::Size> size = std::nullopt);
    Axis axis() const { return _gesture.axis(); }
    platform::Size viewSize() const { return _viewSize; }
    double viewLength() const { return along(axis(), _viewSize); }

    /// The size of one card, and how many fit into the opening each way: at least one.
    struct Grid {
        platform::Size card;
        platform::Point pitch;
        int columns = 1;
        int rows = 1;
        platform::Point margin; ///< what is left on each side
    };
    Grid gridFor(const Cards& cards) const;
    void replaceItems(Cards cards, platform::Size cardSize, const Placing& placeOf);

    /// These two end a slide that is under way.
    void jumpTo(double position);
    void slideTo(double position, platform::Tween::Seconds duration);
    bool isSliding() const { return _slide.isRunning(); }
    /// Where the slide under way ends, or else where the items are.
    double destination() const { return isSliding() ? _slideEnd : scrollPosition(); }
    /// The usual answer to the wheel, between 0 and `farEnd`.
    void rollBy(double steps, double farEnd);
    /// Puts the items where the finger has them; the first call of a press takes hold of them as they are.
    void followFinger();
    void showItemsInView();

    virtual void onPress() = 0;
    virtual void onMove() = 0;
    virtual void onRelease() = 0;
    /// Positive towards the start.
    virtual void onWheel(double steps) = 0;
    virtual void onScrolled() {}

    DragGesture _gesture;
    ListView& _listView;

private:
    void moveTo(double position);
    void turnWheel(platform::MouseEvent& wheel);

    platform::DisplayObjectPtr _place; ///< kept, since the window may still measure it
    platform::Size _viewSize;
    Cards::Visitor _fill;
    platform::Tween _slide;
    double _slideEnd = 0;
    std::optional<double> _grip; ///< the position less the finger's travel
    bool _isScrollable = true;
};
