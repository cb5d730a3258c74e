/*
 * Follows friendships from search and request through visits, gifts and removal, with the real
 * client on one side and bare connections or prepared commanders on the other. A friendship lives
 * in two records, so the tests look at both ends, and also at what is kept when a player is away
 * or a record cannot be stored. The remaining tests cover the limit of 50, answers that come late
 * or not at all, and the invitation and platform lists of other editions. Tests often edit records
 * directly on the server; the client sees this once a tab or window asks for its list.
 */
#include "server/social/Friends.h"
#include "base/yard/Loading.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "features/social/DailyGifts.h"
#include "features/social/FriendsTab.h"
#include "features/social/SocialExchanges.h"
#include "launcher/GlobalConfig.h"
#include "net/Verdict.h"
#include "platform/device/Device.h"
#include "server/Time.h"
#include "server/prepared/Commanders.h"
#include "session.pb.h"
#include "social/InCompany.h"
#include "support/SocialEdition.h"
#include "ui/Blockers.h"
#include "ui/GiftWindow.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

class Friends : public InCompany {
protected:
    void openFriends(FriendsTab tab = FriendsTab::Friends) { open(WindowManager::FriendWindow, tab); }
    // Needs the friends tab to be open, where card0 leads to the search and the friends themselves
    // begin at card1.
    void search(std::string_view mode, std::string_view text) {
        tap({"card0", mode});
        write("search.input", text);
        tap({"search.okBtn"});
    }
    // Writes the friends straight into the player's record, with no request or answer in between.
    // The numbers run from 0, so tests that add requests by hand take higher ones, such as 60, to
    // avoid meeting a friend again.
    void befriendCommanders(int count) {
        for (int number = 0; number < count; ++number)
            server::addToCircle(record(), server::commanderWithoutBase(server::commanderId(number)));
    }

    template <class Request>
    static std::vector<std::string> namesListedTo(BareLine& line) {
        std::vector<std::string> names;
        const auto answer = line.ask<wire::RseGameFriend, Request>();
        for (const wire::GameFriend& listed : answer.gamefriends())
            names.push_back(listed.name());
        return names;
    }
};

TEST_F(Friends, TwoPlayersMeetVisitGiveAndPart) {
    enterBase();
    BareLine rommy(server, "<b>#v2#</b>");
    // A request already waiting would spoil the count of 1 and the single name expected below.
    rommy.player.mutable_social()->mutable_friends()->clear_requests();
    rommy.player.mutable_social()->mutable_membership()->set_level(2);
    openFriends();
    EXPECT_EQ(textOf("friendLimit_tf"), "Friends: 0/50");

    search("byName", "Nobody");
    EXPECT_TRUE(reads("No such commander"));
    tap({"result.okBtn", "search.cancelBtn"});
    search("byId", ownId());
    tap({"result.okBtn"});
    EXPECT_TRUE(isTold("That is you"));
    tap({"result.cancelBtn"});
    // Differs from the real name in case and by a trailing space, and must find it all the same;
    // the result shows the name as its owner wrote it.
    search("byName", "<B>#v2#</b> ");
    EXPECT_EQ(textOf("result.sheet.name_tf"), "<b>#v2#</b>");
    tap({"result.okBtn"});
    EXPECT_EQ(rommy.heard<wire::RseFriendRequestCnt>().back().count(), 1);
    EXPECT_THAT(namesListedTo<wire::RceGetFriendReq>(rommy), ElementsAre("Commander 1"));
    // The name and level are left blank: the id is enough to accept, and the list then shows the
    // name from the record.
    rommy.send<wire::RceAgreeFriend>("friend { id: '" + ownId() + "' name: '' level: 0 } agree: true");
    EXPECT_THAT(namesListedTo<wire::RceGameFriend>(rommy), ElementsAre("Commander 1"));

    tap({"qingqiuBtn", "haoyouBtn", "card1", "visitBtn"});
    waitForBase();
    EXPECT_THAT(std::tuple(GLOBAL::_mode, BASE::_userID), FieldsAre(Mode::View, rommy.id()));
    // The icon follows the owner of the base on view: it comes with the host's membership and goes
    // on the return home.
    EXPECT_TRUE(player.sees("velmarIcon")) << "the host is a member";
    tap({"returnBtn"});
    waitForBase();
    EXPECT_FALSE(player.sees("velmarIcon"));

    promote(record(), 3);
    EXPECT_EQ(rommy.heard<wire::RseFriendLevelupGiftCnt>().back().count(), 1);
    // Taken before the gift is asked for twice. Only the first request succeeds, so the metal must
    // rise by 9'000 once.
    const std::int64_t metal = rommy.player.metal();
    const std::string gift = "id: '" + ownId() + "' level: 3";
    EXPECT_TRUE((rommy.ask<wire::RseAcceptFriendGiftResult, wire::RceAcceptFriendGift>(gift).succ()));
    EXPECT_FALSE((rommy.ask<wire::RseAcceptFriendGiftResult, wire::RceAcceptFriendGift>(gift).succ()));
    EXPECT_EQ(rommy.player.metal(), metal + 9'000);

    // Now the gift goes the other way, and the client's own window has to show the sender's name
    // without treating its markup as markup.
    promote(rommy.player, 4);
    POPUPS::Setup();
    POPUPS::showGiftWindow();
    tap({"FriendBtn"});
    EXPECT_EQ(textOf("card1.content_tf"), "<b>#v2#</b> has reached level 4 and sends you a gift.");
    tap({"close_btn"});

    openFriends();
    tap({"card1"});
    // Back closed the menu but not the window, so card1 has to be tapped again before deleteBtn
    // can be reached.
    player.press(Key::Back);
    EXPECT_FALSE(player.sees("deleteBtn") || player.sees("rightBtn")) << "only the menu closes";
    tap({"card1", "deleteBtn"});
    EXPECT_TRUE(reads("Remove <b>#v2#</b> from your friends?"));
    tap({"rightBtn"});
    // The blocker is up while the removal is under way; two seconds later both it and the card
    // must be gone, and the other side's list is empty too.
    EXPECT_TRUE(GLOBAL::BlockerActive());
    player.wait(2s);
    EXPECT_FALSE(player.sees("card1") || GLOBAL::BlockerActive());
    EXPECT_THAT(namesListedTo<wire::RceGameFriend>(rommy), IsEmpty());
}

TEST_F(Friends, RequestsAndGiftsWaitOnTheDiskForWhoIsAway) {
    std::int64_t away = 0, asker = 0;
    {
        BareLine rommy(server, "Rommy");
        server::Player& monty = server.players().create("Monty");
        away = monty.id();
        asker = rommy.player.id();
        rommy.send<wire::RceAddFriend>("id: '" + std::to_string(away) + "'");
        // Asking twice must leave a single request, and the ids tried next, his own among them,
        // must leave none anywhere.
        rommy.send<wire::RceAddFriend>("id: '" + std::to_string(away) + "'");
        for (const std::string& nobody : {rommy.id(), std::string("7"), std::string("x")})
            rommy.send<wire::RceAddFriend>("id: '" + nobody + "'");
        rommy.send<wire::RceAgreeFriend>("friend { id: '" + std::to_string(away) + "' name: '' level: 0 } agree: true");
        EXPECT_THAT(namesListedTo<wire::RceGameFriend>(rommy), IsEmpty()) << "nobody accepts in another's name";
    }
    // A copy is taken and set back to what is stored, so the check reads the disk and not the
    // record in memory, which stays as it is.
    server::Player onDisk = *server.players().find(away);
    server.players().revert(onDisk);
    EXPECT_THAT(onDisk.social().friends().requests(), ElementsAre(asker));

    // This connection lasts for one statement: Monty comes, asks and leaves. As the request from
    // Rommy is still waiting, his own completes the friendship without anyone having to accept.
    BareLine(server, server.change(away)).send<wire::RceAddFriend>("id: '" + std::to_string(asker) + "'");
    BareLine rommy(server, server.change(asker));
    EXPECT_THAT(namesListedTo<wire::RceGameFriend>(rommy), ElementsAre("Monty")) << "each has asked the other";
    promote(rommy.player, 4);
    // The friendship ends while Monty is away, yet the gifts already left for him must still be
    // there when he returns.
    rommy.send<wire::RceDelFriend>("pid: '" + std::to_string(away) + "'");

    BareLine monty(server, server.change(away));
    EXPECT_EQ((monty.ask<wire::RseFriendLevelupGift, wire::RceGetFriendGift>().giftfriends_size()), 2);
    EXPECT_THAT(namesListedTo<wire::RceGameFriend>(monty), IsEmpty());
}

TEST_F(Friends, AFriendshipThatCannotBeKeptIsInNeitherRecord) {
    BareLine rommy(server, "Rommy"), monty(server, "Monty");
    monty.send<wire::RceAddFriend>("id: '" + rommy.id() + "'");
    // Accepting changes two records. If they cannot be stored, the change has to be undone in
    // both, and the request must stay so that it can be accepted later.
    server.mischief.cannotKeep = true;
    rommy.send<wire::RceAgreeFriend>("friend { id: '" + monty.id() + "' name: '' level: 0 } agree: true");
    EXPECT_EQ(Verdict{rommy.heard<wire::RseAuthState>().back().type()}, Verdict::RecordNotKept);
    EXPECT_FALSE(server::isFriendOf(rommy.player, monty.player.id()));
    EXPECT_FALSE(server::isFriendOf(monty.player, rommy.player.id()));
    EXPECT_THAT(rommy.player.social().friends().requests(), Contains(monty.player.id()));
}

TEST_F(Friends, APlayerAloneFindsCompanyAmongTheCommanders) {
    enterBase();
    EXPECT_EQ(BASE::friendRequestNum, 1);
    // Added on the server behind the client's back: with the one already there they make the 4
    // that the client counts once the tab has asked.
    for (const int number : {50, 51, 52})
        server::friendsOf(record()).add_requests(server::commanderId(number));
    player.tap("mainMenuBtn");
    // The menu is dragged to the right before friend is tapped, and 600 ms let it come to rest.
    player.drag(player.centerOf("bag"), player.centerOf("bag") + Point{400, 0});
    player.wait(600ms);
    tap({"friend"});
    EXPECT_EQ(BASE::friendRequestNum, 4) << "it opens on the requests";
    // One request is declined and one accepted, leaving 2 of 4. The button after that accepts
    // those two, so the circle grows to 3, and card1 carries no finishFlag because it was
    // declined.
    tap({"card1.close_bt", "card2.icon"});
    EXPECT_THAT(std::tuple(textOf("card1.tip_tf"), BASE::friendRequestNum), FieldsAre("Declined", 2));
    tap({"tongyi_bt"});
    EXPECT_TRUE(player.sees("card0.finishFlag") && player.sees("card3.finishFlag") && !player.sees("card1.finishFlag"));
    EXPECT_THAT(std::tuple(record().social().friends().circle_size(), BASE::friendRequestNum), FieldsAre(3, 0));
    EXPECT_EQ(BASE::friendGiftNum, 1) << "only the one who is near the player's level leaves a gift";

    tap({"tuijianBtn", "card0"});
    const std::string first = textOf("card0.name_tf");
    // Leaving the tab and returning must not deal out new recommendations, or the request just
    // sent would no longer be seen.
    tap({"jihuoBtn", "tuijianBtn"});
    EXPECT_THAT(std::tuple(textOf("card0.name_tf"), textOf("card0.tip_tf")), FieldsAre(first, "Request sent"));
    // A new set is fetched first, then all of it is asked at once. That makes 12 friends: 3 from
    // requests, 1 asked singly and 8 from the new set.
    tap({"huanyizu_bt", "yijian_bt"});
    EXPECT_FALSE(canTap("yijian_bt"));
    EXPECT_LE(BASE::friendGiftNum, 2);

    tap({"haoyouBtn"});
    EXPECT_EQ(textOf("friendLimit_tf"), "Friends: 12/50");
    const Point card = player.centerOf("card2");
    // A drag of 25 is too short to turn the page and springs back; 80 is enough.
    player.drag(card, card - Point{25, 0});
    player.wait(600ms);
    EXPECT_EQ(textOf("pageNum_txt"), "1/2");
    player.drag(card, card - Point{80, 0});
    player.wait(600ms);
    EXPECT_EQ(textOf("pageNum_txt"), "2/2");
    EXPECT_FALSE(player.sees("visitBtn")) << "a drag is no tap";
}

TEST_F(Friends, BothSidesKeepTheLimit) {
    enterBase();
    server::friendsOf(record()).clear_requests();
    // With 43 friends there is room for 7. The 8 recommendations are refused as a whole, whereas
    // of the 8 requests 7 are accepted and one is left over.
    befriendCommanders(43);
    openFriends();
    tap({"tuijianBtn", "yijian_bt"});
    EXPECT_TRUE(isTold("no room for more friends")) << "43 and 8 are more than 50";

    for (int number = 60; number < 68; ++number)
        server::friendsOf(record()).add_requests(server::commanderId(number));
    tap({"qingqiuBtn", "tongyi_bt", "haoyouBtn"});
    EXPECT_EQ(textOf("friendLimit_tf"), "Friends: 50/50");
    tap({"qingqiuBtn", "card0.add_bt"});
    EXPECT_TRUE(isTold("no room for more friends"));
    // Declining must still work with a full list, and it takes away the last request.
    tap({"card0.close_bt"});
    EXPECT_THAT(record().social().friends().requests(), IsEmpty());
}

TEST_F(Friends, LateAndLostAnswersLeaveNothingBehind) {
    enterBase();
    befriendCommanders(1);
    openFriends();
    server.mischief.ignored = {wire::RceFindFriend::descriptor()};
    search("byName", "Rommy");
    player.wait(20s);
    tap({"close_btn", "card0"});
    // Claims a find but names nobody, after the wait for it was given up; the client must read
    // this as a failure and not show an empty commander.
    push(make<wire::RseFindFriendResult>("find: true"));
    EXPECT_TRUE(reads("No such commander"));
    tap({"result.close_bt"});

    // A list of another type than the open tab shows; it must not be drawn there.
    push(make<wire::RseGameFriend>("type: 2 gameFriends { id: '1' name: 'Late' level: 1 }"));
    EXPECT_FALSE(reads("Late"));

    tap({"card1", "deleteBtn", "rightBtn"});
    // Closing the window before the removal is answered must lift the blocker too, or it would go
    // on barring the screen.
    WindowManager::getInstance().closeWindow(WindowManager::FriendWindow);
    EXPECT_FALSE(GLOBAL::BlockerActive());
    push(make<wire::RseFindFriendResult>("find: false"));
    player.wait(2s);
    EXPECT_FALSE(player.sees("result"));

    // The same id comes twice; one entry is kept, and it is the first.
    push(make<wire::RseFriendList>("type: 1 friendList { baseid: '7' firstName: 'Ann' lvl: 1 }"
                                   "friendList { baseid: '7' firstName: 'Bob' lvl: 2 }"));
    EXPECT_THAT(std::tuple(GLOBAL::_platformFriends.size(), GLOBAL::_platformFriends["7"]["firstName"]),
                FieldsAre(1, "Ann"));
}

TEST_F(Friends, OtherEditionsInviteAndListThePlatformsFriends) {
    enterBase();
    BareLine rommy(server, "Rommy");
    GlobalConfig::FUNC_YAOQINGMA_ON = true;
    // The gid ties the platform's friend to a player in the game, which is what lets the card
    // further down lead to that player's base.
    SocialEdition::install().user.setPlatFrieds({{.id = "p1", .gid = rommy.id(), .name = "Old schoolmate"}});
    // Each invited player is worth 20 credits, so two make the X40 on the label; once collected,
    // it falls to X0.
    record().mutable_social()->mutable_invitations()->set_invited(2);
    const std::int64_t credits = record().credits();

    openFriends(FriendsTab::InvationLabel);
    EXPECT_THAT(std::tuple(textOf("tFriendNum"), textOf("tCashNum1")), FieldsAre("2", "X40"));
    tap({"fuzhiBtn", "lingquBtn"});
    EXPECT_THAT(std::tuple(Device::clipboard(), BASE::_credits), FieldsAre(ownId(), credits + 40));
    tap({"close_btn"});
    EXPECT_EQ(textOf("tCashNum1"), "X0");

    // The order matters: one's own code is refused, another's is taken, and the same one again
    // fails because a code may be entered only once. The inviter is therefore counted once.
    const std::pair<std::string, const char*> codes[] = {
        {ownId(), "not accepted"}, {rommy.id(), "The code was accepted"}, {rommy.id(), "entered a code already"}};
    for (const auto& [code, verdict] : codes) {
        write("tCode2", code);
        tap({"bAction"});
        EXPECT_TRUE(reads(verdict)) << verdict;
        tap({"close_btn"});
    }
    EXPECT_EQ(rommy.player.social().invitations().invited(), 1);

    record().set_created(server::unixTime() - 8 * server::secondsInADay);
    // The tab is left and entered again so that the new age of eight days, at which yaoqingbts is
    // no longer shown, takes effect.
    tap({"jihuoBtn", "yaoqingBtn"});
    EXPECT_FALSE(player.sees("yaoqingbts"));
    // The page behind the tab now fails; the tab must come up without tCode1, and no blocker may
    // be left waiting for it.
    server.mischief.deadPaths = {"/invite.php"};
    tap({"jihuoBtn", "yaoqingBtn"});
    EXPECT_FALSE(player.sees("tCode1") || GLOBAL::BlockerActive());

    tap({"drelkBtn"});
    // The card shows the name from the platform, not the one used in the game.
    EXPECT_EQ(textOf("card0.name_tf"), "Old schoolmate");
    tap({"card0", "visitBtn"});
    waitForBase();
    EXPECT_EQ(BASE::_userID, rommy.id());
}

} // namespace
