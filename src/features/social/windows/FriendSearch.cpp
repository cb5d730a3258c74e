/*
 * Leads through the search for a new friend as a small state machine. ask opens the input box,
 * search sends the text and hides both boxes, and showSearchResult, called from outside with the
 * answer, opens the result box. From there addOrRetry either sends a friend request or starts
 * over. Visibility follows from turnTo alone, and _foundId carries the outcome from the answer to
 * the button.
 */
#include "features/social/windows/FriendSearch.h"

#include "core/text/Locales.h"
#include "features/social/FriendCircle.h"
#include "launcher/edition/HeadPicture.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "ui/Dimmer.h"
#include "ui/TextTipManager.h"

using namespace platform;
using SearchBy = CommunicateWatcher::SearchBy;

void FriendSearch::initModule() {
    // Index 0 puts the dimmer behind the two boxes; in front it would cover them.
    material().setChildIndex(Dimmer::addAllAround(material()), 0);
    turnTo(Step::Closed);
}

void FriendSearch::registerEvent() {
    onClick("search.byName", [this] { chooseMode(SearchBy::Name); });
    onClick("search.byId", [this] { chooseMode(SearchBy::Id); });
    onClick("search.okBtn", &FriendSearch::search);
    addTargetEvent(part("search.input"), KeyboardEvent::keyDown, [this](KeyboardEvent& press) {
        if (press.key == Key::Enter)
            search();
    });
    onClick("result.okBtn", &FriendSearch::addOrRetry);
    // Both boxes name their closing buttons alike, so one loop connects all four. Only leaving the
    // result is logged.
    for (const std::string button : {".close_bt", ".cancelBtn"}) {
        onClick("search" + button, [this] { turnTo(Step::Closed); });
        onClick("result" + button, [this] {
            PlayerGuideLog::getInstance().log("cancelFriend_searchSuccess");
            turnTo(Step::Closed);
        });
    }
}

// While Waiting the panel itself stays visible with neither box, so only what lies around them is
// left on screen.
void FriendSearch::turnTo(Step step) {
    material().setVisible(step != Step::Closed);
    part("search").setVisible(step == Step::Asking);
    part("result").setVisible(step == Step::Result);
}

// ---- Asking ----

void FriendSearch::ask() {
    PlayerGuideLog::getInstance().log("clickAddFriendBtn_friendWindow");
    turnTo(Step::Asking);
    field("search.input").setText("");
    chooseMode(SearchBy::Name);
}

void FriendSearch::chooseMode(SearchBy mode) {
    _mode = mode;
    part<MovieClip>("search.byName.mark").gotoAndStop(mode == SearchBy::Name ? 1 : 2);
    part<MovieClip>("search.byId.mark").gotoAndStop(mode == SearchBy::Id ? 1 : 2);
    // A tap on a mode takes the focus from the input, so it is given back for typing.
    field("search.input").takeFocus();
}

void FriendSearch::search() {
    const std::string& text = field("search.input").text();
    // The Enter key gets here too. Once a search is under way its box is hidden, so a second press
    // sends nothing.
    if (text.empty() || !part("search").visible())
        return;
    PlayerGuideLog::getInstance().log("clickSearchBtn_friendWindow");
    turnTo(Step::Waiting);
    // The last argument closes the panel, so that it isn't stuck in Waiting, where no box offers a
    // button.
    CommunicateWatcher::rceSearchFriend(_mode, text, this, [this] { turnTo(Step::Closed); });
}

// ---- The result ----

void FriendSearch::showSearchResult(const wire::GameFriend* found) {
    PlayerGuideLog::getInstance().log(found ? "SearchSuccess_friendWindow" : "SearchFailed_friendWindow");
    turnTo(Step::Result);
    // Only the id is kept, as a copy, since the message belongs to the caller. Empty turns the
    // result's button into a retry.
    _foundId = found ? found->id() : "";
    MovieClip& sheet = part<MovieClip>("result.sheet");
    sheet.gotoAndStop(found ? 1 : 2);
    field("result.okBtn.tf").setText(Locales::Get(found ? "haoyou_tianjiaBt" : "haoyou_chongshiBt"));
    if (!found)
        return;
    sheet.get<TextField>("name_tf").setText(found->name());
    sheet.get<TextField>("id_tf").setText(found->id());
    HeadPicture{found->id(), found->pic()}.showIn(sheet.get<Sprite>("icon"));
}

void FriendSearch::addOrRetry() {
    if (_foundId.empty())
        return ask();
    // The circle may refuse the request; the result then stays open and nothing is sent.
    if (!_circle.canRequest(_foundId))
        return;
    PlayerGuideLog::getInstance().log("addFriend_searchSuccess");
    turnTo(Step::Closed);
    TextTipManager::getInstance().addTip(Locales::Get("haoyou_qingqiutip"));
    CommunicateWatcher::rceRequestFriend(_foundId);
}
