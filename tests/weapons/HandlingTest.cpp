// The tabs of components, signets and books, played against the server.

#include "features/weapons/FightPointSystem.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "platform/layout/Controls.h"
#include "ui/Blockers.h"
#include "weapons/AtTheWeaponCentre.h"

namespace {

/// A row's id goes up by 1 with its quality (a signet's with its level), and by 10 with its group.
struct KindOfWeapon {
    WeaponKind kind;
    std::string_view tab;
    // The id of the lowest quality in the first group. The tests derive other ids from it: 1011 +
    // 10 * 2 + 1 = 1032 is the third group in the second quality.
    int plainest;
    int slots; ///< at level 1
    // Where the server files a weapon that is equipped on the tab as it first opens.
    int position;
    std::string_view name;
    // Experience that one weapon of the `plainest` id yields when it is used up.
    int firstExp;
};

// The order matters: the signets are also reached as kindsOfWeapon[1].
constexpr KindOfWeapon kindsOfWeapon[] = {
    {WeaponKind::Component, "component_btn", 1011, 4, WeaponPositions::POSITION_ARMY, "Rifled Barrel", 20},
    {WeaponKind::Signet, "signet_btn", 2011, 2, WeaponPositions::POSITION_GUN, "Watchman Signet I", 50},
    {WeaponKind::Book, "book_btn", 3011, 4, WeaponPositions::POSITION_BOOKS, "The Art of Assault", 30},
};

class Handling : public AtTheWeaponCentre {
protected:
    // Asks the server's record, not the window. Position 0 is the bag, that is, whatever is not
    // equipped.
    int countAt(const KindOfWeapon& of, int position) {
        return int(server::weaponsAt(record(), of.kind, position).size());
    }
    static std::string slot(int number) { return "equipPanel" + std::to_string(number); }
};

TEST_F(Handling, EachKindIsEquippedUpToItsLimitAndTakenOff) {
    openCentre();
    for (const KindOfWeapon& of : kindsOfWeapon) {
        SCOPED_TRACE(of.tab);
        // Two of the same id: one to equip, the other to be refused as a duplicate.
        give({.finds = {{of.plainest, 2}}});
        const std::uint32_t points = FightPointSystem::getMyFightPoint();
        tap({of.tab, "bag1"});
        EXPECT_THAT(textOf("partTip.contenttf"), AllOf(StartsWith(std::string(of.name)), HasSubstr("Next level")));
        // The last open slot has its text field, and the one after it shows a lock.
        EXPECT_TRUE(player.sees(slot(of.slots) + ".contenttf") && player.sees(slot(of.slots + 1) + ".lock"));
        // Slot 2 is tapped while all are empty, and the weapon still lands in slot 1, since slots
        // fill from the front.
        tap({"bag9", slot(2)}); // an empty cell of the bag keeps the pick
        EXPECT_EQ(textOf(slot(1) + ".leveltf"), "Lv1");
        EXPECT_GT(FightPointSystem::getMyFightPoint(), points);
        EXPECT_TRUE(player.sees("xx_FightPointUpEffect"));
        EXPECT_TRUE(readsSoon("Equipped: " + std::string(of.name)));

        tap({"bag1", slot(2)});
        expectMessage("one of that sort already");

        // One of each further group, of a quality that puts them first in the bag.
        for (int group = 1; group <= of.slots; ++group)
            give({.finds = {{of.plainest + 10 * group + 1, 1}}});
        tap({"base_btn", of.tab});
        // One tap more than there are free slots. With 4 slots, numbers 2 to 4 are filled and the
        // fifth tap brings the refusal.
        for (int number = 2; number <= of.slots + 1; ++number)
            tap({"bag1", slot(number)});
        expectMessage("Every open slot is taken");
        EXPECT_EQ(countAt(of, of.position), of.slots);

        doubleTap(slot(1));
        // The bag then holds three: the duplicate, the one refused for lack of a slot, and the one
        // just taken off. The others move up, so the last slot is the empty one.
        EXPECT_THAT(std::pair(countAt(of, of.position), countAt(of, 0)), Pair(of.slots - 1, 3));
        EXPECT_EQ(textOf(slot(of.slots) + ".leveltf"), "");
    }
    // The third page of signets has a position of its own, with its own slots.
    tap({"signet_btn", "label3", "bag1", slot(1)});
    EXPECT_EQ(countAt(kindsOfWeapon[1], WeaponPositions::POSITION_OTHER), 1);
}

TEST_F(Handling, EachKindIsComposedOneByOneAndAllAtOnce) {
    openCentre();
    for (const KindOfWeapon& of : kindsOfWeapon) {
        SCOPED_TRACE(of.tab);
        // Eleven weapons need two pages. The better one sorts first, so the second page holds two
        // plain ones, which become the main and the secondary part.
        give({.finds = {{of.plainest, 10}, {of.plainest + 2, 1}}});
        tap({of.tab, "nextPageBtn"});
        EXPECT_EQ(textOf("pagetf"), "2/2");
        EXPECT_FALSE(canTap("nextPageBtn") || canTap("buildPartBtn") || canTap("buildAllBtn"));

        tap({"bag1", "mainPart", "bag2", "secondaryPart"});
        // Weapons in use are flagged in the bag, and while a secondary part is placed, composing
        // all at once is barred.
        EXPECT_TRUE(player.sees("bag1.flag") && player.sees("bag2.flag") && !canTap("buildAllBtn"));
        tap({"buildPartBtn"});
        EXPECT_FALSE(canTap("buildPartBtn"));
        expectMessage("gained " + std::to_string(of.firstExp) + " experience");
        EXPECT_EQ(countAt(of, 0), 10);

        // Composing all asks first. Closing the question must leave all ten in place.
        tap({"buildAllBtn", "close_btn"});
        EXPECT_EQ(countAt(of, 0), 10);
        tap({"buildAllBtn", "rightBtn"});
        // Of the ten, one is the main part and one is better than it, so 8 are used up and 2
        // remain.
        expectMessage("gained " + std::to_string(8 * of.firstExp) + " experience");
        EXPECT_EQ(countAt(of, 0), 2) << "the better one is spared";
        EXPECT_EQ(textOf("mainPart.leveltf"), of.kind == WeaponKind::Signet ? "Lv3" : "Lv4");
        EXPECT_EQ(textOf("pagetf"), "1/1");

        // The better one is now bag1 and may not be used up for a plainer main part. Signets have
        // no such rule here.
        if (of.kind != WeaponKind::Signet) {
            tap({"bag1", "secondaryPart"});
            expectMessage("must not be of a higher quality");
        }
        // A double tap takes the main part out again, and without one there is nothing to compose.
        doubleTap("mainPart");
        EXPECT_FALSE(canTap("buildAllBtn") || player.sees("bag2.flag"));
    }

    // A signet's id carries its level, so 2015 is level 5, the top: its tip names no next level
    // and it is refused as a main part.
    give({.finds = {{2015, 1}}});
    tap({"signet_btn", "bag1"});
    EXPECT_THAT(textOf("partTip.contenttf"), AllOf(HasSubstr("Top level reached"), Not(HasSubstr("Next level"))));
    tap({"mainPart"});
    expectMessage("at its highest level");
}

TEST_F(Handling, AResultNamesWhatWasUsedUpWhateverIsPlacedMeanwhile) {
    openCentre();
    give({.finds = {{1012, 1}, {1011, 1}, {1021, 1}}});
    tap({"component_btn", "bag1", "mainPart", "bag2", "secondaryPart"});
    player.tap("buildPartBtn");
    // Long enough for the used weapon to leave the bag, so that bag2 is now the 1021, but too
    // short for the result to show. The message must name what was absorbed, not what lies in the
    // slot by then.
    player.wait(200ms);
    for (const char* opticalSight : {"bag2", "secondaryPart"})
        player.tap(opticalSight);
    expectMessage("has absorbed Rifled Barrel");
    EXPECT_TRUE(canTap("buildPartBtn")) << "the next part waits in its slot";
}

TEST_F(Handling, WhatIsLockedComesFirstAndIsNeitherDraggedNorUsedUp) {
    using enum WeaponBag::Cell;
    WeaponBag& components = WeaponBag::of(WeaponKind::Component);
    give({.finds = {{1012, 2}, {1011, 2}}});
    openCentre();
    tap({"component_btn", "bag1", slot(1)});
    EXPECT_TRUE(components.checkCanDrag(components.bag()->back(), Bag) && components.currentPickCom());

    // One is locked in the bag and one in its slot. The call switches the lock over, so the same
    // call further down opens it again.
    components.sendIsLock(components.bag()->back(), Bag);
    components.sendIsLock(components.getCurrentEquipComList()[0], Equipped);
    player.wait(2s);
    // A copy, because the bag is sorted anew with each change. The lock has put the 1011 ahead of
    // the better 1012.
    const WeaponItemEntry locked = components.bag()->front();
    EXPECT_THAT(std::tuple(locked.dropItem->id, locked.info.lock, components.getCurrentEquipComList()[0].info.lock),
                FieldsAre(1011, 1, 1));
    // The locked one cannot be dragged, an equipped cell gives nothing away even for an unlocked
    // entry, and the earlier pick is gone.
    EXPECT_FALSE(components.checkCanDrag(locked, Bag) || components.checkCanDrag(components.bag()->back(), Equipped) ||
                 components.currentPickCom());
    EXPECT_EQ(WeaponBag::checkCanMenu(locked, Bag), WeaponBag::Menu::ForBag);
    EXPECT_EQ(WeaponBag::checkCanMenu(locked, Compose), WeaponBag::Menu::None);

    tap({"bag2", "mainPart", "buildAllBtn", "rightBtn"});
    // Just the unlocked 1011 is used up, for 20 experience. The locked one survives and, once
    // unlocked, sorts behind the 1012.
    expectMessage("gained 20 experience");
    components.sendIsLock(locked, Bag);
    player.wait({});
    EXPECT_THAT(std::pair(components.bag()->back().info.id, components.bag()->back().info.lock),
                Pair(locked.info.id, 0));
}

TEST_F(Handling, NothingIsLeftWaitingOrFilledWhenTheServerOrTheWindowFails) {
    give({.finds = {{1011, 3}}});
    openCentre();
    tap({"component_btn", "bag1", "mainPart", "bag2", "secondaryPart"});
    // The order to compose is never answered, so the client waits out its patience and then loads
    // the base again.
    server.mischief.ignored = {wire::RceWPCComOpt::descriptor()};
    tap({"buildPartBtn"});
    player.wait(PendingRequests::patience);
    waitForBase();
    player.wait(1s);
    EXPECT_TRUE(readsSoon("could not confirm your last order"));
    while (player.sees("close_btn"))
        tap({"close_btn"});
    server.mischief = {};
    openCentre();
    tap({"component_btn", "bag1", "mainPart", "bag2", "secondaryPart"});
    // The button works again, so the unanswered order no longer blocks new ones.
    EXPECT_TRUE(canTap("buildPartBtn"));

    Transport::reConnect(Transport::Reconnect::ByHand); // sweeps the window away
    player.wait(5s);
    waitForBase();
    EXPECT_FALSE(WeaponCenterSystem::popups || GLOBAL::BlockerActive());
    openCentre();
    tap({"component_btn", "bag2", "secondaryPart"});
    // With no main part placed, a secondary part is not accepted, and nothing placed before the
    // reconnection has stayed.
    EXPECT_THAT(std::pair(textOf("mainPart.leveltf"), textOf("secondaryPart.leveltf")), Pair("", ""));

    // The second part's picture has not come, so nothing flies and the result shows at once.
    push(make<wire::RseWPCBagComLst>(
        "comLst {id: 1 comID: 1025 level: 99} comLst {id: 2 comID: 7} comLst {id: 3 comID: 1094 level: 1}"
        "comLst {id: 4 comID: 1083 level: -1 exp: 80}"));
    // The second tap replaces the first pick, so bag2 becomes the main part. Sorted by quality the
    // cells are 1025, 1094 and 1083, while the unknown 7 gets none and leaves bag4 empty.
    tap({"bag1", "bag2", "mainPart", "bag3", "secondaryPart"});
    EXPECT_EQ(textOf("bag4.leveltf"), "");
    // Takes the picture away by hand, after which the pushed result has to show without a flight.
    // The 80 gained are the experience the secondary part came with.
    player.get<platform::Holder>("secondaryPart.icon.picture").show(nullptr);
    push(make<wire::RseWPCComOpt>("type: 5 retCom {id: 3 comID: 1094 level: 2}"));
    EXPECT_TRUE(player.sees("rightBtn"));
    expectMessage("gained 80 experience");

    push(make<wire::RseWPCComOpt>("type: 3 retCom {id: 4 comID: 1083 level: 7 lock: 1}"));
    EXPECT_EQ(textOf("bag1.leveltf"), "Lv7") << "what is locked comes first";
    // A refusal from the server shows its message and also clears the main part.
    push(make<wire::RseWPCComOpt>("ret: 9"));
    expectMessage("That cannot be done");
    EXPECT_EQ(textOf("mainPart.leveltf"), "");
}

} // namespace
