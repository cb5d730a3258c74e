// The build catalogue and the details of an upgrade.

#include "AtHome.h"
#include "base/BuildCatalogue.h"
#include "base/BuildingOptions.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "buildings/Buildings.h"
#include "core/global/TutorialProgress.h"
#include "core/global/Wealth.h"
#include "support/Messages.h"
#include "ui/Blockers.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

using Catalogue = AtHome;
using UpgradeDetails = AtHome;

TEST_F(Catalogue, ACardThatWasSwipedIntoViewBuildsButTheSwipeDoesNot) {
    openCatalogue();
    player.savePicture("economy.catalogue");
    tap("tab3");
    player.savePicture("economy.locked");
    // With card 1 in the middle, 25 points are too few to turn the strip, and it goes back to
    // where it was.
    player.drag(player.centerOf("card1"), player.centerOf("card1") - Point{25, 0});
    player.wait(1s);
    EXPECT_NEAR(player.centerOf("card1").x, player.centerOf("cards").x, 1) << "so short a swipe is undone";
    // Starts and ends on a build button, so a swipe that counted as a tap would put a building in
    // hand.
    player.drag(player.centerOf("card2.bAction"), player.centerOf("card0.bAction"));
    player.wait(1s);
    EXPECT_NEAR(player.centerOf("card3").x, player.centerOf("cards").x, 1) << "it went on to the next card";
    EXPECT_FALSE(GLOBAL::_newBuilding);

    tap("tab1");
    player.input().move(player.centerOf("cards"));
    player.input().turnWheel(-1);
    player.wait(1s);
    EXPECT_EQ(textOf("card3.title"), "Metal Store");
    tap("card3.bAction");
    // The starter base can pay for a metal store, so the building is in hand at once, with no
    // window in between.
    EXPECT_FALSE(player.sees("constructionWindow"));
    EXPECT_EQ(GLOBAL::_newBuilding->_type, BuildingType::MetalStorage);
}

TEST_F(Catalogue, OpensAtTheCardThatWasAskedFor) {
    Buildings::Show(BuildingType::WeaponCentre);
    // Card 8 is the one asked for. With three in view it is the right one of its group, so card 7
    // is in the middle.
    EXPECT_NEAR(player.centerOf("card7").x, player.centerOf("cards").x, 1);
    EXPECT_EQ(textOf("card8.title"), Buildings::nameOf(BuildingType::WeaponCentre));
}

TEST_F(Catalogue, ALockedOrExhaustedCardSaysWhyAndAnExtraLimitCounts) {
    // Sent before the catalogue opens, so the 4 in the turret's count already has the extra
    // allowance in it.
    session().send(make<wire::RseExtraBld>("extraBld { bid: 21 num: 2 } extraBld { bid: 45 num: 1 }"));
    openCatalogue();
    EXPECT_EQ(textOf(showCard(3, "Gun Turret") + ".count"), "0/4");
    EXPECT_FALSE(player.sees("card0.lock"));

    EXPECT_TRUE(player.sees("card1.lock"));
    // The button of a locked card still takes the tap, but it only gives the reason. That box has
    // to be closed before another card can be reached.
    tap("card1.mcInstant.btn");
    EXPECT_TRUE(reads("This needs a level 3 Command Centre."));
    closeBoxes();

    tap(showCard(2, "War Room") + ".bAction");
    EXPECT_TRUE(reads("No base can have more than 1"));
    EXPECT_FALSE(GLOBAL::_newBuilding);
}

TEST_F(Catalogue, MissingResourcesAreBoughtInTheOpenWindow) {
    openCatalogue();
    // The path is used again after the purchase, which works only because the window stays open on
    // the same tab.
    const std::string academy = showCard(2, "Academy");
    tap(academy + ".bAction");
    // Worked out from the price on show before the tap, as the purchase changes both figures.
    const std::int64_t creditsLeft = BASE::_credits - std::stoi(textOf("cashTf"));
    tap("finishBtn");
    EXPECT_EQ(textOf("metalCounter.tf"), "9,600");
    EXPECT_EQ(textOf("creditsCounter.tf"), std::to_string(creditsLeft));

    player.wait(1s);
    tap(academy + ".bAction");
    confirmPlace();
    // The 9,600 are spent to the last when the academy is placed, so just the missing amount was
    // bought and no credits beyond the price shown.
    EXPECT_EQ(std::tuple(record().metal(), record().oil(), record().credits()), std::tuple(0, 0, creditsLeft));
}

TEST_F(Catalogue, AnInstantBuildIsPaidWhenItIsPlacedAndNeedsNoWorker) {
    // Keeps the only worker busy. An ordinary build then offers to finish the other work first,
    // while an instant one goes through.
    building(Factory).Upgrade();
    player.wait(2s);
    Buildings::Show(BuildingType::GunTurret);
    tap("card0.bAction");
    EXPECT_TRUE(player.sees("finishBtn")) << "the worker is busy";
    closeBoxes();

    const std::int64_t price = std::stoi(textOf("card0.mcInstant.tf")), credits = BASE::_credits;
    // The server has to be up to date here, as its credits are compared with the client's below.
    ASSERT_TRUE(player.waitUntil(BASE::isSaved));
    tap("card0.mcInstant.btn");
    // Choosing the instant build costs nothing yet. The price is taken only after Place.
    EXPECT_EQ(record().credits(), credits);
    GLOBAL::_newBuilding->setGridPoint(clearings[0]);
    GLOBAL::_newBuilding->Place();
    player.waitFrames(2);
    EXPECT_EQ(record().credits(), credits - price);
    EXPECT_EQ(building(FirstNew)._lvl, 1);
}

TEST_F(Catalogue, ResourcesPayAlsoAfterAnInstantBuildWasCancelled) {
    const std::int64_t credits = BASE::_credits;
    Buildings::Show(BuildingType::GunTurret);
    tap("card0.mcInstant.btn");
    // Cancelling has to forget the choice to pay with credits as well, or the ordinary build that
    // follows would be charged to them.
    GLOBAL::_newBuilding->Cancel();
    Buildings::Show(BuildingType::GunTurret);
    tap("card0.bAction");
    GLOBAL::_newBuilding->setGridPoint(clearings[0]);
    GLOBAL::_newBuilding->Place();
    player.waitFrames(2);
    EXPECT_EQ(record().credits(), credits);
    // Level 0 is a building under construction; an instant one would be at level 1 already.
    EXPECT_EQ(building(FirstNew)._lvl, 0) << "it is being built";
}

TEST_F(Catalogue, ResourcesPayAlsoWhileAnotherBuildingIsOnItsWay) {
    Buildings::Show(BuildingType::GunTurret);
    tap("card0.mcInstant.btn");
    GLOBAL::_newBuilding->Cancel();
    // The answer to the store takes two seconds, so the turret is chosen while the store is still
    // on its way.
    server.mischief.delay = 2s;
    BASE::addBuildingB(BuildingType::MetalStorage)->setGridPoint(clearings[1]);
    GLOBAL::_newBuilding->Place();
    Buildings::Show(BuildingType::GunTurret);
    tap("card0.bAction");
    EXPECT_EQ(BASE::BuildingStorageCount(BuildingType::GunTurret), 0);
}

TEST_F(Catalogue, InTheTutorialBuildsNothingButTheBarracks) {
    // The barracks must be missing for the tutorial to have them built. DeleteSubrange takes a
    // position, so the number of the barracks has to be their place in the record's list too.
    record().mutable_base()->mutable_buildings()->DeleteSubrange(Barracks, 1);
    reload();
    TUTORIAL::_completed = false;
    Buildings::Show();
    auto& catalogue =
        *WindowManager::getInstance().getCurrentWindowOpened<BuildCatalogue>(WindowManager::BuildingWindow);
    // The tutorial has no button to point at until its step is set and the right tab is shown.
    EXPECT_EQ(catalogue.tutorialButton(), nullptr);
    catalogue.tutorialHack(7);
    catalogue.gotoTab(2);
    EXPECT_EQ(catalogue.tutorialButton(), player.find("card1.bAction"));

    // Tapped by position, one after the other. None may react: no building in hand, and no box to
    // close.
    for (const char* deaf : {"exit_bt", "tab1", "metalCounter", "card2.bAction", "card1.mcInstant.btn"})
        player.tapAt(player.centerOf(deaf));
    EXPECT_FALSE(GLOBAL::_newBuilding || player.sees("close_btn"));
    tap("card1.bAction");
    EXPECT_EQ(GLOBAL::_newBuilding->_type, BuildingType::Barracks);
}

TEST_F(UpgradeDetails, NameAMissingRequirementAndSendNothing) {
    // At level 2 the factory's next upgrade asks for a Command Centre of level 2, and the starter
    // base has one of level 1.
    onServer(Factory).set_level(2);
    reload();
    use(Factory, "upgrade");
    player.savePicture("economy.requirement");
    EXPECT_THAT(textOf("tDescription"), HasSubstr("- LEVEL 2 Command Centre"));
    tap("mcInstant.btn");
    EXPECT_TRUE(reads("This upgrade needs 1 Command Centre of level 2."));
    // The client itself stops the upgrade, so the server must not have received a building
    // request.
    EXPECT_THAT(operations, IsEmpty());
}

TEST_F(UpgradeDetails, ACostAboveTheStoragesStopsBothButtons) {
    use(Centre, "upgrade");
    for (const char* button : {"bAction", "mcInstant.btn"}) {
        tap(button);
        // The centre's upgrade costs 12,600, and the storages hold 10,000. Saving up could never
        // pay for it, so both ways of paying have to stop here.
        EXPECT_EQ(std::tuple(textOf("totalNum_tf"), textOf("curNum_tf")), std::tuple("12,600", "10,000"));
        // The popup closes on the press, before the release. Letting go in the corner keeps the
        // release off the window beneath, which has to stay open for the second button.
        player.input().press(player.centerOf("OverCapacityPopup.btn"));
        EXPECT_FALSE(player.sees("totalNum_tf"));
        player.input().release({0, 0});
        player.wait(1s);
    }
    EXPECT_THAT(operations, IsEmpty());
}

TEST_F(UpgradeDetails, AnInstantUpgradeCostsWhatItShowsAndLeadsBackToThePopUp) {
    use(Pump, "upgrade");
    // The price has to be read while the window is open, because it closes once the upgrade is
    // done.
    const std::int64_t creditsLeft = BASE::_credits - std::stoi(textOf("mcInstant.tf"));
    tap("mcInstant.btn");
    EXPECT_EQ(std::tuple(onServer(Pump).level(), record().credits()), std::tuple(2, creditsLeft));
    EXPECT_FALSE(BuildingOptions::isOpen());
    EXPECT_THAT(actions(), Contains("upgrade"));
}

TEST_F(UpgradeDetails, StayOpenAfterARefusalAndNeverBlockForGood) {
    use(Pump, "upgrade");
    // Only the server knows that the credits are gone, so the client sends the request and is
    // refused.
    record().set_credits(0);
    tap("mcInstant.btn");
    EXPECT_TRUE(reads("not have enough Credits"));
    tap("close_btn");
    EXPECT_TRUE(BuildingOptions::isOpen());

    // From here on the server takes building requests without a word. After 25 seconds the client
    // has to have given up waiting, with the blocker gone and the upgrade open to another try.
    server.answers().set<wire::RceBuildingModify>([](server::Session&, const auto&) {});
    tap("mcInstant.btn");
    player.wait(25s);
    closeBoxes();
    EXPECT_FALSE(BuildingOptions::isOpen() || GLOBAL::BlockerActive());
    use(Pump, "upgrade");
    EXPECT_TRUE(player.sees("bAction"));
}

TEST_F(UpgradeDetails, DoNotOpenAtTheTopLevel) {
    // The war room has no further level in the starter base, so a message comes in place of the
    // window.
    use(WarRoom, "upgrade");
    EXPECT_TRUE(reads("Fully upgraded"));
    EXPECT_FALSE(BuildingOptions::isOpen());
}

} // namespace
