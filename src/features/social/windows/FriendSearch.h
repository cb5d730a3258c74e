#pragma once

#include "features/social/SocialExchanges.h"
#include "ui/BasePanel.h"

namespace wire {
class GameFriend;
} // namespace wire

class FriendCircle;

/// The two boxes over the friends window in which a player is looked for, and then asked to be a friend.
class FriendSearch : public BasePanel {
public:
    explicit FriendSearch(const FriendCircle& circle) : BasePanel("friendSearch"), _circle(circle) {}

    void ask();
    /// Null if nobody was found.
    void showSearchResult(const wire::GameFriend* found);

private:
    enum class Step { Closed, Asking, Waiting, Result };

    void initModule() override;
    void registerEvent() override;

    void turnTo(Step step);
    void chooseMode(CommunicateWatcher::SearchBy mode);
    void search();
    void addOrRetry();

    const FriendCircle& _circle;
    CommunicateWatcher::SearchBy _mode = CommunicateWatcher::SearchBy::Name;
    std::string _foundId; ///< empty if nobody was found
};
