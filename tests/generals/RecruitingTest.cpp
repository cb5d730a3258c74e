/*
 * Plays the ways in which generals join a player: the present at level 5, commissions, visits, and
 * the exchange of soul. The tests tap through the windows and then compare the client's lists and
 * texts with the player's record on the server. The player is first brought to a level or into
 * service, since the hub stays shut before level 5. Time, tickets and soul are set by hand, so
 * that the price of each step can be followed.
 */
#include "core/global/Switches.h"
#include "core/global/Wealth.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralStaff.h"
#include "generals/WithGenerals.h"

using namespace std::chrono_literals;

namespace {

class Recruiting : public WithGenerals {
protected:
    /// Closes the window that shows who has come.
    void visit(std::string_view button) {
        tap({button});
        // Client and server keep the soul separately, so this shows that the visit's answer has
        // reached the client.
        EXPECT_EQ(BASE::_admiralSoul, record().soul());
        tap({"OKBtn"});
    }
    static std::ptrdiff_t everMet() {
        return std::ranges::count_if(AdmiralSystem::getCollectList(), &AdmiralOptData::isOpen);
    }
};

TEST_F(Recruiting, BeginsAtLevelFiveWithAPresent) {
    reachLevel(4);
    openHub();
    EXPECT_TRUE(isTold("level 5"));
    EXPECT_FALSE(isOpen(WindowManager::GENERAL_MAIN_WINDW));

    reachLevel(5);
    EXPECT_THAT(idsOf(AdmiralSystem::getPosAdmiralList()), ElementsAre(Valcarro)) << "she does not wait to be asked";
    openHub();
    EXPECT_EQ(textOf("General_GetWindow.name_txt"), "Ines Valcarro");
    EXPECT_THAT(textOf("getGeneral_txt"), HasSubstr("Reporting for duty"));
    tap({"OKBtn", "btn_3"});
    EXPECT_EQ(everMet(), 1);
    EXPECT_EQ(textOf("pageNum_txt"), "1/3");
    // The cards follow the ids from 0, so Valcarro, who is number 9, is card8. A general who has
    // never been met, as on card0, opens no tip.
    tap({"card0"});
    EXPECT_FALSE(player.sees("General_infoTip"));
    tap({"card8"});
    EXPECT_EQ(textOf("General_infoTip.abilityValue0"), "38");
    EXPECT_EQ(textOf("General_infoTip.toAbility0"), "Against infantry: A");
    tap({"exit_bt"});
    EXPECT_FALSE(player.sees("General_infoTip"));

    // A commission from the bag is named once, as the first general was.
    give({.items = {{41'000 + Ravenscar, 1}}});
    // The bag is searched by the kind of item, but the card is used by the id of its own entry in
    // the bag.
    BagInfo::getInstance().useCardById(BagInfo::getInstance().getBagItemByItemId(41'000 + Ravenscar)->id,
                                       BagOperation::UseCard, 1);
    player.wait(1s);
    openHub();
    EXPECT_EQ(textOf("General_GetWindow.name_txt"), "Isolde Ravenscar");
    tap({"OKBtn", "exit_bt"});
    openHub();
    EXPECT_FALSE(isOpen(WindowManager::GENERAL_GET_WINDOW));
    EXPECT_EQ(everMet(), 2);
}

TEST_F(Recruiting, PresentsAreNamedOneByOneAndOnlyTheFirstIsPosted) {
    reachLevel(5);
    record().clear_staff(); // as if the level had been reached since the last load
    // The client still lists the generals from before; the empty line-up makes it agree with the
    // cleared record.
    AdmiralSystem::processAdmiralData("0", {});
    give({.generals = {{Pennock, 1}}});
    for (const char* name : {"Albert Pennock", "Ines Valcarro"}) {
        openHub();
        EXPECT_EQ(textOf("General_GetWindow.name_txt"), name);
        EXPECT_THAT(idsOf(AdmiralSystem::getPosAdmiralList()), ElementsAre(Valcarro));
        tap({"OKBtn", "exit_bt"});
    }

    openRoster();
    tap({"btn_2"});
    // Loading again must not post her a second time, as the present is given just once.
    reload();
    EXPECT_EQ(AdmiralSystem::getPosAdmiralCount(), 0) << "taken off duty, she stays off";
}

TEST_F(Recruiting, IsFreeThenTakesTicketsThenCredits) {
    constexpr int pass = 10006;
    serveWith({});
    record().set_credits(200);
    give({.items = {{pass, 2}}});
    openHub();
    tap({"btn_1"});
    EXPECT_EQ(textOf("visitBtntxt_2"), "Free visit (1)");
    EXPECT_EQ(textOf("timeCountTxt_2"), "");

    visit("visitBtn_2");
    expectSoul(60);
    EXPECT_EQ(AdmiralSystem::getAdmiralCount(), 1);
    EXPECT_EQ(textOf("visitBtntxt_2"), "180");
    EXPECT_THAT(textOf("timeCountTxt_2"), HasSubstr("2d23h59m"));

    // A ticket goes before credits: one of the two is used and the 200 credits stay, though the
    // button names the price.
    visit("visitBtn_2");
    expectInBag(pass, 1);
    EXPECT_EQ(BASE::_credits, 200);

    // The first visit for credits brings a violet general at least.
    EXPECT_TRUE(player.sees("creditVisit"));
    // This mark turns the tickets off, so the next visit leaves the last one in the bag and takes
    // 180 of the 200 credits.
    tap({"mark_2"});
    // With the list emptied, the general who comes next is sure to be generals(0).
    record().mutable_staff()->clear_generals();
    visit("visitBtn_2");
    expectInBag(pass, 1);
    EXPECT_EQ(BASE::_credits, 20);
    EXPECT_GE(server::rowOf(record().staff().generals(0)).quality, GeneralQuality::violet);
    EXPECT_FALSE(player.sees("creditVisit"));
    tap({"check_buy_time_btn"});
    EXPECT_THAT(textOf("today.exploreNum"), HasSubstr("1"));
    tap({"close_btn"});

    // The window asks for nothing: one that has come due shows when the hub is opened again.
    skip(72h);
    EXPECT_EQ(textOf("visitBtntxt_2"), "180");
    EXPECT_EQ(textOf("timeCountTxt_2"), "One more free visit: ");
    tap({"returnBtn", "exit_bt"});
    openHub();
    tap({"btn_1"});
    EXPECT_EQ(textOf("visitBtntxt_2"), "Free visit (1)");
    visit("visitBtn_2");
    EXPECT_EQ(BASE::_credits, 20);
    EXPECT_EQ(GLOBAL::todayBuyTimesNum, 0);

    const std::int64_t soul = record().soul();
    // 20 credits are left, and the remaining ticket is not taken because tickets are still turned
    // off. The refused visit must not add soul either.
    tap({"visitBtn_2"});
    EXPECT_FALSE(isOpen(WindowManager::GENERAL_GET_WINDOW)) << "too few credits";
    expectSoul(soul);
}

TEST_F(Recruiting, OneWhoServesAlreadyIsTrainedOrSendsSoul) {
    serveWith({});
    // With all of them in service, whoever is drawn is there already, and the number of generals
    // has to stay at 42.
    for (const AdmiralRow& row : server::admiralTables().generals())
        enrol(record(), row.id);
    give({.soul = 1'000});
    openHub();
    tap({"btn_1", "visitBtn_0"});
    ASSERT_EQ(record().bag().items_size(), 1);
    // The draw is left to chance, so the general is found by the name on the window and the
    // expected soul and book follow from the row.
    const AdmiralRow& drawn = *std::ranges::find_if(server::admiralTables().generals(), [&](const AdmiralRow& row) {
        return AdmiralBaseData::getAdmriaDataById(row.id)->getName() == textOf("General_GetWindow.name_txt");
    });
    // The visit itself brings 5, on top of what the general sends.
    expectSoul(1'005 + drawn.soul);
    expectInBag(drawn.item, 1);
    EXPECT_THAT(textOf("item_txt"), HasSubstr("Spirit +" + std::to_string(drawn.soul)));
    EXPECT_EQ(AdmiralSystem::getAdmiralCount(), 42);

    // Of the violet generals, only one can still be trained: the exchange brings her.
    for (int id = 27; id <= 36; ++id) {
        // Enrolling one who is already there counts as a training. Nine leave no room for another,
        // while Ravenscar has had five, so the sixth has to be hers.
        for (int training = 0; training < (id == Ravenscar ? 5 : 9); ++training)
            enrol(record(), id);
    }
    tap({"OKBtn", "exit_bt"});
    openRoster();
    EXPECT_EQ(AdmiralSystem::getAdmiralOptDataByGeneralId(Ravenscar)->shownQuality(), GeneralQuality::violet);
    tap({"tabBtn_3", "exchangePanel.btn"});
    EXPECT_EQ(textOf("General_GetWindow.name_txt"), "Isolde Ravenscar");
    EXPECT_EQ(textOf("item_txt"), "Training +1");
    // The exchange takes 1'000, and what remains is too little for the second one tried below.
    expectSoul(5 + drawn.soul);
    const AdmiralOptData trained = *AdmiralSystem::getAdmiralOptDataByGeneralId(Ravenscar);
    EXPECT_EQ(trained.trainLevel(), 4);
    EXPECT_EQ(trained.shownQuality(), GeneralQuality::orange);
    EXPECT_EQ(trained.abilities()[0], trained.dataBase->atk * 125 / 100);

    tap({"OKBtn", "exchangePanel.btn"});
    EXPECT_TRUE(isTold("not have enough spirit"));
}

TEST_F(Recruiting, FiguresThatComeUnaskedOpenTheirWindow) {
    serveWith({Valcarro});
    EXPECT_THAT(std::pair(AdmiralSystem::getVisitCurCountByIndex(0), AdmiralSystem::getVisitFinishTimeByIndex(0)),
                Pair(1, 100))
        << "the server has told nothing yet";
    push(make<wire::RseAdmiralOpen>("type: 1"));
    EXPECT_TRUE(isOpen(WindowManager::GENERAL_CENTER_WINDOW));
    push(make<wire::RseAdmiralOpen>("type: 0"));
    EXPECT_TRUE(isOpen(WindowManager::GENERAL_MAIN_WINDW));
}

TEST_F(Recruiting, AVisitWithoutAnAnswerDoesNotBarTheNext) {
    serveWith({});
    openHub();
    tap({"btn_1"});
    int visits = 0;
    // This handler counts the request but sends nothing back, so the client is left waiting.
    server.answers().set<wire::RceAdmiralVisit>([&](server::Session&, const wire::RceAdmiralVisit&) { ++visits; });
    AdmiralSystem::exploreAdmiral(0);
    // While the first visit is waiting for its answer, a second is not sent, which is why the
    // count stays at 1.
    AdmiralSystem::exploreAdmiral(1);
    // Long enough for the client to give up waiting. After the base has loaded again, the
    // unanswered visit must no longer block a new one, and the count reaches 2.
    player.wait(21s);
    EXPECT_EQ(visits, 1);
    waitForBase();
    player.wait(2s);
    tap({"close_btn"});
    openHub();
    tap({"btn_1", "visitBtn_0"});
    EXPECT_EQ(visits, 2);
}

TEST_F(Recruiting, TheFormWithoutChancesHasNoExchangeAndSureSkills) {
    serveWith({Valcarro});
    enrol(record(), Ravenscar, 2'000).mutable_skill(0)->set_level(2);
    give({.soul = 100});
    // Set before the hub opens, so that the windows opened from here on take the form without
    // chances.
    GLOBAL::_drelkWenhuashu = true;
    openHub();
    tap({"btn_1"});
    EXPECT_THAT(textOf("txt1_2"), HasSubstr("great names"));
    EXPECT_FALSE(player.sees("soulNum_2"));

    tap({"returnBtn", "btn_2"});
    EXPECT_FALSE(player.sees("tabBtn_3"));
    tap({"skillLite0", "UpBtn"});
    EXPECT_EQ(textOf("successRate"), "Chance 100%");
    tap({"OKBtn"});
    // The sure attempt takes all 100 soul and raises the skill from 2 to 3 in the server's record,
    // not just on screen.
    EXPECT_EQ(kept(Ravenscar).skill(0).level(), 3);
    expectSoul(0);
}

} // namespace
