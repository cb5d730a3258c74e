/*
 * Runs the two pages of players who are not friends yet. Each keeps its own list with a mark for
 * each player, and the cards are drawn from that list by index. A tap changes the mark, redraws
 * the cards and sends the message. The lists come in through `initTuijian` and `initQingqiu`,
 * which replace the old list and its marks as a whole. The requests page also keeps
 * `BASE::friendRequestNum` in step with its open requests.
 */
#include "features/social/windows/StrangersPages.h"

#include "core/text/Locales.h"
#include "features/social/DailyGifts.h"
#include "features/social/SocialExchanges.h"
#include "features/social/rules/FriendRules.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/display/Button.h"
#include "ui/TextTipManager.h"

using namespace platform;

// ---- Recommended players ----

void RecommendedPage::registerEvent() {
    onClick("yijian_bt", &RecommendedPage::askAll);
    onClick("huanyizu_bt", [this] {
        PlayerGuideLog::getInstance().log("changeGroup_friendWindow");
        askForGroup();
    });
}

// Clears the page by way of `initTuijian` and then takes back what that call says of an answered
// group, so the order matters. `_hasGroup` returns to false, and the "empty" note is hidden
// because an answer that is still awaited is not an empty one. The button stays off until the
// answer arrives through `initTuijian`, so a second group can't be asked for meanwhile.
void RecommendedPage::askForGroup() {
    initTuijian({});
    _hasGroup = false;
    part("empty").setVisible(false);
    part<Button>("huanyizu_bt").setEnabled(false);
    CommunicateWatcher::rceRecommendFriend();
}

void RecommendedPage::initTuijian(const GameFriends& players) {
    _hasGroup = true;
    _group.clear();
    for (const wire::GameFriend& player : players)
        _group.push_back({player});
    showCards(static_cast<int>(_group.size()));
    part<Button>("huanyizu_bt").setEnabled(true);
    part<Button>("yijian_bt").setEnabled(!_group.empty());
}

void RecommendedPage::fillCard(MovieClip& card, int index) {
    const Suggestion& suggestion = _group.at(index);
    card.gotoAndStop("stranger");
    showPlayer(card, suggestion.player);
    card.get("add_bt").setVisible(!suggestion.isAsked);
    // The text is emptied for the others because a card is filled again on a refresh or a turn of
    // the page.
    card.get<TextField>("tip_tf").setText(suggestion.isAsked ? Locales::Get("haoyou_inviting") : "");
}

void RecommendedPage::connectCard(MovieClip& card, int index) {
    // The index is captured, not the suggestion, because a new group empties `_group` and would
    // leave a reference dangling.
    addTargetEvent(card, MouseEvent::click, [this, index] { askOne(_group.at(index)); });
}

void RecommendedPage::askOne(Suggestion& suggestion) {
    // If the circle refuses, the card stays unmarked and nothing is sent.
    if (!_circle.canRequest(suggestion.player.id()))
        return;
    suggestion.isAsked = true;
    refreshCards();
    CommunicateWatcher::rceRequestFriend(suggestion.player.id());
    TextTipManager::getInstance().addTip(Locales::Get("haoyou_qingqiutip"));
}

void RecommendedPage::askAll() {
    PlayerGuideLog::getInstance().log("addAllFriend_friendWindow");
    // It is all or nothing: without room for `recommendedAtOnce` players no one is marked or sent,
    // even if the group is smaller.
    if (!_circle.hasRoomFor(recommendedAtOnce))
        return;
    std::vector<std::string> ids;
    for (Suggestion& suggestion : _group) {
        suggestion.isAsked = true;
        ids.push_back(suggestion.player.id());
    }
    refreshCards();
    // `initTuijian` turns the button on again with the next group that has players.
    part<Button>("yijian_bt").setEnabled(false);
    CommunicateWatcher::rceAllRecommendFriend(ids);
    TextTipManager::getInstance().addTip(Locales::Get("haoyou_qingqiutip"));
}

// ---- Requests ----

void RequestsPage::registerEvent() {
    onClick("tongyi_bt", &RequestsPage::acceptAll);
}

void RequestsPage::setShow() {
    // The answer reaches `initQingqiu` through `Wnd_Friend::showList`, provided that this tab is
    // still the chosen one.
    CommunicateWatcher::rceRequestList();
}

void RequestsPage::initQingqiu(const GameFriends& askers) {
    _requests.clear();
    for (const wire::GameFriend& asker : askers)
        _requests.push_back({asker});
    showCards(static_cast<int>(_requests.size()));
    // The cards must exist for the new list first, since this recounts the requests and refreshes
    // them.
    showVerdicts();
}

void RequestsPage::fillCard(MovieClip& card, int index) {
    const auto& [asker, verdict] = _requests.at(index);
    card.gotoAndStop("asker");
    showPlayer(card, asker);
    // The three verdicts exclude each other: an open request shows both buttons, an accepted one
    // the flag and a refused one the text.
    card.get("add_bt").setVisible(verdict == Verdict::Open);
    card.get("close_bt").setVisible(verdict == Verdict::Open);
    card.get("finishFlag").setVisible(verdict == Verdict::Accepted);
    card.get<TextField>("tip_tf").setText(verdict == Verdict::Refused ? Locales::Get("haoyou_hulve") : "");
}

void RequestsPage::connectCard(MovieClip& card, int index) {
    // The picture accepts just as the button does.
    constexpr std::pair<const char*, Verdict> taps[] = {
        {"icon", Verdict::Accepted}, {"add_bt", Verdict::Accepted}, {"close_bt", Verdict::Refused}};
    for (const auto& tap : taps)
        addTargetEvent(card.get(tap.first), MouseEvent::click,
                       [this, index, tap] { decide(_requests.at(index), tap.second); });
}

void RequestsPage::decide(Request& request, Verdict verdict) {
    using enum CommunicateWatcher::Agree;
    // A request is decided once. The check is needed because the picture keeps its listener after
    // the buttons are hidden. Accepting also needs room for one more friend, while refusing does
    // not.
    if (request.verdict != Verdict::Open || (verdict == Verdict::Accepted && !_circle.hasRoomFor(1)))
        return;
    if (verdict == Verdict::Refused)
        PlayerGuideLog::getInstance().log("ignoreFriendRequest_friendWindow");
    request.verdict = verdict;
    CommunicateWatcher::rceAgreeFriend(request.asker, verdict == Verdict::Accepted ? Yes : No);
    showVerdicts();
}

/// The server keeps the limit.
void RequestsPage::acceptAll() {
    PlayerGuideLog::getInstance().log("allFriendAccept_friendWindow");
    // Requests that were refused before keep their verdict.
    for (Request& request : _requests) {
        if (request.verdict == Verdict::Open)
            request.verdict = Verdict::Accepted;
    }
    // One message answers for all of them, with `allFriends` in the place of a player's id.
    wire::GameFriend everybody;
    everybody.set_id(allFriends);
    everybody.set_pic("");
    everybody.set_name("");
    everybody.set_level(0);
    CommunicateWatcher::rceAgreeFriend(everybody, CommunicateWatcher::Agree::Yes);
    showVerdicts();
}

void RequestsPage::showVerdicts() {
    // Counts afresh instead of subtracting: of five requests with two accepted and one refused, 2
    // remain. `Wnd_Friend` reads this number to choose the tab it opens with.
    BASE::friendRequestNum = static_cast<int>(std::ranges::count(_requests, Verdict::Open, &Request::verdict));
    part<Button>("tongyi_bt").setEnabled(BASE::friendRequestNum > 0);
    refreshCards();
}
