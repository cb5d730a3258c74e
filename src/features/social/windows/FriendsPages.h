#pragma once

#include "core/Action.h"
#include "features/social/FriendCircle.h"
#include "features/social/windows/PlayerCardsPage.h"
#include "features/social/windows/WaitOfPage.h"

/// A page whose cards open a menu, to visit the friend or to end the friendship.
class PageWithFriendMenu : public PlayerCardsPage {
public:
    void clear() override;

protected:
    PageWithFriendMenu() : PlayerCardsPage("friendsPage") {}

    void openMenu(platform::DisplayObject& card, const std::string& id, const std::string& name);
    /// Some moments after a friend was deleted, of which the server says nothing.
    virtual void showFriendsAnew() = 0;

private:
    void registerEvent() override;

    void closeMenu();
    void visit();
    void askToDelete();
    void deleteFriend();

    std::string _menuId;
    std::string _menuName;
    platform::Weak<platform::DisplayObject> _backdrop;
    WaitOfPage _wait;
};

/// The own friends, behind a card that opens the search.
class FriendsPage : public PageWithFriendMenu {
public:
    FriendsPage(FriendCircle& circle, Action search) : _circle(circle), _search(std::move(search)) {}

    void initHaoyou(const GameFriends& friends);

private:
    void setShow() override { showFriendsAnew(); }
    void showFriendsAnew() override;
    void fillCard(platform::MovieClip& card, int index) override;
    void connectCard(platform::MovieClip& card, int index) override;

    FriendCircle& _circle;
    Action _search;
};

/// The friends on the edition's platform who play the game.
class PlatformFriendsPage : public PageWithFriendMenu {
public:
    explicit PlatformFriendsPage(Action turnToFriends) : _turnToFriends(std::move(turnToFriends)) {}

private:
    void setShow() override;
    void showFriendsAnew() override;
    void fillCard(platform::MovieClip& card, int index) override;
    void connectCard(platform::MovieClip& card, int index) override;

    Action _turnToFriends;
};
