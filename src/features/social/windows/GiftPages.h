#pragma once

// The three pages of the gift window.

#include "features/social/FriendCircle.h"
#include "ui/BasePanel.h"
#include "ui/controls/ScrollSet.h"

/// The five days of a run of logins.
class DailyGiftPage : public BasePanel {
public:
    DailyGiftPage() : BasePanel("dailyGiftPage") {}

private:
    void registerEvent() override;
    void setShow() override;

    void showDays();
    void fillDay(platform::MovieClip& row, int day);
    void onTaken();

    ScrollSet& _rows = ScrollSet::Init(part("rows"));
};

class LevelGiftPage : public BasePanel {
public:
    LevelGiftPage() : BasePanel("levelGiftPage") {}

private:
    void registerEvent() override;
    void setShow() override;

    void fillGift(platform::MovieClip& row, int number);
    void onTaken();

    ScrollSet& _rows = ScrollSet::Init(part("rows"));
    int _askedFor = 1; ///< the number of the gift
};

/// One gift for each level that a friend has reached.
class FriendGiftPage : public BasePanel {
public:
    FriendGiftPage() : BasePanel("friendGiftPage") {}

    void createFriendWindow(const GameFriends& gifts);
    /// The id "0" stands for all.
    void showLibaoLingquResult(const std::string& id, int level);

private:
    struct Gift {
        wire::GameFriend giver; ///< at the level that was reached
        bool isTaken = false;
    };

    void registerEvent() override;
    void setShow() override;

    void fillGift(platform::MovieClip& row, const Gift& gift);
    void showWhatIsLeft();

    ScrollSet& _rows = ScrollSet::Init(part("rows"));
    std::vector<Gift> _gifts;
};
