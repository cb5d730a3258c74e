/*
 * Plays the gift window, the membership page and the shared stories through the real screens, then
 * compares what the player is told with what the server's record holds. A test taps and reads
 * through its own player, and reaches past the client with server messages it pushes or with a
 * second player, Rommy, who speaks to the server directly. Bags are emptied before a gift is
 * counted, so the numbers are the gift's alone. The clock is moved by whole days, because gifts
 * and runs of days turn on the date. The tests on stories replace the host page with a list and
 * read what lands there.
 */
#include "base/yard/Switching.h"
#include "buildings/BuildingBase.h"
#include "core/global/Player.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/VipInfo.h"
#include "core/global/Wealth.h"
#include "features/social/DailyGifts.h"
#include "features/social/FriendsTab.h"
#include "features/social/Notify.h"
#include "features/social/Velmar.h"
#include "features/social/rules/FriendRules.h"
#include "features/store/Renaming.h"
#include "features/store/StoreGoods.h"
#include "features/store/StorePurchases.h"
#include "features/tutorial/TUTORIAL.h"
#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/edition/HostPage.h"
#include "platform/device/Device.h"
#include "server/prepared/Commanders.h"
#include "server/social/Friends.h"
#include "social/InCompany.h"
#include "support/SocialEdition.h"
#include "tutorial.pb.h"
#include "ui/GiftWindow.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

class Gifts : public InCompany {
protected:
    // Reads the label of the frame on which a row's button stands, such as "take", "taken" or
    // "later". The tests judge a gift by this label, so renaming a frame in the artwork changes
    // what they see.
    std::string stateOf(const std::string& row) { return player.get<MovieClip>(row + ".btn").currentLabel(); }
};

TEST_F(Gifts, TheDailyGiftGreetsThePlayerGrowsAndIsPaidOnce) {
    startSession();
    player.waitFor("dailyBtn");
    ASSERT_TRUE(player.waitUntil([] { return GLOBAL::_loaderRemoved; }));
    // Empties the bag before the gift is taken, so that the counts below can have come from the
    // gift alone.
    record().clear_bag();
    EXPECT_THAT((std::array{stateOf("card0"), stateOf("card1"), stateOf("card2")}),
                ElementsAre("take", "tomorrow", "later"));
    tap({"card0.btn"});
    EXPECT_TRUE(isTold("Scrap Metal ×1  Jerrycans ×1  Rifleman ×2"));
    EXPECT_EQ(stateOf("card0"), "taken");
    tap({"card0.itemMc.item1"});
    EXPECT_TRUE(reads("Scrap Metal\n"));
    // The button is tapped again after the gift was taken. The counts that follow are still 1, 1
    // and 2, the amounts of a single payment.
    tap({"card0.btn", "close_btn"});
    EXPECT_THAT((std::array{inBag(30101), inBag(30106), inBag(30201)}), ElementsAre(1, 1, 2));

    skip(24h);
    EXPECT_FALSE(isOpen(WindowManager::GiftWindow)) << "midnight interrupts nothing";
    open(WindowManager::GiftWindow, 1);
    EXPECT_THAT((std::array{stateOf("card0"), stateOf("card1")}), ElementsAre("taken", "take"));
    // With the client's gift data wiped, an answer about a taken gift finds no offer to belong to.
    // The window must survive it and stay open.
    BASE::dailyGiftData = {};
    push(make<wire::RseRetContinueLandGift>("result: 1"));
    EXPECT_TRUE(isOpen(WindowManager::GiftWindow)) << "nobody has offered a gift";
    tap({"close_btn"});

    BareLine rommy(server, "Rommy");
    const auto dayOfRun = [&] {
        return rommy.ask<wire::RseCoutinueLandGift, wire::RceAskContinueLandGift>().usecarddaycout();
    };
    const auto take = [&] {
        return rommy.ask<wire::RseRetContinueLandGift, wire::RceAskContinueLandGift>("op: true").result();
    };
    rommy.player.clear_bag();
    // Each day is asked for twice: the first answer is 1, the gift is paid, and the second is 2,
    // it was paid before. After the fifth day the gift stays at its highest, so six days bring 1 +
    // 2 + 3 + 4 + 6 + 6 = 22 pieces.
    for (int day = 1; day <= 6; ++day) {
        EXPECT_EQ(dayOfRun(), day);
        EXPECT_THAT((std::array{take(), take()}), ElementsAre(1, 2));
        skip(24h);
    }
    EXPECT_EQ(server::itemCount(rommy.player, 30101), 1 + 2 + 3 + 4 + 6 + 6);

    const auto metalByDay = [&] {
        const auto gifts = rommy.ask<wire::RseCoutinueLandGift, wire::RceAskContinueLandGift>();
        return std::vector<int>(gifts.usecarddaymetalcount().begin(), gifts.usecarddaymetalcount().end());
    };
    // The level rises after six gifts were taken. The first four amounts stay at what was paid for
    // them, and the fifth, which the seventh day will pay, goes above 6.
    rommy.player.set_level(8);
    EXPECT_THAT(metalByDay(), ElementsAre(1, 2, 3, 4, Gt(6))) << "only what is still to come grows with the level";
    // Days without a gift break the run. It starts again at day 1, and since the whole row is now
    // still to come, each of the five amounts is worked out from the new level.
    skip(48h);
    EXPECT_EQ(dayOfRun(), 1);
    EXPECT_THAT(metalByDay(), ElementsAre(Gt(1), Gt(2), Gt(3), Gt(4), Gt(6)));

    // The server no longer answers this request, so the lists and the result pushed below are what
    // the window has to go by.
    server.mischief.ignored = {wire::RceAskContinueLandGift::descriptor()};
    // Five metal entries come with a single oil entry. The fifth card must therefore show one item
    // and leave the second empty instead of reading past the end of the shorter list. Day 7 lies
    // beyond the five cards and falls on the last, card4.
    const auto shortLists = make<wire::RseCoutinueLandGift>("usecardDaycout: 7 usecardDayMetalnum: [30101, 30101, "
                                                            "30101, 30101, 30102] usecardDayMetalcount: [1, 1, 1, 1, 9]"
                                                            "usecardDayOilnum: [30106]");
    push(shortLists);
    POPUPS::showGiftWindow();
    push(shortLists);
    EXPECT_EQ(textOf("card4.dayTf"), "Today");
    EXPECT_TRUE(player.sees("card4.itemMc.item1") && !player.sees("card4.itemMc.item2"));
    // No answer comes by itself, so the spinner stays until the pushed result ends the wait.
    // Result 5 is a refusal, and it has to clear the spinner as a success would.
    tap({"card4.btn"});
    EXPECT_TRUE(player.sees("spinner"));
    push(make<wire::RseRetContinueLandGift>("result: 5"));
    EXPECT_TRUE(reads("no quarters") && !player.sees("spinner"));
}

TEST_F(Gifts, TheWindowOpensWheneverTheServerTellsOfOneThatWaits) {
    // Closes the window before the message is pushed. Otherwise a window left open by the previous
    // call would pass for one that this message opened.
    const auto opensWith = [&](const std::string& state) {
        WindowManager::getInstance().closeWindow(WindowManager::GiftWindow);
        push(make<wire::RseCoutinueLandGift>(state));
        return isOpen(WindowManager::GiftWindow);
    };
    server.skipsTutorial = false;
    startSession();
    waitForBase();
    EXPECT_FALSE(opensWith("")) << "not during the tutorial";
    TUTORIAL::complete();
    EXPECT_TRUE(opensWith(""));
    EXPECT_TRUE(opensWith(""));
    // A set bit says that today's gift is taken, so nothing waits and the window stays shut.
    EXPECT_FALSE(opensWith("usecard_GiftBit: 1"));

    // The message arrives while the base is loading. The window is held back and opens once both
    // loading flags are down, with no second message from the server.
    BASE::LoadBase();
    EXPECT_FALSE(opensWith("")) << "the base that comes would close it";
    ASSERT_TRUE(player.waitUntil([] { return !BASE::_loadBase && !BASE::_loading; }));
    EXPECT_TRUE(isOpen(WindowManager::GiftWindow));
}

// Level 4 has earned the first two level gifts and not the third. The same test goes on to the
// gift codes, whose counts build on the bag that the level gift has filled.
TEST_F(Gifts, LevelGiftsAndCodesArePaidOnce) {
    enterAtLevel(4);
    record().clear_bag();
    POPUPS::showGiftWindow();
    EXPECT_EQ(textOf("levelBtn.flag.tf"), "2");
    tap({"levelBtn"});
    EXPECT_THAT((std::array{stateOf("card0"), stateOf("card1"), stateOf("card2")}),
                ElementsAre("take", "take", "later"));
    EXPECT_FALSE(player.sees("giftLevel_tf"));
    // The second gift is tapped twice and the third before its level is reached. The flag has one
    // digit for each gift, the first gift at the right end, so taking the second alone gives
    // "00010" and leaves one to collect.
    tap({"card1.btn", "card1.btn", "card2.btn"});
    EXPECT_THAT(std::tuple(BASE::levelGiftflag, BASE::levelGiftCount(), stateOf("card1")),
                FieldsAre("00010", 1, "taken"));
    EXPECT_THAT((std::array{inBag(30128), inBag(30202), inBag(30203), inBag(30114)}), ElementsAre(4, 5, 3, 0));
    tap({"FriendBtn"});
    EXPECT_THAT(std::tuple(textOf("levelBtn.flag.tf"), canTap("lingquAll_bt")), FieldsAre("1", false));
    tap({"close_btn"});

    BareLine rommy(server, "Rommy");
    // The first request for gift 1 gets 0 and the repeat gets 1. Numbers 0 and 6 lie outside the
    // five digits of the flag, and they are turned away with the same 2 as gift 2.
    for (const auto& [number, result] : {std::pair{1, 0}, {1, 1}, {2, 2}, {0, 2}, {6, 2}})
        EXPECT_EQ((rommy.ask<wire::RseLeveGift, wire::RceLeveGift>("no: " + std::to_string(number)).result()), result);

    open(WindowManager::FriendWindow, FriendsTab::GiftCode);
    // The second code has a leading space and small letters and is still accepted, and "WELCOME"
    // then counts as the same code. The order matters: "used that code" depends on the entry
    // before it.
    const std::pair<const char*, const char*> codes[] = {{"", "no such code"},
                                                         {" welcome", "Your gift is in your kit bag."},
                                                         {"WELCOME", "used that code"},
                                                         {"OLDGUARD", "higher level"}};
    for (const auto& [code, verdict] : codes) {
        write("num_tf", code);
        tap({"jihuo_bt"});
        EXPECT_TRUE(reads(verdict)) << code;
        EXPECT_EQ(textOf("num_tf"), code);
        // Moves on from the answer that is showing, so that the next verdict is not read from the
        // previous one.
        POPUPS::Next();
    }
    // The one accepted code adds one 30122 and three 30128 to the four that the level gift gave,
    // which makes 7.
    EXPECT_THAT((std::array{inBag(30122), inBag(30128), inBag(30123)}), ElementsAre(1, 7, 0));
    int asked = 0;
    server.onRequest = [&](const wire::Message& request) {
        asked += dynamic_cast<const wire::RceUseCDKey*>(&request) != nullptr;
    };
    // The field still holds "OLDGUARD" from the last turn of the loop, and the tap gives it the
    // focus that the Enter key needs. The second Enter comes while the answer is still open and
    // must not send another request.
    player.tap("num_tf");
    player.press(platform::Key::Enter);
    player.wait(1s);
    EXPECT_TRUE(reads("higher level")) << "the Enter key asks as the button does";
    player.press(platform::Key::Enter);
    player.wait(1s);
    EXPECT_EQ(asked, 1) << "but not from under the answer";
    POPUPS::Next();

    WindowManager::getInstance().clear();
    POPUPS::showGiftWindow(2);
    // Notes where the level button stands while there are level gifts left. Once the five digits
    // are all 1 the button goes, and the friends' button has to move up into exactly this place.
    const double secondPlace = player.centerOf("levelBtn").x;
    tap({"close_btn"});
    BASE::levelGiftflag = "11111";
    POPUPS::showGiftWindow();
    EXPECT_FALSE(player.sees("levelBtn"));
    EXPECT_EQ(player.centerOf("FriendBtn").x, secondPlace);
}

TEST_F(Gifts, FriendsGiftsPayWhatTheTipSaysWhileTheStoresHaveRoom) {
    // The levels lie at the edges of the grades: 4 is the last level of grade 1 and 5 the first of
    // grade 2, while 12 still belongs to grade 3 and 13 opens grade 4.
    for (const auto& [level, grade] : {std::pair{4, 1}, {5, 2}, {12, 3}, {13, 4}, {19, 5}})
        EXPECT_EQ(friendGiftGrade(level), grade);

    enterBase();
    // A gift pays 3,000 of metal and of oil for each level it was left with, so these three are
    // worth 3,000, 21,000 and 24,000. Together that is the 48,000 oil checked at the end.
    for (const int level : {1, 7, 8})
        server::leaveGift(record(), server::commanderId(0), level);
    const std::int64_t oil = record().oil();
    POPUPS::showGiftWindow();
    tap({"FriendBtn", "card0.btn"});
    EXPECT_TRUE(isTold("You receive 3,000 metal and 3,000 oil"));
    EXPECT_THAT(std::tuple(BASE::_resources.r2, BASE::friendGiftNum, stateOf("card1")),
                FieldsAre(oil + 3'000, 2, "take"));

    // Fills the client's metal store to its limit and keeps the old amount. Taking the remaining
    // gifts must then be refused, and they must still be there to be paid in full once the metal
    // is put back.
    const std::int64_t metal = std::exchange(BASE::_resources.r1, BASE::_resources.r1max);
    tap({"lingquAll_bt"});
    EXPECT_TRUE(isTold("Your stores are full"));
    BASE::_resources.r1 = metal;
    tap({"lingquAll_bt"});
    EXPECT_TRUE(isTold("21,000 metal") && isTold("24,000 metal"));
    EXPECT_THAT(std::tuple(record().oil(), BASE::friendGiftNum, canTap("lingquAll_bt")),
                FieldsAre(oil + 48'000, 0, false));
}

// ---- The membership ----

using Membership = Gifts;

TEST_F(Membership, AMemberTakesEachGiftOnceAndPaysLess) {
    constexpr int generalsCard = 41029, supplyLorry = 30115, payEnvelope = 30121;
    startAsVeteran();
    EXPECT_EQ(player.get<MovieClip>("velmarIcon").currentFrame(), 4);
    record().clear_bag();
    tap({"mainMenuBtn", "tab0", "drelkMagic"});
    EXPECT_EQ(textOf("item_1.reward_1"), "Supply Drop ×2");
    tap({"item_1.btn"});
    EXPECT_TRUE(isTold("Supply Drop ×2, Pay Envelope ×1,"));
    // The first gift is tapped again to show that it is not paid twice. Taking the second gift
    // removes it from the list, so the general, who stood below, now answers to the name item_2.
    tap({"item_1.btn", "item_2.btn"});
    EXPECT_THAT(textOf("item_2.txt"), EndsWith("Cesare Montefiero")) << "the general has moved up";
    tap({"item_2.btn"});
    EXPECT_FALSE(player.sees("item_2"));
    // Asks for the three gifts directly, since the window no longer offers them. Each is refused,
    // and the counts below stay at those of one payment.
    for (const MemberGift gift : {MemberGift::DailyPack, MemberGift::NewcomerPack, MemberGift::General})
        Velmar::getInstance().velmarGetReward(gift);
    EXPECT_TRUE(isTold("collected this already"));
    EXPECT_THAT((std::array{inBag(payEnvelope), inBag(supplyLorry), inBag(generalsCard)}), ElementsAre(1, 2, 1));

    // A new day brings back the daily pack alone. The newcomer's pack and the general are given
    // once for good, so the second row stays away.
    skip(24h);
    tap({"exit_bt"});
    open(WindowManager::VELMAR_WINDOW);
    EXPECT_THAT(std::tuple(stateOf("item_1"), player.sees("item_2")), FieldsAre("take", false));
    tap({"exit_bt"});

    // Rommy is no member and sends the requests without a client, which shows that the server
    // itself checks the membership before it gives a reward or accepts the lower price.
    BareLine rommy(server, "Rommy");
    rommy.player.set_credits(1'000);
    EXPECT_EQ((rommy.ask<wire::RseGetDrelkSGReward, wire::RceGetDrelkSGReward>("opid: 3").ret()), 1);
    rommy.send<wire::RcePurchase>("type: 'BIP' credit: '40'");
    EXPECT_EQ(rommy.player.credits(), 1'000) << "the members' price is not for strangers";

    const std::int64_t credits = record().credits();
    STORE::ShowB(STORE::Tab::Base);
    tap({"goods.card0"});
    const int listPrice = STORE::_storeItems.at("ICEWORLD").c.at(0);
    tap({"buyBtn"});
    // A member pays four fifths of the list price. The multiplication comes before the
    // whole-number division: a price of 99 gives 396 / 5 = 79, where dividing first would give 76.
    EXPECT_EQ(record().credits(), credits - listPrice * 4 / 5);
}

TEST_F(Membership, AStrangerIsShownTheWayAndTheClubsFormIsChecked) {
    enterBase();
    EXPECT_FALSE(player.sees("velmarIcon"));
    open(WindowManager::VELMAR_WINDOW);
    tap({"notvelmar.linkBtn"});
    EXPECT_EQ(Device::openedAddresses().back(),
              server.webAddress() + "appproxy/jump?go_url=membership&appId=&userId=&tt=0");
    // The first record bears the player's own id and sets level 2. The second has no id, so its
    // level 4 must not replace it.
    push(make<wire::RseDrelkMagic>("userid: '" + ownId() + "' magiclv: 2"));
    push(make<wire::RseDrelkMagic>("magiclv: 4"));
    EXPECT_EQ(Velmar::getInstance().getUserVelmarLevel("0"), 2) << "a record of nobody is not the player's";
    EXPECT_THAT(std::tuple(stateOf("item_1"), player.sees("item_2")), FieldsAre("taken", false));
    tap({"exit_bt"});

    open(WindowManager::UserDrelkSubmitWindow);
    // The birthday is four digits, month and day without a year. So 0229 has to be accepted, 0230
    // is no date in any year, and 229 is too short to be read. The account is checked before the
    // birthday.
    const struct {
        const char *account, *birthday, *tip;
    } forms[] = {{" ", "0229", "Enter your account"},
                 {"a1", "x", "Enter your birthday"},
                 {"a1", "0230", "no date"},
                 {"a1", "229", "no date"},
                 {"a 1&", "0229", "The club has your details"}};
    for (const auto& [account, birthday, tip] : forms) {
        write("Drelk_tf", account);
        write("birth_tf", birthday);
        player.wait(3s);
        tap({"submitBtn"});
        EXPECT_TRUE(isTold(tip)) << tip;
    }
    // The space is taken out of the account, and the ampersand arrives whole, although a bare one
    // would end the field in a web query. Account and birthday are stored as one text with a comma
    // between them.
    EXPECT_EQ(record().social().membership().club_contact(), "a1&,0229");

    // The form goes to the club over the web, so that path is made to fail. The player is told so,
    // and the details accepted earlier still count as having joined.
    server.mischief.deadPaths = {"/update_account.php"};
    open(WindowManager::UserDrelkSubmitWindow);
    write("Drelk_tf", "b");
    write("birth_tf", "1231");
    tap({"submitBtn"});
    EXPECT_TRUE(isTold("could not be sent"));
    EXPECT_TRUE(VipInfo::getInstance().isJoinVipClub());
}

// ---- Stories ----

using Feed = InCompany;

TEST_F(Feed, EveryRowHasItsTextsAndOnlyThePlatformWithAFeedGetsStories) {
    enterBase();
    int rows = 0;
    // Tries each pair of number and level and counts those that have a story, so a row lost from
    // the tables shows in the sum of 111. The pattern allows neither an opening bracket nor a hash
    // sign, so a placeholder that was not filled in fails, as does an empty text.
    for (const Notify::Kind kind : {Notify::UNITS, Notify::BUILDINGS, Notify::MINE, Notify::GIFTS}) {
        const int highestLevel = kind == Notify::UNITS || kind == Notify::BUILDINGS ? 12 : 1;
        for (int uid = 0; uid <= 52; ++uid) {
            for (int lvl = 1; lvl <= highestLevel; ++lvl) {
                const auto entry = Notify::GetData(kind, {uid, lvl});
                rows += entry.has_value();
                if (entry) {
                    EXPECT_THAT(
                        (std::array{entry->popup_title, entry->popup_body, entry->stream_title, entry->stream_body}),
                        Each(MatchesRegex("[^[#]+")))
                        << entry->stream_flag;
                }
            }
        }
    }
    EXPECT_EQ(rows, 53 + 52 + 4 + 2);
    EXPECT_THAT(Notify::GetData(Notify::UNITS, {23, 8})->stream_image, StartsWith("108_Copter-Drones-"));
    // The level in a picture's name need not be the one asked for: building 3 at level 5 uses a
    // picture of level 10, while building 26 below uses its own level 5.
    EXPECT_EQ(Notify::GetData(Notify::BUILDINGS, {3, 5})->stream_image, "bld3_lvl10_1.jpg");

    std::vector<Json> stories;
    GLOBAL::_hostPage = [&](const std::string&, const Json& story) { stories.push_back(story); };
    // The name looks like markup and like a placeholder. It must come out letter for letter,
    // neither formatted nor replaced.
    BASE::_myPlayerName = "<i>#v2#";
    EXPECT_TRUE(Notify::Popup(Notify::BUILDINGS, {14, 5}));
    EXPECT_TRUE(reads("A fortress, <i>#v2#!"));
    tap({"rightBtn"});
    EXPECT_THAT(stories, IsEmpty());

    GLOBAL::_mainLoader->cfg->platform = "facebook";
    Notify::Popup(Notify::BUILDINGS, {26, 5});
    EXPECT_TRUE(reads("Spread the word"));
    tap({"rightBtn"});
    // The opponent's name is itself written like a placeholder. It stays as it is in the finished
    // title, so names that were filled in are not searched again.
    Notify::StreamPost(Notify::BATTLE, {.uid = Notify::overPlayer, .name = "[playername]"});
    ASSERT_THAT(stories, SizeIs(2));
    EXPECT_EQ(stories[0][3], "bld26_lvl5_1.jpg");
    EXPECT_EQ(stories[1][1], "<i>#v2# has overrun the base of [playername]!");

    // With this edition installed, one tap on the share button does both: it counts a share there
    // and hands the host page a third story.
    SocialEdition& edition = SocialEdition::install();
    Notify::Popup(Notify::MINE, {.uid = 1});
    tap({"sharebtn"});
    EXPECT_THAT(std::tuple(edition.shares, stories.size(), POPUPS::Done()), FieldsAre(1, 3, true));

    TUTORIAL::_completed = false;
    EXPECT_FALSE(Notify::Popup(Notify::BUILDINGS, {14, 5}));
}

TEST_F(Feed, NamesANewcomerAsHeHasJustNamedHimself) {
    enterBase();
    Renaming::showNewName("Foxglove");
    EXPECT_THAT(Notify::GetData(Notify::MINE, {.uid = 1})->stream_title, StartsWith("Foxglove now lays"));
}

TEST_F(Feed, AnUpgradeWithAStoryOffersToShareIt) {
    enterBase();
    server::Building& centre = *server::findBuilding(record(), GLOBAL::_bTownhall->_id);
    // Leaves two seconds of work on the server's copy of the town hall. The base is then loaded
    // again so that the client takes over the upgrade and sees it finish within the five seconds
    // allowed.
    centre.set_work_left(2);
    BASE::LoadBase();
    waitForBase();
    EXPECT_TRUE(player.waitUntil([this] { return reads("The camp takes root!"); }, 5s));
}

} // namespace
