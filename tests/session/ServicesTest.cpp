/*
 * Sends server messages to a logged-in client and taps its popups, then compares the game mode,
 * the popup queue and the player's record on the server with what should have come of it; the
 * fixture's constructor logs in, so a test body starts with a live line.
 */
#include "battle/units/Stance.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "features/account/AccountExchanges.h"
#include "features/tutorial/TutorialExchanges.h"
#include "harness/Player.h"
#include "session.pb.h"
#include "support/Messages.h"
#include "support/WithServer.h"
#include "ui/PopupQueue.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

class Services : public WithServer {
protected:
    Services() {
        Samples::setStage();
        logIn();
    }

    void refuse(int code) {
        push(make<wire::RseError>("errorID: " + std::to_string(code)));
        wait(Samples::timeToSettle);
    }

    harness::Player person;
};

} // namespace

TEST_F(Services, ARefusalIsExplainedAndItsButtonLeadsHome) {
    const std::pair<int, const char*> cases[] = {
        {1, "base_under_attack_label"}, {4, "map_status_in_base"}, {5, "map_status_sp"}, {6, "map_status_dp"}};
    for (const auto& [code, key] : cases) {
        // Tapping rightBtn leaves the mode at Build, so it is put back here; otherwise the later
        // rounds would pass the Build check without the tap having done anything.
        GLOBAL::_mode = Mode::View;
        refuse(code);
        person.savePicture("refusal" + std::to_string(code));
        EXPECT_EQ(person.textOf("info"), Locales::Get(key));
        person.tap("rightBtn");
        wait(1s);
        EXPECT_EQ(GLOBAL::_mode, Mode::Build);
        EXPECT_TRUE(POPUPS::Done());
    }
}

TEST_F(Services, ARefusalCanBeDismissedAndOtherCodesShowNothing) {
    GLOBAL::_mode = Mode::View;
    for (const int code : {0, 2, 3, 7, -1})
        refuse(code);
    // One check after the loop is enough, as nothing in it taps a popup away.
    EXPECT_TRUE(POPUPS::Done());

    refuse(1);
    person.tap("close_btn");
    wait(1s);
    EXPECT_TRUE(POPUPS::Done());
    EXPECT_EQ(GLOBAL::_mode, Mode::View);
}

TEST_F(Services, TheServerKeepsTheStanceAndItsWordIsNotEchoed) {
    GLOBAL::setUnitStance(2);
    wait();
    EXPECT_EQ(player.stance(), 2);

    // Two calls make two records; when the server's word sets the stance back to 2, the client
    // must not send a third.
    GLOBAL::setUnitStance(7);
    wait();
    EXPECT_EQ(GLOBAL::unitStance, 2) << "there is no such stance";
    EXPECT_EQ(received<wire::RceRecord>().size(), 2u);
}

TEST_F(Services, ReportsReachTheServer) {
    CommunicateWatcher::requestTutorialStage(5);
    wait();
    EXPECT_EQ(player.tutorial_stage(), 120) << "there is no way back into the tutorial";
    // The report of stage 5 left 120 in the record, so 11 is written by hand to show that a step
    // from 11 to 12 is kept as sent.
    player.set_tutorial_stage(11);
    CommunicateWatcher::requestTutorialStage(12);
    CommunicateWatcher::rceVerificationQuestion_hd(3, 21);
    wait();
    EXPECT_EQ(player.tutorial_stage(), 12);
    EXPECT_EQ(received<wire::RceVerificationAnswer>().at(0).ShortDebugString(), "questionid: 3 answer: 21");
}
