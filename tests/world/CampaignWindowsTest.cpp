/*
 * Plays through the campaign window and the hub that leads to it, and checks the stage data behind
 * them. Most cases set GLOBAL::pveLevel, the number of stages cleared, reopen the window and then
 * read the screen by the paths of its parts. Stages count from one and cards from zero, so card5
 * is stage 6. The window remembers what it showed last, so the order in which a test opens it
 * matters. The tutorial and hub cases start from the hub's button instead, with their step or the
 * server's answer set beforehand.
 */
#include "core/global/GameClock.h"
#include "core/global/TutorialProgress.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/world/ArenaSystem.h"
#include "features/world/CampaignStage.h"
#include "features/world/rules/Campaign.h"
#include "platform/storage/Folders.h"
#include "world.pb.h"
#include "world/InTheWorld.h"

#include <set>

using namespace std::chrono_literals;
using testing::StartsWith;

namespace {

class CampaignWindows : public InTheWorld {
protected:
    // Closes the window before the level changes, so that the next opening has to read the new
    // level. The cards can be looked up once the two frames have passed.
    void openCampaignAt(int cleared) {
        WindowManager::getInstance().closeWindow(WindowManager::ZhanyiWindow);
        GLOBAL::pveLevel = cleared;
        WindowManager::getInstance().openWindow(WindowManager::ZhanyiWindow);
        player.waitFrames(2);
    }

    /// The number of the stage in the middle of the screen.
    int middleStage() {
        // Looks for a card whose centre lies less than 20 from 480, the middle of the screen, and
        // adds one to its position: card10 there gives 11.
        for (int position = 0; position < campaignStages; ++position) {
            const std::string card = "stages.card" + std::to_string(position);
            if (player.sees(card) && std::abs(player.centerOf(card).x - 480) < 20)
                return position + 1;
        }
        // No stage has the number 0, so a strip that rests between two cards fails the comparison
        // in the test.
        return 0;
    }

    // The drag is centred on 480. A positive distance pulls the strip to the right, towards
    // earlier stages, and a negative one towards later stages. The wait lets the strip come to
    // rest before a card is measured.
    void swipe(double distance) {
        player.drag({480 - distance / 2, 260}, {480 + distance / 2, 260});
        player.wait(400ms);
    }
};

} // namespace

TEST_F(CampaignWindows, EveryStageHasANameAStoryADateAndAPictureOfItsOwn) {
    const std::vector<CampaignStage> stages = CampaignStage::readAll();
    std::set<std::string> names, stories, pictures;
    for (const CampaignStage& stage : stages) {
        names.insert(stage.name);
        stories.insert(stage.story);
        // Compares what the files contain and not their paths, so the same picture stored under
        // two names counts once.
        pictures.insert(platform::Folders::readInstalled("assets/" + stage.picture).value());
        EXPECT_THAT(stage.date, StartsWith("19"));
    }
    // A set keeps equal entries once, so a repeated name, story or picture makes its count fall
    // short of the number of stages.
    for (const std::size_t count : {stages.size(), names.size(), stories.size(), pictures.size()})
        EXPECT_EQ(count, std::size_t(campaignStages));
}

TEST_F(CampaignWindows, TheStripOpensOnTheCurrentStageAndOnlyLooksBack) {
    // The swipe tries to go beyond the current stage and must not succeed. With 10 cleared, stage
    // 11 stays in the middle. At the ends the current stage stands beside the middle: with none
    // cleared stage 2 is there, with 97 cleared stage 97. With 98 cleared nothing is left to
    // scout.
    for (const auto& [cleared, middle] : {std::pair{98, 97}, {97, 97}, {10, 11}, {0, 2}}) {
        openCampaignAt(cleared);
        swipe(-500);
        EXPECT_EQ(middleStage(), middle) << cleared;
        EXPECT_EQ(player.sees("current.scoutBtn"), cleared < 98) << cleared;
    }
    openCampaignAt(10);
    // A short drag of 100 falls back to the same stage, and a long one of 600 still turns back by
    // just one.
    swipe(100);
    EXPECT_EQ(middleStage(), 11);
    swipe(600);
    EXPECT_EQ(middleStage(), 10);
}

TEST_F(CampaignWindows, AVictoryIsStampedOnceBeforeTheNextStageOpens) {
    // The window has to be seen at 4 first, since the stamp appears when it next opens one stage
    // further. Until that has run its course, stage 5 stays in the middle without a scout button.
    openCampaignAt(4);
    openCampaignAt(5);
    EXPECT_EQ(middleStage(), 5);
    EXPECT_FALSE(player.sees("current.scoutBtn"));
    player.wait(4100ms);
    EXPECT_EQ(middleStage(), 6);
    EXPECT_TRUE(player.sees("card5.current.scoutBtn"));
    EXPECT_FALSE(player.sees("card5.lock"));

    // The same level again shows no stamp, and neither does the jump from 5 to 97: the scout
    // button is there at once.
    openCampaignAt(5);
    EXPECT_TRUE(player.sees("card5.current.scoutBtn"));
    openCampaignAt(97);
    EXPECT_TRUE(player.sees("card97.current.scoutBtn"));
}

TEST_F(CampaignWindows, NobodyScoutsWhileAStoryIsOpen) {
    openCampaignAt(0);
    EXPECT_EQ(textOf("card0.teaser"), "Raiders have seized a customs post today...");
    tap("card0.hintBtn");
    EXPECT_EQ(textOf("story.name"), "Border Post");
    // The tap on the scout button behind the open story must do nothing, so the campaign window is
    // still there afterwards.
    tap("card0.current.scoutBtn");
    EXPECT_TRUE(isOpen(WindowManager::ZhanyiWindow));
    tap("story.closeBtn");
    EXPECT_FALSE(player.sees("story"));
}

TEST_F(CampaignWindows, EachCardBreaksOffAtTheEndOfAWord) {
    // A story longer than 40 characters is cut there, so the 40th must end a word and the 41st
    // must not continue it. The first stage's teaser fits exactly: "Raiders have seized a customs
    // post today" has 40. The lambda takes an unsigned char because std::isalpha is undefined for
    // negative values.
    constexpr std::size_t lengthOnCard = 40;
    const auto isLetter = [](unsigned char sign) { return std::isalpha(sign) || sign == '\''; };
    for (const CampaignStage& stage : CampaignStage::readAll())
        EXPECT_TRUE(stage.story.size() <= lengthOnCard ||
                    (isLetter(stage.story[lengthOnCard - 1]) && !isLetter(stage.story[lengthOnCard])))
            << stage.story;
}

TEST_F(CampaignWindows, TheTutorialIsLedFromTheHubToTheFirstStage) {
    TUTORIAL::_completed = false;
    TUTORIAL::_tutorialStep = 26;
    tap("pveBtn");
    // Compares addresses, so the arrow has to point at this very button.
    EXPECT_EQ(GLOBAL::tutorialArrowTarget.get(), &player.get("card0.enterBtn"));
    // At step 26 the button does not open the window yet. The test moves on to step 27 by hand,
    // and the same tap then brings the arrow to the scout button.
    tap("card0.enterBtn");
    EXPECT_FALSE(isOpen(WindowManager::ZhanyiWindow));
    TUTORIAL::_tutorialStep = 27;
    tap("card0.enterBtn");
    EXPECT_EQ(GLOBAL::tutorialArrowTarget.get(), &player.get("card0.current.scoutBtn"));
}

TEST_F(CampaignWindows, TheHubsCardsFollowTheServersListAndTheClock) {
    ArenaSystem::getInstance().setSwitch(true);
    ArenaSystem::getInstance().needLevel = 30;
    const auto in = [](int seconds) { return std::to_string(GLOBAL::Timestamp() + seconds); };
    // Has to be set before the hub opens and asks for the list. The entry that is switched off
    // gets no card, so pveID 3 becomes card2 and pveID 5 becomes card3, alone on the second page.
    answerWith<wire::RceGetPVEInfo, wire::RseGetPVEInfo>(
        "pveInfo { pveID: 3 curPass: 9 startTime: " + in(5) + " endTime: " + in(10) + " }" +
        "pveInfo { pveID: 4 displaySwitch: false } pveInfo { pveID: 5 bClear: true endTime: " + in(10) + " }");
    tap("pveBtn");

    EXPECT_EQ(textOf("pageNum_txt"), "1/2");
    EXPECT_EQ(textOf("card0.counter.count"), "0/98");
    EXPECT_EQ(textOf("card1.time"), "Opens at level 30");
    EXPECT_FALSE(player.sees("card1.enterBtn"));
    EXPECT_THAT(textOf("card2.time"), StartsWith("Begins in"));
    EXPECT_FALSE(player.sees("card2.counter"));
    // The times count from before the first tap, and each tap takes 0.6 seconds. About 5.6 seconds
    // have passed here, so card2 has begun; after the second wait it is more than 11, and both end
    // times are over.
    player.wait(5s);
    EXPECT_EQ(textOf("card2.counter.count"), "9/10");

    tap("nextBtn");
    EXPECT_EQ(textOf("card3.title"), Locales::Get("femsuifaxisi_enterName"));
    player.wait(5s);
    EXPECT_THAT(textOf("card3.time"), StartsWith("The next battle begins in"));
    tap("prevBtn");
    EXPECT_EQ(textOf("card2.time"), Locales::Get("pveEndAlready"));
    EXPECT_FALSE(player.sees("card2.counter"));
}
