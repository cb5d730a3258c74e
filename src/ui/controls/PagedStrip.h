#pragma once

#include "ui/controls/Scroller.h"

namespace platform {
class Button;
class TextField;
} // namespace platform

/// The strip that is swiped sideways and snaps into place. A page is as many `Cards` as fit into it, row by row.
///
///     auto& strip = PagedStrip::Init(part("generals"));
///     strip.showPageIn(field("pageNum_txt"));
///     strip.setCards({.symbol = "generalCard", .count = count, .fill = ...});
class PagedStrip : public Scroller {
public:
    enum class Snap {
        Page, ///< a swipe turns one page, however long it is
        Card  ///< the strip goes as far as it is dragged, and on to the next card; each such stop counts as a page
    };
    struct Feel {
        Snap snap = Snap::Page;
        double turnsAfter = 10; ///< a swipe that moves the strip less far is undone
        platform::Tween::Seconds slideTime{0.5};
    };

    /// Comes as soon as the strip is on its way to another page.
    static constexpr platform::EventType<> pageChanged{"pageChanged"};

    /// Replaces `place` with a new strip. Throws if the place has no parent.
    static PagedStrip& Init(platform::DisplayObject& place) { return Init(place, {}); }
    static PagedStrip& Init(platform::DisplayObject& place, const Feel& feel);

    /// Instead of the cards so far. The strip stays on its page, as far as the new cards reach.
    void setCards(Cards cards);

    /// From 1; an empty strip has one page.
    int page() const { return _page; }
    int totalPage() const { return _totalPage; }
    /// The first two are there at once, the third slides. A page beyond either end is the page at that end.
    void showPage(int page);
    void showCard(int index);
    void turnTo(int page);

    /// Keeps "1/4" in the field.
    void showPageIn(platform::TextField& field);
    /// Each button moves the strip by all that shows, and is disabled at its end.
    void turnWith(platform::Button& back, platform::Button& forward);

private:
    void onPress() override {}
    void onMove() override;
    void onRelease() override;
    void onWheel(double steps) override;

    int pageAfterSwipe(double distance) const;
    void setPage(int page);
    void tellPage();
    double positionOf(int page) const { return (1 - page) * _pageLength; }

    Feel _feel;
    int _page = 1;
    int _totalPage = 1;
    int _cardsPerPage = 1;
    int _pagesInView = 1;
    double _pageLength = 1;
    std::optional<double> _swipeStart; ///< the finger's travel when the strip began to follow
    double _wheelSteps = 0;            ///< a touch pad gives fractions
    platform::Weak<platform::TextField> _pageField;
    platform::Weak<platform::Button> _back;
    platform::Weak<platform::Button> _forward;
};
