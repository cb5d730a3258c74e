#pragma once

#include "features/social/FriendCircle.h"
#include "features/social/FriendsTab.h"
#include "features/social/rules/FriendRules.h"
#include "ui/BasePanel.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

#include <map>

class FriendSearch;

/// Friends, those who might become friends, gift codes and invitations: a page for each. It is opened with a
/// `FriendsTab`, or with nothing.
class Wnd_Friend : public Wnd_Base {
public:
    Wnd_Friend();
    ~Wnd_Friend() override;

    /// A list whose tab is not the chosen one is dropped.
    void showList(FriendList list, const GameFriends& players);
    /// Null if nobody was found.
    void showSearchResult(const wire::GameFriend* found);

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    FriendsTab nowPageClip() const { return static_cast<FriendsTab>(_tabs.chosen()); }
    void showPage();
    std::unique_ptr<BasePanel> makePage(FriendsTab tab);
    /// Null unless its tab is the chosen one.
    template <class Page>
    Page* chosenPage();

    FriendCircle _circle;
    std::unique_ptr<FriendSearch> _search;
    std::map<FriendsTab, std::unique_ptr<BasePanel>> _pages; ///< the chosen one, and the recommended players
    Tabs _tabs{material(),
               {"drelkBtn", "haoyouBtn", "tuijianBtn", "qingqiuBtn", "jihuoBtn", "yaoqingBtn"},
               [this](int) { showPage(); }};
};
