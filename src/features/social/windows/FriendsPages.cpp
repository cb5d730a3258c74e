/*
 * Fills the friends window's card pages, one with the player's own friends and one with those from
 * the platform. Both share a base that opens a menu beside the tapped card and remembers that
 * person's id and name for visiting and deleting. The own friends come from the server:
 * showFriendsAnew asks, and initHaoyou takes the list and lays out the cards. The platform page
 * reads a list that is already there, and after a deletion it turns to the other page.
 */
#include "features/social/windows/FriendsPages.h"

#include "core/text/Locales.h"
#include "features/social/SocialExchanges.h"
#include "features/world/WorldExchanges.h"
#include "launcher/PlatformManager.h"
#include "ui/BackKey.h"
#include "ui/Dialogs.h"
#include "ui/Dimmer.h"
#include "ui/WindowManager.h"

using namespace platform;

// ---- The menu ----

void PageWithFriendMenu::registerEvent() {
    onClick("menu.visitBtn", &PageWithFriendMenu::visit);
    onClick("menu.deleteBtn", &PageWithFriendMenu::askToDelete);
}

void PageWithFriendMenu::clear() {
    PlayerCardsPage::clear();
    _wait.end();
}

/// Right of the card's middle, as far as the page reaches.
void PageWithFriendMenu::openMenu(DisplayObject& card, const std::string& id, const std::string& name) {
    _menuId = id;
    _menuName = name;
    DisplayObject& menu = part("menu");
    // The card sits deeper in the tree than the menu, so its middle goes through global
    // coordinates into those of the page.
    const Point middle = material().globalToLocal(card.localToGlobal(card.bounds().center()));
    // With a page 760 wide and a menu of 200, a card's middle at 300 puts the menu at 300, but one
    // at 700 puts it at 560, so that it ends at the page's edge.
    menu.setPosition({std::min(middle.x, part("ground").width() - menu.width()), middle.y - menu.height() / 2});
    menu.setVisible(true);

    _backdrop = &Dimmer::addAllAround(material());
    // Invisible, but still there to catch a tap beside the menu, which closes it.
    _backdrop->setAlpha(0);
    addTargetEvent(*_backdrop, MouseEvent::click, &PageWithFriendMenu::closeMenu);
    closeWithBackKey(_backdrop.get(), [this] { closeMenu(); });
    // The backdrop was added after the menu and would take its taps; adding the menu again brings
    // it to the front.
    material().addChild(menu.shared_from_this());
}

void PageWithFriendMenu::closeMenu() {
    part("menu").setVisible(false);
    // The pointer is weak and may be empty, for instance if no menu was opened yet.
    if (_backdrop)
        _backdrop->removeFromParent();
}

void PageWithFriendMenu::visit() {
    CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, _menuId);
    WindowManager::getInstance().closeWindow(WindowManager::FriendWindow);
}

void PageWithFriendMenu::askToDelete() {
    closeMenu();
    GLOBAL::confirm(Locales::Get("friendmenu_querenshanchu", positional(PlayerName{_menuName})),
                    {.ok = Locales::Get("btn_ok"),
                     .cancel = Locales::Get("btn_quxiao"),
                     .action =
                         [page = Weak(this)] {
                             // The question can outlast the page, so the page is held weakly and a
                             // late yes does nothing.
                             if (page)
                                 page->deleteFriend();
                         },
                     .embedFont = false});
}

// closeMenu leaves _menuId as it was, so the id is still that of the friend asked about. As no
// answer comes, a fixed two seconds pass before the list is loaded again.
void PageWithFriendMenu::deleteFriend() {
    CommunicateWatcher::rceDeleteFriend(_menuId);
    _wait.begin();
    Clock::after(2s, this, [this] {
        _wait.end();
        showFriendsAnew();
    });
}

// ---- The own friends ----

void FriendsPage::showFriendsAnew() {
    CommunicateWatcher::rceMyFriend();
}

void FriendsPage::initHaoyou(const GameFriends& friends) {
    _circle.setFriends(friends);
    // Card 0 is the invitation, so 10 friends make 11 cards, and friend n of the list, from 0, is
    // on card n + 1.
    showCards(1 + static_cast<int>(friends.size()));
    field("friendLimit_tf").setText(Locales::Get("friendLimitDesc", positional(friends.size(), FriendCircle::limit())));
    part("tips_tf").setVisible(true);
}

void FriendsPage::fillCard(MovieClip& card, int index) {
    card.gotoAndStop(index == 0 ? "invite" : "friend");
    if (index > 0)
        showPlayer(card, _circle.friends().at(index - 1));
}

void FriendsPage::connectCard(MovieClip& card, int index) {
    addTargetEvent(card, MouseEvent::click, [this, &card, index] {
        if (index == 0)
            return _search();
        // Looked up at the tap, not when the card is connected, so it follows the circle's present
        // list.
        const wire::GameFriend& chosen = _circle.friends().at(index - 1);
        openMenu(card, chosen.id(), chosen.name());
    });
}

// ---- The platform's ----

namespace {

const std::vector<PlatformFriend>& platformFriends() {
    return PlatformManager::getPlatUserInfo()->friendsArray;
}

} // namespace

void PlatformFriendsPage::setShow() {
    showCards(static_cast<int>(platformFriends().size()));
}

/// The page ends with the turn, so it calls a copy.
void PlatformFriendsPage::showFriendsAnew() {
    const Action turn = _turnToFriends;
    turn();
}

// showPlayer takes a wire friend, so one is filled just for the call with what the platform knows.
void PlatformFriendsPage::fillCard(MovieClip& card, int index) {
    const PlatformFriend& person = platformFriends().at(index);
    wire::GameFriend shown;
    shown.set_id(person.id);
    shown.set_name(person.name);
    shown.set_pic(person.pic);
    card.gotoAndStop("friend");
    showPlayer(card, shown);
}

void PlatformFriendsPage::connectCard(MovieClip& card, int index) {
    // The person is copied into the handler. The menu gets the gid, not the id with which the card
    // was filled.
    addTargetEvent(card, MouseEvent::click,
                   [this, &card, person = platformFriends().at(index)] { openMenu(card, person.gid, person.name); });
}
