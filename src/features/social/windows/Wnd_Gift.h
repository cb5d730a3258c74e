#pragma once

#include "features/social/windows/GiftPages.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

/// The daily gift, the level gifts and what friends have left: a page for each. It is opened with the number of one of
/// the first two tabs.
class Wnd_Gift : public Wnd_Base {
public:
    Wnd_Gift();

    /// The tutorial does not hold it open.
    void closeByPlayer() override { closeWindow(); }
    /// Null while another page shows.
    FriendGiftPage* friendsPage() const { return dynamic_cast<FriendGiftPage*>(_page.get()); }

private:
    enum Page { Daily = 1, Levels, Friends };

    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void showPage(int tab);
    void showBadges();

    std::unique_ptr<BasePanel> _page;
    Tabs _tabs{material(), {"dailyBtn", "levelBtn", "FriendBtn"}, [this](int tab) { showPage(tab); }};
};
