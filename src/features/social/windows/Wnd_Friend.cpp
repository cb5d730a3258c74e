/*
 * Shows one page for each tab of the friends window and passes the server's lists on to it. A
 * change of tab runs `showPage`, which discards the old page and builds the new one, except for
 * recommended players, whose page is kept. `showList` hands a list over only if the chosen page is
 * of the matching type. The search box lies outside the pages and lives from opening to closing.
 */
#include "features/social/windows/Wnd_Friend.h"

#include "core/text/Locales.h"
#include "features/social/DailyGifts.h"
#include "features/social/windows/CodePages.h"
#include "features/social/windows/FriendSearch.h"
#include "features/social/windows/FriendsPages.h"
#include "features/social/windows/StrangersPages.h"
#include "launcher/GlobalConfig.h"
#include "launcher/PlatformManager.h"

using namespace platform;

Wnd_Friend::Wnd_Friend() : Wnd_Base({.windowClassName = "FRIEND_WINDOW", .isNeedBlock = true}) {}

// Defined here, where `FriendSearch` is a complete type. The header only declares it, and a
// `unique_ptr` can't delete an incomplete type.
Wnd_Friend::~Wnd_Friend() = default;

void Wnd_Friend::excuteBeforeOpen() {
    // Comes before a tab is chosen, because the friends page gets a callback that uses `_search`.
    _search = BasePanel::make<FriendSearch>(_circle);
    material().addChild(_search->panelContainer());

    if (PlatformManager::suportPlatFriend())
        field("drelkBtn.tf").setText(Locales::Get("btn_platfriend_" + PlatformManager::getPlatCode()));
    else
        _tabs.hide(static_cast<int>(FriendsTab::Platform));
    if (!GlobalConfig::FUNC_YAOQINGMA_ON)
        _tabs.hide(static_cast<int>(FriendsTab::InvationLabel));

    // Without an argument the window opens at the requests if some are waiting, and at the friends
    // otherwise.
    const FriendsTab usual = BASE::friendRequestNum > 0 ? FriendsTab::Requests : FriendsTab::Friends;
    _tabs.choose(static_cast<int>(m_arg1.has_value() ? arguments<FriendsTab>() : usual));
}

void Wnd_Friend::excuteBeforeClose() {
    _search->clear();
    for (const auto& [tab, page] : _pages)
        page->clear();
}

// ---- The pages ----

void Wnd_Friend::showPage() {
    Sprite& place = part<Sprite>("page");
    place.removeChildren();
    // The recommended page survives a change of tab, so its group and the marks on it are still
    // there when the player comes back. The others are destroyed here.
    std::erase_if(_pages, [](const auto& page) { return page.first != FriendsTab::Recommended; });
    // For a tab without a page this inserts a null entry, which the next lines fill.
    std::unique_ptr<BasePanel>& page = _pages[nowPageClip()];
    // The cast gives null for a missing page or one of another type, and then a page is made. A
    // recommended page that was left before its group arrived is replaced as well.
    if (auto* recommended = dynamic_cast<RecommendedPage*>(page.get()); !recommended || !recommended->hasGroup())
        page = makePage(nowPageClip());
    place.addChild(page->panelContainer());
}

std::unique_ptr<BasePanel> Wnd_Friend::makePage(FriendsTab tab) {
    switch (tab) {
    case FriendsTab::Platform:
        return BasePanel::make<PlatformFriendsPage>([this] { _tabs.choose(static_cast<int>(FriendsTab::Friends)); });
    case FriendsTab::Recommended:
        return BasePanel::make<RecommendedPage>(_circle);
    case FriendsTab::Requests:
        return BasePanel::make<RequestsPage>(_circle);
    case FriendsTab::GiftCode:
        return BasePanel::make<GiftCodePage>();
    case FriendsTab::InvationLabel:
        return BasePanel::make<InvitationPage>();
    case FriendsTab::Friends:
        break;
    }
    // The friends page stands after the switch, so that each path returns a page.
    return BasePanel::make<FriendsPage>(_circle, [this] { _search->ask(); });
}

template <class Page>
Page* Wnd_Friend::chosenPage() {
    // `at` throws if no page has been made for the chosen tab, so a tab must have been chosen
    // first.
    return dynamic_cast<Page*>(_pages.at(nowPageClip()).get());
}

// ---- What the server says ----

void Wnd_Friend::showList(FriendList list, const GameFriends& players) {
    if (auto* page = chosenPage<FriendsPage>(); page && list == FriendList::Friends)
        page->initHaoyou(players);
    if (auto* page = chosenPage<RequestsPage>(); page && list == FriendList::Requests)
        page->initQingqiu(players);
    if (auto* page = chosenPage<RecommendedPage>(); page && list == FriendList::Recommended)
        page->initTuijian(players);
}

void Wnd_Friend::showSearchResult(const wire::GameFriend* found) {
    _search->showSearchResult(found);
}
