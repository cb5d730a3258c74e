#pragma once

#include "ui/BasePanel.h"
#include "ui/controls/PagedStrip.h"

namespace wire {
class GameFriend;
}

/// A page of the friends window that shows players, eight at a time.
class PlayerCardsPage : public BasePanel {
protected:
    explicit PlayerCardsPage(std::string_view symbol);

    /// From the first page on. The part "empty" shows if there are none.
    void showCards(int count);
    void refreshCards() { _strip.refresh(); }

    virtual void fillCard(platform::MovieClip& card, int index) = 0;
    virtual void connectCard(platform::MovieClip& card, int index) = 0;

    static void showPlayer(platform::MovieClip& card, const wire::GameFriend& player);

private:
    PagedStrip& _strip;
};
