/*
 * Checks the windows in which a player picks a server, mostly through the scrolling list at the
 * title and once through the plain list of cards. Each test shapes the server's realms or its
 * reply first, because the list is built from what the login brings. Then it taps or drags and
 * compares the texts on screen, the scroll position and the chosen server id. Labels count from
 * one while ids count from zero, so id 3 reads "Server 4".
 */
#include "core/global/LoggedIn.h"
#include "launcher/AtTheTitle.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "ui/controls/Scroller.h"

using namespace platform;
using namespace std::chrono_literals;
using server::Realm;

namespace {

// Row 0 is the top row of the list, whatever server stands there.
std::string row(int fromTop) {
    return "serverItemsContainerMask.card" + std::to_string(fromTop);
}

class ServerWindows : public AtTheTitle {
protected:
    double scrolled() { return player.get<Scroller>("serverItemsContainerMask").scrollPosition(); }

    // A negative distance drags upwards. The wait lets the list come to rest before its position
    // is read.
    void dragList(double distance) {
        const Point middle = player.centerOf("serverItemsContainerMask");
        player.drag(middle, middle + Point{0, distance});
        player.wait(600ms);
    }
};

TEST_F(ServerWindows, TheOldestServerComesFirstAndTheChosenOneIsEntered) {
    // The realms are given out of order, so the list must sort them to 1, 2, 3. The name "<b>"
    // must appear as it is and not be taken for markup.
    server.realms = {{2, "Salt Flats", Realm::State::Busy}, {3, "Amber Coast", Realm::State::Smooth, true}, {1, "<b>"}};
    goToServers();
    EXPECT_EQ(textOf(row(0) + ".before_tf"), "Server 2");
    EXPECT_EQ(textOf(row(0) + ".name_tf"), "<b>");
    EXPECT_EQ(textOf(row(2) + ".before_tf"), "Server 4");
    // Before any tap the recommended realm is chosen, here the one with the last flag set.
    EXPECT_EQ(textOf("item.fuwuqi_content"), "Amber Coast");

    player.tap(row(1));
    EXPECT_EQ(textOf("item.fuwuqi_content"), "Salt Flats");
    EXPECT_EQ(textOf("item.fuwuqiState.txt_desc"), "Busy");
    EXPECT_EQ(player.get<MovieClip>("item.fuwuqiState").currentFrame(), 2);
    enterServer();
    waitForSession();

    // The new player stands under realm 2, so the server that was tapped is the one that was
    // entered.
    EXPECT_THAT(server.accounts().ofGuest(LoginRecord::openid()).players,
                testing::ElementsAre(testing::Pair(2, LOGIN::_playerID)));
    EXPECT_FALSE(player.sees("SERVER_LOGIN_WINDOW"));
}

TEST_F(ServerWindows, AShortListGlidesToTheTopAndStaysThere) {
    server.realms = {{0, "Iron Ridge"}, {1, "Cinder Hills"}};
    enterAsGuest();
    player.waitFor("jinru_bt");
    // Read as soon as the button is there, while the list is still below its resting place.
    EXPECT_GT(scrolled(), 0);
    player.wait(600ms);
    EXPECT_EQ(scrolled(), 0);

    tapAndWait(row(1));
    EXPECT_EQ(scrolled(), 0);
    dragList(-60);
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(ServerWindows, ALongListOpensOnTheNewestAndADragChoosesNothing) {
    // With these five the ids run from 0 to 8, so row 8 is the newest and is in view without
    // scrolling.
    for (int id = 4; id < 9; ++id)
        server.realms.push_back({id, "Front " + std::to_string(id)});
    goToServers();
    const double atEnd = scrolled();
    player.tap(row(8));

    // Dragging further up at the end changes nothing, and 60 down moves the list by exactly 60.
    // The 250 after that would overshoot, so the position stops at 0.
    dragList(-80);
    EXPECT_EQ(scrolled(), atEnd);
    dragList(60);
    EXPECT_EQ(scrolled(), atEnd + 60);
    dragList(250);
    EXPECT_EQ(scrolled(), 0);
    EXPECT_EQ(ServerInfo::getNowServerId(), 8);

    const Point top = player.centerOf(row(0));
    // A movement of 10 still counts as a tap: it chooses the top row, id 0, whereas the long drags
    // left the choice at 8.
    player.drag(top, top + Point{0, -10});
    EXPECT_EQ(ServerInfo::getNowServerId(), 0);
}

TEST_F(ServerWindows, AServerThatRefusesLeavesThePlayerToChooseAnother) {
    server.realms[0].state = Realm::State::Maintenance;
    goToServers();

    player.tap(row(0));
    tapAndWait("jinru_bt");
    // The window stays usable after the refusal, so the second row can be entered without a new
    // login.
    EXPECT_EQ(textOf("info_tf"), Locales::Get("connect_serve"));

    player.tap(row(1));
    enterServer();
    waitForSession();
}

TEST_F(ServerWindows, ALastServerThatIsGoneGivesWayToTheRecommendedOne) {
    // An entry reads id, name, state and recommended. No entry has the id 77, so the choice falls
    // on the one whose last field is 1.
    answer(loginScript, R"({"serverlist":"0:Iron Ridge:1:0,1:Cinder Hills:1:1,2:Salt Flats:1:0","lastserverid":77})");
    goToServers();
    EXPECT_EQ(textOf("item.fuwuqi_content"), "Cinder Hills");
    EXPECT_EQ(ServerInfo::getNowServerId(), 1);
}

TEST_F(ServerWindows, ThePlainChoiceListsTheNewestFirstAndMarksTheChosenRow) {
    goToServers();
    // The login has already opened the other window, which is closed first so that only the plain
    // list takes the taps.
    windows.closeWindow(WindowManager::ServerLoginWindow);
    windows.openWindow(WindowManager::ServerChooseWindow);
    EXPECT_EQ(textOf("mask2.card0.before_tf"), "Server 4");
    EXPECT_EQ(player.centerOf("FENFU_XUANZHONG"), player.centerOf("mask2.card0"));

    // Newest first means ids 3, 2, 1 for cards 0, 1, 2, so this card is Cinder Hills, the name
    // expected after going back.
    player.tap("mask2.card2");
    EXPECT_EQ(player.centerOf("FENFU_XUANZHONG"), player.centerOf("mask2.card2"));
    player.tap("fanhui_bt");

    EXPECT_FALSE(player.sees("FENFU_ITEM2"));
    EXPECT_EQ(textOf("item.fuwuqi_content"), "Cinder Hills");
}

} // namespace
