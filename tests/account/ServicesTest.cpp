/*
 * Plays the verification question, the request for a rating, the reminders to come back and the
 * log file from end to end. The first three drive the running game and compare what the player
 * sees with what the server or the device has recorded; the log is tested without a game. Long
 * waits are made by moving the clock, so the order of clock changes and checks matters throughout.
 */
#include "account/AtTheDesk.h"
#include "base/yard/Switching.h"
#include "features/account/EvaluateInfo.h"
#include "game/Tavelk.h"
#include "launcher/GlobalConfig.h"
#include "launcher/operator/FileLog.h"
#include "launcher/operator/NotificationManager.h"
#include "launcher/web/AddressInfo.h"
#include "platform/storage/Folders.h"
#include "server/accounts/Verification.h"
#include "session.pb.h"
#include "support/Messages.h"

using namespace platform;

namespace {

TEST_F(AtTheDesk, TheVerificationQuestionComesAfterManyAttacksUntilItIsAnsweredRightly) {
    // Adds attacks to the server's count, loads the base afresh and tells whether the question has
    // opened. With 0 it tests the reload alone.
    const auto comesHomeAfter = [&](int attacks) {
        record().mutable_verification()->set_attacks(record().verification().attacks() + attacks);
        BASE::LoadBase();
        waitForBase();
        player.wait(5s);
        return isOpen(WindowManager::VerifyQuestionWindow);
    };
    std::vector<int> answers;
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* answer = dynamic_cast<const wire::RceVerificationAnswer*>(&request))
            answers.push_back(answer->answer());
    };
    enterBase();
    // Thirty-nine attacks are not enough, and one more brings the question.
    EXPECT_FALSE(comesHomeAfter(39));
    ASSERT_TRUE(comesHomeAfter(1));
    EXPECT_THAT(textOf("lefttime_tf"), StartsWith("11"));
    // The jump goes beyond the time left, so the window closes by itself and no answer is sent.
    // The reload that follows does not bring it back, but the next single attack does.
    Clock::jumpTo(Clock::now() + 125s);
    player.wait(1s);
    EXPECT_FALSE(isOpen(WindowManager::VerifyQuestionWindow));
    EXPECT_THAT(answers, IsEmpty());
    EXPECT_FALSE(comesHomeAfter(0));

    // The first portrait is tapped until it has been both the wrong and the right one.
    bool wasWrong = false, wasRight = false;
    // Which portrait comes first varies, so the rounds go on until it has been both right and
    // wrong. Thirty is a bound against an endless loop; the check after the loop fails if that was
    // not enough.
    for (int round = 0; round < 30 && !(wasWrong && wasRight); ++round) {
        ASSERT_TRUE(comesHomeAfter(1));
        // Questions are numbered from 1 and the list from 0, so question 1 wants the first unit.
        const int wanted = server::questionUnits.at(record().verification().question() - 1);
        EXPECT_THAT(toLower(textOf("questiondec_tf")),
                    HasSubstr(toLower(Locales::getUnitsInfo("unit" + std::to_string(wanted) + "_name"))));
        tap({"container0"});
        EXPECT_FALSE(isOpen(WindowManager::VerifyQuestionWindow));
        (answers.back() == wanted ? wasRight : wasWrong) = true;
        // A right answer clears the count, while a wrong one leaves it at 39, one attack short of
        // the next question.
        EXPECT_EQ(record().verification().attacks(), answers.back() == wanted ? 0 : 39);
        // Undoes the reset after a right answer, so that one attack is enough in the next round
        // too.
        record().mutable_verification()->set_attacks(39);
    }
    EXPECT_TRUE(wasWrong && wasRight);

    // This question is pushed by the test and the server has none open, so the answer must leave
    // the count as it is. Two of the options carry the ids 999 and -1.
    push(
        make<wire::RseVerificationQuestion>("questionid: 1 options {armyid: 2} options {armyid: 3} options {armyid: 4} "
                                            "options {armyid: 999} options {armyid: -1}"));
    tap({"container3"});
    EXPECT_EQ(record().verification().attacks(), 39) << "no question was open";
}

TEST_F(AtTheDesk, TheRatingIsAskedForOnceEachTimeTheOperatorSwitchesItOn) {
    // Triggers and checks at once: removing the loader gives the window its chance to open.
    // Calling it again therefore asks again, unless something speaks against it.
    const auto isAsked = [&] {
        player.waitFrames();
        Tavelk::RemoveLoader();
        return isOpen(WindowManager::ConfirmWindow);
    };
    // Served before the game starts, so that the switch is already on when the client reads it.
    answerWith("/assets/operator/switchConfig.xml", R"(<s><switchConfig key="EvaluateFuncSwitch" isOn="1"/></s>)");
    startAsVeteran();
    AddressInfo::pinglun_PreUrl = "https://store.example/tavelk";
    EXPECT_FALSE(isAsked()) << "not in this edition";
    GlobalConfig::isOpenEvaluateFunc = true;
    // Neither link opens the window, yet `showEvaluateWindow` returns true, which its callers read
    // as leave to wait for the gift.
    for (const char* link : {"", "file:///etc/passwd"}) {
        AddressInfo::pinglun_PreUrl = link;
        EXPECT_FALSE(isAsked()) << link;
        EXPECT_TRUE(POPUPS::showEvaluateWindow()) << "the daily gift waits all the same";
    }
    const auto storage = Folders::storage();
    // Nothing can be created beneath `/dev/null`, so saving must fail. The real folder is put back
    // before the remaining steps, which need it.
    Folders::setStorage("/dev/null/nowhere");
    EXPECT_FALSE(POPUPS::showEvaluateWindow()) << "an answer could not be kept";
    Folders::setStorage(storage);

    AddressInfo::pinglun_PreUrl = "https://store.example/tavelk";
    ASSERT_TRUE(isAsked());
    // Closing the window is no answer, so it comes again. The left button is one, and switching on
    // what is already on does not ask anew.
    tap({"close_btn"});
    ASSERT_TRUE(isAsked());
    tap({"leftBtn"});
    EvaluateInfo::getInstance().setIsOpenEvaluate(true);
    EXPECT_FALSE(isAsked());

    // Going off and on again counts as a new occasion. This time the right button opens the
    // address and marks the player as rated on the server.
    EvaluateInfo::getInstance().setIsOpenEvaluate(false);
    EvaluateInfo::getInstance().setIsOpenEvaluate(true);
    ASSERT_TRUE(isAsked());
    tap({"rightBtn"});
    EXPECT_THAT(Device::openedAddresses(), ElementsAre("https://store.example/tavelk"));
    EXPECT_TRUE(record().has_rated());
    EXPECT_FALSE(isAsked());
}

// Notes what would be scheduled on the device. The notes live in the test's own vector, because
// the helper is owned by the cache and goes with it.
struct NotingDevice : INotificationHelper {
    explicit NotingDevice(std::vector<std::string>& scheduled) : scheduled(scheduled) {}
    void clearAllNotification() override { scheduled.clear(); }
    void setBadgeNb(int) override {}
    void sendLocalNotification(const std::string&, std::int64_t time, int id) override {
        // Both times become whole days since the epoch, so the note says how many calendar days
        // lie ahead, whatever the hour: day 16'503 seen from day 16'501 gives "in 2".
        const auto today = std::chrono::floor<std::chrono::days>(Clock::date()).time_since_epoch().count();
        scheduled.push_back(std::to_string(id) + " in " + std::to_string(time / 86400 - today));
    }
    std::vector<std::string>& scheduled;
};

TEST_F(AtTheDesk, EachLoginSchedulesTenCallsToComeBackAndThoseThatArePastAreDropped) {
    launch();
    player.waitFor("Quicklylogin");
    // After these two calls the schedule still has ten entries, and the third reminder keeps its
    // usual text.
    NotificationManager::getInstance().sendLocalNotification(NotificationManager::UnitCreate, 1h);
    NotificationManager::getInstance().sendLocalNotification(NotificationManager::TipForUse, 0s, "now");
    const Json& schedule = StoredRecord::named(NotificationCache::recordName).values();
    EXPECT_EQ(schedule.size(), 10);
    EXPECT_EQ(schedule.at("tipforUse3").at("message"), Locales::Get("nt_longtimeuse"));

    // Twenty-two days pass while the game is in the background. On its return seven of the ten
    // reminders are over and three remain.
    Device::setActive(false);
    skip(22 * 24h);
    Device::setActive(true);
    EXPECT_EQ(schedule.size(), 3);
    std::vector<std::string> scheduled{"stale"};
    // A cache made for one statement hands the remaining reminders to the device. "stale" is gone
    // afterwards, which shows that old notifications are cleared first, and the ids count from 1
    // again.
    NotificationCache(std::make_unique<NotingDevice>(scheduled));
    EXPECT_THAT(scheduled, ElementsAre("1 in 2", "2 in 5", "3 in 8"));
}

TEST(FileLog, AddsItsLinesEveryTenSecondsAndKeepsThemWhileItCannot) {
    // The expected lines contain clock times, so the zone is fixed; `tzset` makes the change take
    // effect.
    setenv("TZ", "UTC", 1);
    tzset();
    Clock::setDate(std::chrono::sys_days(std::chrono::March / 7 / 2015) + 9h + 5min);
    const auto file = Folders::storage() / FileLog::fileName;
    // A directory in the place of the file makes writing fail, so "first" has to be kept until the
    // file can be written.
    std::filesystem::create_directory(file);
    FileLog::log("first");
    Clock::advance(11s);
    std::filesystem::remove(file);
    Files::write(file, "old\r\n");
    FileLog::log("second", "text");
    // With `debug` off, "third" is not taken in, but the lines already waiting are still written
    // later.
    FileLog::debug = false;
    FileLog::log("third");
    EXPECT_EQ(Files::read(file), "old\r\n");
    Clock::advance(20s);
    // The lines follow the old contents and bear the time of logging, not of writing: 9:5:0 and,
    // eleven seconds later, 9:5:11. Numbers are not padded with zeros, and a line without a second
    // text keeps both spaces.
    EXPECT_EQ(Files::read(file), "old\r\n2015-3-7 9:5:0 [first]  \r\n2015-3-7 9:5:11 [second] text \r\n");
}

} // namespace
