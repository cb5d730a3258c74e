// Both layouts of the explore tab, played against the server.

#include "core/global/Wealth.h"
#include "server/Time.h"
#include "server/store/Bag.h"
#include "weapons/AtTheWeaponCentre.h"

namespace {

// The factory pass pays in scene 10002, the laboratory pass in scene 10003.
constexpr int factoryPass = 10021, laboratoryPass = 10022;

/// Explorations find credits and passes too, so what they cost is read from the requests.
class Exploring : public AtTheWeaponCentre {
protected:
    Exploring() {
        // Hooked in before the client starts in SetUp. Messages of other types fail the cast and
        // are passed over, and explorations are copied, in the order they were sent.
        server.onRequest = [this](const wire::Message& request) {
            if (const auto* explore = dynamic_cast<const wire::RceWPCExplore*>(&request))
                sent.push_back(*explore);
        };
    }

    /// Scene, count, credits and cards.
    auto lastSent() {
        // At least one exploration must have been sent.
        return std::tuple(sent.back().sceneid(), sent.back().explorecnt(), sent.back().credit(),
                          sent.back().useitemcnt());
    }
    int explored() { return record().arsenal().explored_that_day(); }
    // Empties the bag in the record first, then grants the passes, so the client and the server
    // both know exactly `count` of them.
    void leaveOnly(int pass, int count) {
        record().clear_bag();
        give({.items = {{pass, count}}});
    }

    std::vector<wire::RceWPCExplore> sent;
};

class ExploringByCards : public Exploring {
protected:
    // Set in the constructor because SetUp already starts the client, which has to meet this offer
    // from the beginning.
    ExploringByCards() { server.offers.takeAlternativeForm = true; }
};

TEST_F(Exploring, FreeOnesRunOutAndComeBackWithTime) {
    openCentre();
    EXPECT_TRUE(readsSoon("No scout is on the way"));
    EXPECT_FALSE(player.sees("useCard_Btn"));
    tap({"details_btn"});
    EXPECT_TRUE(player.sees("noFinds"));
    tap({"hide_btn"});

    // Five taps use up the five free ones, counting from 4 down to 0.
    for (int left = 4; left >= 0; --left) {
        tap({"explore_btn"});
        EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: " + std::to_string(left) + "/5");
    }
    EXPECT_TRUE(readsSoon("One more in 59m"));
    tap({"explore_btn"});
    expectMessage("no free explorations left");
    // The sixth tap ended in the message and sent no request.
    EXPECT_THAT(sent, SizeIs(5));
    tap({"details_btn"});
    // Cards count from 0, so card4 is the fifth find and card5 must not exist.
    EXPECT_THAT(textOf("card4.content_tf"), StartsWith("You found "));
    EXPECT_FALSE(player.sees("card5"));

    skip(2h);
    // Going to another tab and back makes the client ask the server again. One exploration returns
    // each hour, so two hours give 2/5.
    tap({"hide_btn", "component_btn", "base_btn"});
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 2/5");

    constexpr int hour = 3600;
    // Puts the time at which all five are back to 4 hours and 3 seconds from now. More than four
    // are then still missing, so none is free, and 3 seconds later the first one is.
    record().mutable_arsenal()->mutable_free_again_at()->begin()->second = server::unixTime() + 4 * hour + 3;
    tap({"component_btn", "base_btn"});
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 0/5");
    // Six seconds are enough for that moment to pass, but the count shown stays as it was until
    // the tabs are changed.
    player.wait(6s);
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 0/5") << "until the server is asked again";
    EXPECT_TRUE(readsSoon("No scout is on the way"));
    tap({"component_btn", "base_btn"});
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 1/5");
}

TEST_F(Exploring, FiguresThatComeUnaskedOpenTheWindow) {
    // Nobody has opened the centre here. The pushed message alone must do it.
    push(make<wire::RseWPCBaseOpen>("sceneID: 10001 leftFreeCnt: 4 leftTime: 9"));
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 4/5");
}

TEST_F(Exploring, PaidOnesTakeCardsFirstAndEachAnswerTellsItsOwnPrice) {
    leaveOnly(factoryPass, 3);
    openCentre();
    tap({"checkbox2", "explorebtn2"});
    // Ten cost 90 credits, and each pass takes off 9: 90 - 27 leaves 63 credits and 3 passes. The
    // answer lists the same as 7 paid with credits and 3 with passes.
    EXPECT_THAT(lastSent(), FieldsAre(10002, 10, 90 - 3 * 9, 3));
    EXPECT_TRUE(readsSoon("paid with credits: 7"));
    EXPECT_TRUE(readsSoon("paid with Factory Pass: 3"));
    EXPECT_EQ(server::itemCount(record(), factoryPass), 0);
    // Credits may also be among the finds, so the client is compared with the record and not with
    // a fixed sum.
    EXPECT_EQ(BASE::_credits, record().credits());

    leaveOnly(factoryPass, 5);
    tap({"explorebtn1"});
    EXPECT_THAT(lastSent(), FieldsAre(10002, 1, 0, 1));

    server.mischief.delay = 2s;
    // Tapping useCard_Btn turns the passes off, so all 50 are paid with credits, and later ten
    // cost the full 90 although four passes are left.
    tap({"useCard_Btn", "explorebtn3"});
    EXPECT_THROW(player.tap("explorebtn2"), std::exception) << "the first is still awaited";
    EXPECT_TRUE(readsSoon("paid with credits: 50"));
    tap({"explorebtn2"});
    EXPECT_THAT(lastSent(), FieldsAre(10002, 10, 90, 0));
    EXPECT_TRUE(readsSoon("paid with credits: 10"));
    tap({"check_explore_btn"});
    // 10 + 1 + 50 + 10 explorations make 71.
    EXPECT_THAT(std::pair(textOf("today.exploreNum"), textOf("yestoday.exploreNum")), Pair("71", "0"));

    tap({"hide_btn", "checkbox3", "explorebtn3"});
    EXPECT_THAT(sent, SizeIs(4)) << "1,200 credits are more than there are";
    EXPECT_TRUE(player.sees("rightBtn"));
}

TEST_F(Exploring, TheLastThreeRareFindsPushTheRadarUpAndWhatIsUnknownShowsNothing) {
    openCentre();
    // Read before the finds arrive, as they move the radar. A smaller y is further up.
    const double radarY = player.get("radar").y();
    // 1011 is too plain for a tip and 999999 is unknown. Of the rest the last three are shown, so
    // 1015 drops out as the oldest.
    push(make<wire::RseWPCExplore>("sceneID: 77 itemID: [1015, 2011, 1011, 999999, 3015, 2062]"));
    EXPECT_THAT(
        std::tuple(textOf("tip1_tf"), textOf("tip2_tf"), textOf("tip3_tf")),
        FieldsAre("You found Watchman Signet I", "You found The Art of Assault", "You found Bastion Signet II"));
    EXPECT_EQ(player.get("radar").y(), radarY - 40);
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 5/5");

    // The lists differ in length on purpose: two scenes, one count, three times. The count goes to
    // the first scene, and the surplus does no harm.
    push(make<wire::RseWPCBaseOpen>("sceneID: [10001, 10002] leftFreeCnt: [2] leftTime: [3, 4, 5]"));
    EXPECT_EQ(textOf("leftCount_tf"), "Free explorations: 2/5");
    tap({"exit_bt"});
    openCentre();
    // Opening the window again starts without the earlier tips.
    EXPECT_EQ(textOf("tip1_tf"), "");
}

TEST_F(ExploringByCards, ShowsTheAwardWindowWhichExploresAgain) {
    openCentre();
    tap({"findMc0.btn_change", "chargeMc0.btn_change"});
    EXPECT_EQ(textOf("awardItemTitle"), "Old Battlefield");
    EXPECT_THAT(textOf("card0.line"), EndsWith(" ×1"));
    tap({"changeBtn", "btn_ok", "chargeMc0.backBtn"});
    // The first exploration and its repetition from the award window leave 3 of 5.
    EXPECT_EQ(textOf("leftNum"), "3/5 left");

    leaveOnly(laboratoryPass, 12);
    tap({"findMc2.btn_change", "chargeMc2.btn_change1"});
    EXPECT_THAT(lastSent(), FieldsAre(10003, 10, 0, 10));
    EXPECT_THAT(std::pair(textOf("awardItemTitle"), textOf("change_txt")), Pair("Secret Laboratory ×10", "10 more"));
    EXPECT_EQ(server::itemCount(record(), 30128), 10) << "the extra of each exploration";
    tap({"changeBtn"});
    // The first ten used 10 of the 12 passes. The last 2 save 27 each, so 270 - 54 = 216 credits
    // are due.
    EXPECT_THAT(lastSent(), FieldsAre(10003, 10, 270 - 2 * 27, 2));

    push(make<wire::RseWPCExplore>("itemID: [1011, 1011, 5, 2011, 1011]"));
    // Equal finds share one card with their number, and the unknown id 5 gets none, so five ids
    // make two cards.
    EXPECT_THAT(std::pair(textOf("card0.line"), textOf("card1.line")),
                Pair("Rifled Barrel ×3", "Watchman Signet I ×1"));
    EXPECT_FALSE(player.sees("card2.line"));

    leaveOnly(factoryPass, 1);
    tap({"btn_ok", "useCard_Btn", "findMc1.btn_change", "chargeMc1.btn_change0"});
    // With passes turned off a single exploration costs 10 credits, while ten together cost 90.
    EXPECT_THAT(lastSent(), FieldsAre(10002, 1, 10, 0));
    // 1 + 1 + 10 + 10 + 1 explorations. The pushed answer belongs to no request and is not
    // counted.
    EXPECT_EQ(explored(), 23);
}

} // namespace
