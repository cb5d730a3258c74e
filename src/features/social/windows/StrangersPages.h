#pragma once

// Those who are no friends yet. The server answers nothing that is sent from here, so the cards are marked at once.

#include "features/social/FriendCircle.h"
#include "features/social/windows/PlayerCardsPage.h"

/// A group of players whom the server suggests.
class RecommendedPage : public PlayerCardsPage {
public:
    explicit RecommendedPage(const FriendCircle& circle) : PlayerCardsPage("recommendedPage"), _circle(circle) {}

    void initTuijian(const GameFriends& players);
    bool hasGroup() const { return _hasGroup; }

private:
    struct Suggestion {
        wire::GameFriend player;
        bool isAsked = false;
    };

    void registerEvent() override;
    void setShow() override { askForGroup(); }
    void fillCard(platform::MovieClip& card, int index) override;
    void connectCard(platform::MovieClip& card, int index) override;

    void askForGroup();
    void askOne(Suggestion& suggestion);
    void askAll();

    const FriendCircle& _circle;
    std::vector<Suggestion> _group;
    bool _hasGroup = false;
};

/// The players who have asked.
class RequestsPage : public PlayerCardsPage {
public:
    explicit RequestsPage(const FriendCircle& circle) : PlayerCardsPage("requestsPage"), _circle(circle) {}

    void initQingqiu(const GameFriends& askers);

private:
    enum class Verdict { Open, Accepted, Refused };
    struct Request {
        wire::GameFriend asker;
        Verdict verdict = Verdict::Open;
    };

    void registerEvent() override;
    void setShow() override;
    void fillCard(platform::MovieClip& card, int index) override;
    void connectCard(platform::MovieClip& card, int index) override;

    void decide(Request& request, Verdict verdict);
    void acceptAll();
    void showVerdicts();

    const FriendCircle& _circle;
    std::vector<Request> _requests;
};
