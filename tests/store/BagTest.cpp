// The bag, played against the server.

#include "base/yard/Loading.h"
#include "battle/units/Units.h"
#include "features/store/BagLogData.h"
#include "server/base/Buildings.h"
#include "store/AtTheStore.h"

using namespace std::chrono_literals;

namespace {

// Works the bag window by the places of its slots. Most tests grant items first and open the
// window afterwards, so they have to know which slot an item lands in.
class KitBag : public AtTheStore {
protected:
    // Two slots share a card, and cells count from 1 while cards count from 0. Index 5 gives card
    // 5 / 2 = 2 and cell 5 % 2 + 1 = 2, so "slots.card2.cell2".
    static std::string slot(int index) {
        return "slots.card" + std::to_string(index / 2) + ".cell" + std::to_string(index % 2 + 1);
    }
    void openWith(std::vector<server::Counted> items) {
        give({.items = std::move(items)});
        openFromMenu("bag");
    }
    // Leaves the log page open. A test that goes on with the items has to tap a tab first.
    std::string logText() {
        tap({"logBtn"});
        return player.textOf("logPage.log");
    }
    // Expects the name card in the first slot, and leaves the window as the answer finds it, so a
    // refused name has to be cancelled before the next try.
    void typeName(std::string_view name) {
        tap({slot(0), "useBtn"});
        player.type(name);
        tap({"okBtn"});
    }
};

TEST_F(KitBag, SpreadsARecordOverSlotsAndUsesAnyNumberOfIt) {
    // A slot holds at most 99, so 150 envelopes fill one and leave 51 in the second.
    openWith({{PayEnvelope, 150}});
    EXPECT_THAT(std::tuple(textOf(slot(0) + ".count"), textOf(slot(1) + ".count"), textOf("capacity")),
                FieldsAre("x99", "x51", "Slots: 2/20"));
    // The second slot shows 51, yet the most that can be used is the whole 150. One less makes
    // 149, which at 10 credits each brings 1,490.
    tap({slot(1), "useBtn", "maxBtn", "lessBtn"});
    EXPECT_EQ(textOf("count"), "149");
    tap({"okBtn"});
    EXPECT_THAT(std::tuple(textOf(slot(0) + ".count"), textOf("capacity"), textOf("credits")),
                FieldsAre("x1", "Slots: 1/20", "2,490"));
    EXPECT_THAT(logText(),
                ContainsRegex("Used Pay Envelope ×149, gained Credits ×1,490\n.* Received Pay Envelope ×150"));
    reload();
    expectWealth(2'490, 2'000, 2'000);
    expectInBag(PayEnvelope, 1);
}

TEST_F(KitBag, AnyTabLeadsFromTheLogBackToTheItems) {
    openWith({{PayEnvelope, 1}});
    logText();
    for (const char* tab : {"tab1", "tab4"}) {
        tap({tab});
        EXPECT_TRUE(player.sees(slot(0)) && !player.sees("logPage")) << tab;
        logText();
    }
}

TEST_F(KitBag, SaysThatNothingHasHappenedOnlyOnceTheServerHasAnswered) {
    openFromMenu("bag");
    // The request for the log goes unanswered, so the page stays blank. To say "nothing yet" here
    // would be a claim the client cannot back.
    server.mischief.ignored = {wire::RceLogGet::descriptor()};
    EXPECT_EQ(logText(), "");
    server.mischief.ignored.clear();
    tap({"tab1"});
    EXPECT_EQ(logText(), Locales::Get("bag_emptyLog"));
}

TEST_F(KitBag, IsNotFilledWithoutEndByOneAbsurdCount) {
    wire::RseBagItemLst lists;
    // Without a limit this count would need more than 21 million slots of 99. The list stops at
    // 1,000.
    lists.add_bagitem()->set_itemid(PayEnvelope);
    lists.mutable_bagitem(0)->set_count(std::numeric_limits<int>::max());
    BagInfo::getInstance().setBagItemListData(lists);
    EXPECT_THAT(BagInfo::getInstance().getShowItemArray(BagTab::All), SizeIs(1000));
}

TEST_F(KitBag, SortsItemsUnderTabsAndMarksThoseThatAreNew) {
    // The rifleman is granted first and the order still comes out in front, so slots follow the
    // sorting of the bag and not the order of arrival.
    openWith({{RiflemanCard, 1}, {StormOrder, 1}});
    EXPECT_EQ(textOf(slot(0) + ".name"), "Storm Order");
    tap({slot(0)});
    EXPECT_FALSE(canTap("useBtn"));
    // Changing the tab drops the selection, and the use button goes with it.
    tap({"tab3"});
    EXPECT_FALSE(player.sees("useBtn"));
    EXPECT_EQ(textOf(slot(0) + ".name"), "Rifleman");
    tap({"tab2"});
    EXPECT_THAT(textOf("note"), StartsWith("Nothing here"));

    tap({"exit_bt"});
    // A second rifleman joins a record that was seen before. That record is marked as new again,
    // and the order beside it is not.
    openWith({{RiflemanCard, 1}});
    EXPECT_THAT(std::pair(player.sees(slot(0) + ".new"), player.sees(slot(1) + ".new")), Pair(false, true));
}

TEST_F(KitBag, BringsTroopsIntoTheBase) {
    const auto before = std::ssize(Units::_units);
    openWith({{RiflemanCard, 2}});
    // The count starts at 1, so one tap on more uses both cards. The troops are counted again
    // after loading, which shows that the server has them too, and has them once.
    tap({slot(0), "useBtn", "moreBtn", "okBtn"});
    EXPECT_FALSE(isOpen(WindowManager::BagWindow));
    EXPECT_EQ(std::ssize(Units::_units), before + 2);
    reload();
    EXPECT_EQ(std::ssize(Units::_units), before + 2);
}

TEST_F(KitBag, HandsOverAllThatIsAskedForOrNothing) {
    // One piece of scrap is worth 2,000 metal. Five would lift the store from 2,000 to 12,000,
    // above its 10,000, so none is used. Four fill it exactly and leave one piece in the bag.
    openWith({{ScrapMetal, 5}, {MegaTankCard, 90}});
    for (const auto& [index, reason] : {std::pair(0, "no room for so much metal"), {1, "not enough housing"}}) {
        tap({slot(index), "useBtn", "maxBtn", "okBtn"});
        EXPECT_TRUE(isTold(reason)) << reason;
    }
    expectInBag(ScrapMetal, 5);
    expectInBag(MegaTankCard, 90);
    tap({slot(0), "useBtn", "maxBtn", "lessBtn", "okBtn"});
    expectInBag(ScrapMetal, 1);
    expectWealth(1'000, 10'000, 2'000);
}

TEST_F(KitBag, KeepsAnItemThatCannotBeUsedAndSaysWhy) {
    const std::tuple<int, int, const char*> cases[] = {{SealedCase, 1, "This takes Brass Key ×1, which"},
                                                       {SupplyDrop, 1, "no room for so much metal"},
                                                       {CobraCard, 1, "building first: Airfield"}};
    for (const auto& [item, count, reason] : cases) {
        // Empties the bag on the server so that the next item comes to lie in the first slot.
        record().clear_bag();
        openWith({{item, count}});
        tap({slot(0), "useBtn", "maxBtn", "okBtn"});
        EXPECT_TRUE(isTold(reason)) << reason;
        expectInBag(item, count);
        tap({"exit_bt"});
    }
}

TEST_F(KitBag, OpensACaseWithItsKey) {
    openWith({{SealedCase, 2}, {BrassKey, 1}});
    tap({slot(0), "useBtn", "okBtn"});
    // One case and the one key are used up together. In return come a supply drop, a storm order
    // and 30 credits, while the second case stays shut for want of a key.
    for (const auto& [item, count] : {std::pair(SealedCase, 1), {BrassKey, 0}, {SupplyDrop, 1}, {StormOrder, 1}})
        expectInBag(item, count);
    expectWealth(1'030, 2'000, 2'000);
}

/// In an hour a factory of the ninth level makes 20,400 metal, and a new pump 2,160 oil.
TEST_F(KitBag, HoldsGiftsThatGrowWithTheWorksOfTheirUser) {
    for (server::Building& building : *record().mutable_base()->mutable_buildings()) {
        if (server::typeOf(building) == BuildingType::MetalFactory)
            building.set_level(9);
    }
    openWith({{RationCrate, 1}});
    tap({slot(0), "useBtn", "okBtn"});
    // The crate gives a third of an hour's output, but no less than 3,000. Metal gets 20,400 / 3 =
    // 6,800. The oil would be 2,160 / 3 = 720, so the lower limit of 3,000 applies.
    expectWealth(1'000, 2'000 + 20'400 / 3, 2'000 + 3'000);
    EXPECT_THAT(logText(), HasSubstr("gained Metal ×6,800, Oil ×3,000"));
}

TEST_F(KitBag, LetsWhatDoesNotFitWaitUntilItIsWidened) {
    // The 1,980 loudhailers take up the 20 slots completely, so the three orders go to the
    // temporary bag, where they last a day.
    openWith({{Loudhailer, 20 * 99}, {StormOrder, 3}});
    expectInBag(StormOrder, 0);
    tap({"tab6", slot(0)});
    EXPECT_THAT(textOf("expiry"), StartsWith("Expires in 23h 59m"));
    tap({"useBtn", "maxBtn", "okBtn"});
    EXPECT_TRUE(isTold("no room for these"));

    // Slot 20 is the first one beyond the 20 that are open, since slots count from 0. Tapping it
    // offers to widen the bag.
    tap({"tab1", "nextBtn", "nextBtn", slot(20)});
    EXPECT_EQ(textOf("question"), "Add 10 slots to your kit bag for 50 credits?");
    // Takes two of the three orders. They share one slot, which makes 21 of 30, and the third
    // stays behind to expire.
    tap({"okBtn", "tab6", slot(0), "useBtn", "moreBtn", "okBtn"});
    EXPECT_EQ(textOf("capacity"), "Slots: 21/30");
    expectInBag(StormOrder, 2);
    expectWealth(950, 2'000, 2'000);

    skip(24h);
    EXPECT_THAT(BagInfo::getInstance().getShowItemArray(BagTab::Temporary), IsEmpty());
    // The log has the newest line first, so the expiry stands before the taking and the taking
    // before the overflow.
    EXPECT_THAT(logText(), ContainsRegex("Storm Order ×1 expired.*Took Storm Order ×2.*No room: Storm Order ×3"));
    reload();
    openFromMenu("bag");
    EXPECT_EQ(textOf("capacity"), "Slots: 21/30");
}

TEST_F(KitBag, TakesOutOfTheTemporaryBagOnlyWhatThereIsRoomFor) {
    openWith({{Loudhailer, 20 * 99 + 5}});
    // Throwing two away makes room for two in a slot that is otherwise full. Asking for the five
    // that wait is refused as a whole, and asking for two fills the bag again and leaves three.
    tap({slot(0), "throwBtn", "moreBtn", "okBtn"});
    tap({"tab6", slot(0), "useBtn", "maxBtn", "okBtn"});
    EXPECT_TRUE(isTold("no room for these"));
    expectInBag(Loudhailer, 20 * 99 - 2);
    tap({slot(0), "useBtn", "moreBtn", "okBtn"});
    expectInBag(Loudhailer, 20 * 99);
    EXPECT_EQ(textOf(slot(0) + ".count"), "x3");
}

TEST_F(KitBag, ThrowsAwayOnlyWhatIsStillThere) {
    openWith({{Loudhailer, 5}});
    tap({slot(0), "throwBtn", "moreBtn", "okBtn"});
    expectInBag(Loudhailer, 3);

    tap({slot(0)});
    // An empty list from the server takes the selected item away between the choice and the tap.
    // The tap must not open a window for an item that is gone.
    push(wire::RseBagItemLst());
    tap({"throwBtn"});
    EXPECT_FALSE(player.sees("throwBtn") || isOpen(WindowManager::UseCardWindow));
}

TEST_F(KitBag, RepeatsAHeldArrowOnlyAfterASecondOfHolding) {
    openWith({{PayEnvelope, 500}});
    tap({slot(0), "useBtn"});
    // The long wait before the first tap shows that time spent without holding does not count
    // towards the second.
    player.wait(5s);
    tap({"moreBtn"});
    EXPECT_EQ(textOf("count"), "2");

    player.input().press(player.centerOf("moreBtn"));
    // The press itself makes one step, from 2 to 3. The frames after the first second add sixty
    // more, one for each, which gives 63.
    player.waitFrames(120);
    player.input().release(player.centerOf("moreBtn"));
    EXPECT_EQ(textOf("count"), "63");
}

TEST_F(KitBag, RenamesForOneCardHoweverOftenItIsConfirmed) {
    openWith({{DogTags, 2}});
    typeName("a.b");
    EXPECT_TRUE(isTold("may not contain"));
    tap({"cancelBtn"});

    // The answer about the name is held up for five seconds, so the second confirmation and the
    // cancelling both fall into the wait. The name must still arrive once, for one card.
    server.mischief.webDelay = 5s;
    typeName("Monty#2");
    player.tapAt(player.centerOf("okBtn"));
    tap({"cancelBtn"});
    player.wait(10s);
    EXPECT_EQ(record().name(), "Monty#2");
    EXPECT_THAT(BASE::BaseNameWithRank(), StartsWith("Monty#2"));
    expectInBag(DogTags, 1);
    reload();
    EXPECT_THAT(BASE::BaseNameWithRank(), StartsWith("Monty#2"));
}

TEST_F(KitBag, GivesOneNameForEachCardEvenIfItsUseIsLost) {
    openWith({{DogTags, 2}});
    typeName("Monty");
    // The message that uses up the card is lost, but the name goes another way and arrives. The
    // count therefore stays at 1 although the record already says Ike.
    server.mischief.ignored = {wire::RceBagItemUse::descriptor()};
    typeName("Ike");
    expectInBag(DogTags, 1);
    player.wait(20s);
    waitForBase();
    player.wait(2s);
    tap({"close_btn"});
    openFromMenu("bag");
    typeName("Patton");
    // Two cards have paid for two names, Monty and Ike. The second card is spent on the name whose
    // use was lost, so Patton gets none.
    EXPECT_EQ(record().name(), "Ike");
    expectInBag(DogTags, 0);
}

TEST_F(KitBag, KeepsTheCardIfTheNameIsTaken) {
    server.players().create("Rommy");
    openWith({{DogTags, 1}});
    // Names that differ only in capitals count as the same, and a refused name costs no card.
    typeName("rommy");
    EXPECT_TRUE(isTold("It may be taken"));
    expectInBag(DogTags, 1);
}

TEST_F(KitBag, WordsEachLineOfItsLog) {
    // Item 7 is unknown and is left out, and item 10001 has no count of its own, so it is left out
    // too. A gem with level and count takes the place of the oil in its line. A record of type 3
    // lists no gains, even if it carries some.
    const std::pair<const char*, const char*> cases[] = {
        {"logType: 2 medal: 500 credit: 20", "×3, gained Metal ×500, Credits ×20\n"},
        {"logType: 2 itemType: [7, 10003, 10001] itemCnt: [1, 2] armyType: 2 armyCnt: 4",
         "×3, gained Storm Order ×2, Rifleman ×4\n"},
        {"logType: 2 oil: 9 heroPieceType: 1 gemtype: 2 gemlv: 4 gemcnt: 5", "×3, gained Level 4 Health Gem ×5\n"},
        {"logType: 2", "</font> ×3\n"},
        {"logType: 3 medal: 500", "</font> ×3\n"},
    };
    for (const auto& [fields, ending] : cases)
        EXPECT_THAT(BagLogData::GetLogContent(make<wire::BagItemLog>("itemID: 10001 count: 3 " + std::string(fields))),
                    EndsWith(ending));
    EXPECT_EQ(BagLogData::GetLogContent(make<wire::BagItemLog>("itemID: 10001 logType: 8")), "");
    EXPECT_EQ(BagLogData::GetLogContent(make<wire::BagItemLog>("itemID: 7")), "");
    // The tip is the plain form, without font tags. The gem here has no count, so the oil is named
    // after all.
    EXPECT_EQ(BagLogData::GetUseItemTip(make<wire::BagItemLog>("itemID: 10001 count: 3 logType: 2 oil: 9 gemtype: 1")),
              "Used Loudhailer ×3, gained Oil ×9\n");
}

TEST(BagOfAnEarlierRun, IsThereFromTheLoginOn) {
    // The first game ends with its block before the second one starts, so what the second shows
    // has come through the saved state.
    harness::inEarlierRun([] {
        Game game;
        game.enterBase();
        game.session().change([&] {
            server::grant(game.session(), {.items = {{StormOrder, 4}, {Loudhailer, 30 * 99}}});
        });
    });
    Game game;
    game.enterBase();
    EXPECT_EQ(BagInfo::getInstance().getStormAttackCardNum(), 4);
    // The four orders take one slot and leave 19 of the 20 for loudhailers. Of their 30 slots'
    // worth 11 remain, and 11 × 99 = 1,089 is the number in the log.
    EXPECT_THAT(BagInfo::getInstance().getShowItemArray(BagTab::Temporary), SizeIs(11))
        << "19 of the 30 slots were free";
    BagInfo::getInstance().requestItemLog();
    game.player.wait(1s);
    EXPECT_THAT(BagLogData::logList, Contains(HasSubstr("×1,089 went to the temporary bag")));
}

} // namespace
