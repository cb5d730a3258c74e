/*
 * Plays whole sessions to check when a base is saved, what a save carries, and how the game deals
 * with answers that are late, refused or never come. The fixture enters a home base and waits
 * until its first save is through, so each test starts with an empty list of requests. From there
 * a test changes something, lets time pass and reads the saves that reached the scripted server.
 * Delays are compared in seconds of the game clock, and leaving the base or the game must wait for
 * a save without hanging on it. The later tests follow the other direction, in which the server
 * pushes stocks and timed updates into the running base.
 */
#include "base/yard/Saving.h"
#include "base/QUESTS.h"
#include "base/UPDATES.h"
#include "base/WithBase.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Loading.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "battle/Reports.h"
#include "battle/units/Units.h"
#include "core/Action.h"
#include "core/global/Armies.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "core/global/Wealth.h"
#include "game/session/SessionExchanges.h"
#include "launcher/account/PlayTime.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "ui/Dialogs.h"
#include "ui/debug/ErrorWatch.h"
#include "ui/dialogs/GameErrorPanel.h"

using namespace platform;

namespace {

class Saving : public WithBase {
protected:
    Saving() {
        // The tests below compare with these numbers: 50 credits, 1000 of each resource and the
        // two units. Entering ends with a save, whose answer has already been applied when a test
        // begins.
        enterHome(centre + std::string(R"(credits: "50" resCur: "1000" resCur: "1000" protected: "1700005000"
            army { id: 30001 type: 2 X: 50 Y: 300 health: 10 } army { id: 12 type: 2 X: 90 Y: 300 health: 10 })"));
        bases[neighbour] = "";
    }

    std::size_t saves() { return sent<wire::RceSave>().size(); }
    /// Seconds of the game clock until the next save has gone out.
    std::int64_t secondsToNextSave(const Action& everySecond = [] {}) {
        const std::int64_t start = GLOBAL::Timestamp();
        for (const std::size_t before = saves(); saves() == before && GLOBAL::Timestamp() < start + 60;) {
            everySecond();
            const std::int64_t second = GLOBAL::Timestamp();
            EXPECT_TRUE(player.waitUntil([&] { return GLOBAL::Timestamp() > second; }));
        }
        return GLOBAL::Timestamp() - start;
    }
    // Adds to the set instead of replacing it, because the base fixture already has the update
    // requests ignored there.
    void ignoreSaves() { server.mischief.ignored.insert(wire::RceSave::descriptor()); }
};

// The five shares together must give the time of the game clock at which the request was sent.
std::int64_t sumOfShares(const auto& request) {
    return integerIn(request.h3()) + integerIn(request.h4()) + integerIn(request.h5()) + integerIn(request.h6()) +
           integerIn(request.h7());
}

} // namespace

TEST_F(Saving, ABurstOfChangesIsSavedOnceThreeSecondsAfterItsLast) {
    int requestsLeft = 10;
    // Ten requests fall on seconds 0 to 9, and each starts the wait of three seconds afresh; the
    // save goes out at second 12.
    EXPECT_EQ(secondsToNextSave([&] { requestsLeft-- > 0 ? BASE::Save() : void(); }), 9 + 3);
    player.wait(30s);
    EXPECT_EQ(saves(), 1u);
}

TEST_F(Saving, AnAttackSavesAtRestOrAfterFifteenSecondsAndAViewNever) {
    visit("");
    requests.clear();
    // A result of 60 is the give-up limit: in a view nothing is saved, however often it is asked
    // for.
    EXPECT_EQ(secondsToNextSave([] { BASE::Save(); }), 60);

    GLOBAL::_mode = Mode::Attack;
    BASE::Save(BASE::Urgency::AtOnce);
    // A request every second never lets the attack come to rest, so the longer limit decides. The
    // single request after it is followed by rest and goes out after 7 seconds.
    EXPECT_EQ(secondsToNextSave([] { BASE::Save(); }), 16);
    BASE::Save();
    EXPECT_EQ(secondsToNextSave(), 7);

    const wire::RceSave last = sent<wire::RceSave>().back();
    // Only the player's own base sends quests and player data; an attack must leave these fields
    // unset, not just empty.
    EXPECT_FALSE(last.has_quests() || last.has_selfinfo() || last.has_type());
    BASE::saveEndOfAttack();
    EXPECT_EQ(secondsToNextSave([] { BASE::Save(); }), 60) << "nothing follows an attack's last save";
}

TEST_F(Saving, ASaveCarriesProgressSettingsAndTheClock) {
    // More than 32 bits can hold, so the points have to keep their full width on the way into the
    // text field.
    BASE::PointsAdd(5'000'000'000);
    BASE::_baseLevel = 53;
    QUESTS::Increment("lootpicked", 4);
    QUESTS::_completed["Q3"] = MissionState::Collected;
    GLOBAL::StatSet("reinforcements_state", 2);
    BASE::SaveB();

    const wire::RceSave save = sent<wire::RceSave>().at(0);
    EXPECT_EQ(save.selfinfo().points(), "5000000000");
    EXPECT_EQ(save.selfinfo().stats().reinforcementsstate(), 2);
    EXPECT_EQ(save.quests().g().lootpicked(), 4);
    EXPECT_THAT(save.quests().c(), testing::Contains("Q3:2"));
    // h1 is the server time from the load answer and h2 what has passed since, so both together
    // give the game clock, as do the shares from h3 on.
    EXPECT_EQ(save.h1(), "1700000000");
    EXPECT_EQ(integerIn(save.h1()) + integerIn(save.h2()), GLOBAL::Timestamp());
    EXPECT_EQ(sumOfShares(save), GLOBAL::Timestamp());
}

TEST_F(Saving, OnlyTheFirstSaveOfARunMovesTheClockOn) {
    const auto lead = [] { return double(GLOBAL::Timestamp()) - BASE::GetCST(); };
    // The save inside enterHome has already put the clock ahead. The second load brings the same
    // server time, and its save must not add such a lead again.
    EXPECT_GT(lead(), 1);
    BASE::LoadBase();
    waitForBase();
    settle();
    EXPECT_NEAR(lead(), 0, 1);
}

TEST_F(Saving, ABuildingThatReachesOffTheMapIsPutBack) {
    const Point before = building(0).position();
    // The place is corrected within the call to Save, so the old position is back without any time
    // having passed.
    building(0).setGridPoint({500, 0});
    BASE::Save(BASE::Urgency::AtOnce);
    EXPECT_EQ(building(0).position(), before);
}

TEST_F(Saving, ChangesWaitForALineAndThoseOfABuildingAreReportedUntilTheNextLoad) {
    for (const auto& unit : Units::_units)
        GLOBAL::addArmyModify(*unit);
    GLOBAL::addBuildingModify(building(0));
    // The save is asked for while there is no line, and must be kept until the reconnect below has
    // brought one.
    Transport::CloseSocket();
    BASE::Save(BASE::Urgency::AtOnce);
    GLOBAL::underReload = true;
    Transport::reConnect();
    ASSERT_TRUE(player.waitUntil([&] { return saves() == 1; }));

    const wire::RceBaseBattleModify report = sent<wire::RceBaseBattleModify>().at(0);
    ASSERT_EQ(report.army_size(), 1) << "the server knows no unit 12";
    EXPECT_EQ(report.army(0).id(), 30001);
    EXPECT_EQ(report.army(0).y(), 300);
    EXPECT_EQ(report.bld(0).t(), 14);
    // Units are forgotten once reported. The building stays on its list, so the next save reports
    // it again, and only a load clears it.
    EXPECT_TRUE(GLOBAL::armyModify.empty());

    settle();
    BASE::Save(BASE::Urgency::AtOnce);
    const wire::RceBaseBattleModify next = sent<wire::RceBaseBattleModify>().at(0);
    EXPECT_EQ(std::pair(next.army_size(), next.bld_size()), std::pair(0, 1));
    BASE::LoadBase();
    waitForBase();
    EXPECT_TRUE(GLOBAL::armyModify.empty() && GLOBAL::buildingModify.empty());
}

TEST_F(Saving, AnAnswerWithoutCreditsLeavesThemAlone) {
    BASE::Save(BASE::Urgency::AtOnce);
    settle();
    // A missing credits field leaves the 50 alone, while missing protection reads as none. Further
    // down a credits field of '0' is present, and so it does count.
    EXPECT_EQ(BASE::_credits, 50);
    EXPECT_EQ(BASE::_isProtected, 0);

    answerSavesWith("credits: '0' fan: '0' error: '0'");
    BASE::Save(BASE::Urgency::AtOnce);
    settle();
    EXPECT_EQ(BASE::_credits, 0);
    EXPECT_EQ(QUESTS::_global["bonus_fan"], 1);
}

TEST_F(Saving, ARefusedSaveIsTriedAgainAndInTheEndThePlayerIsTold) {
    // The refusal carries credits of '0' as well, to show that nothing is taken over from a
    // refused answer: the 50 must remain.
    answerSavesWith("error: '3' credits: '0'");
    BASE::Save(BASE::Urgency::AtOnce);
    EXPECT_EQ(secondsToNextSave(), 3);
    // One refusal is retried in silence; the player is told only after the repeated save has been
    // refused too.
    EXPECT_FALSE(reads(Locales::Get("base_save_refused")));
    EXPECT_EQ(secondsToNextSave(), 3);
    EXPECT_TRUE(reads(Locales::Get("base_save_refused")));
    EXPECT_EQ(BASE::_credits, 50);

    answerSavesWith("");
    settle();
}

TEST_F(Saving, AnUnansweredSaveIsTriedAgain) {
    ignoreSaves();
    BASE::Save(BASE::Urgency::AtOnce);
    // Silence is noticed much later than a refusal, which is followed by the next save after 3
    // seconds.
    EXPECT_NEAR(secondsToNextSave(), 23, 1);
}

TEST_F(Saving, WhatChangedBehindASaveFollowsItHoweverLateTheAnswer) {
    server.mischief.delay = 12s;
    BASE::Save(BASE::Urgency::AtOnce);
    // The first save is already on its way and cannot contain this change. The request has to
    // outlive the 12 seconds until the answer and then cause a save of its own.
    BASE::Save();
    player.wait(20s);
    EXPECT_EQ(saves(), 2u);
}

TEST_F(Saving, WhatChangedBehindASaveGoesOutBeforeTheBaseIsLeft) {
    server.mischief.delay = 2s;
    BASE::Save(BASE::Urgency::AtOnce);
    QUESTS::Increment("lootpicked");
    // Leaving is held up by the unsaved change, so this wish is still waiting when visit replaces
    // it. It must never be sent, as only one load may go out.
    BASE::LoadBase("no such base", Mode::View);
    visit("");

    ASSERT_EQ(saves(), 2u);
    EXPECT_EQ(sent<wire::RceSave>()[1].quests().g().lootpicked(), 1);
    EXPECT_EQ(sent<wire::RceLoad>().size(), 1u) << "the last wish counts";
    EXPECT_FALSE(reads(Locales::Get("base_left_unsaved")));
}

TEST_F(Saving, ABaseWhoseSaveIsNeverAnsweredIsLeftAnywayAndThePlayerIsTold) {
    ignoreSaves();
    const Duration start = Clock::now();
    visit("");
    // The wait for an answer has a limit; without one a silent server would keep the player in the
    // base for good.
    EXPECT_LT(Clock::now() - start, 11s);
    EXPECT_TRUE(reads(Locales::Get("base_left_unsaved")));
}

TEST_F(Saving, WhatIsDueWaitsForTheEndOfAMove) {
    BASE::Save();
    // A selected building may be in the middle of a move, so the due save is held back, here far
    // beyond the usual three seconds.
    BASE::BuildingSelect(building(0));
    player.wait(15s);
    EXPECT_EQ(saves(), 0u);
    BASE::BuildingDeselect();
    EXPECT_LE(secondsToNextSave(), 3);
}

// Leaving may not wait for a deselection as a due save does, or the change would be lost with the
// base.
TEST_F(Saving, ABaseWithASelectedBuildingIsSavedBeforeItIsLeft) {
    BASE::BuildingSelect(building(0));
    visit("");
    EXPECT_EQ(saves(), 1u);
    EXPECT_FALSE(reads(Locales::Get("base_left_unsaved")));
}

TEST_F(Saving, ClosingTheWindowSavesAllAndWaitsForTheAnswer) {
    server.mischief.delay = 1500ms;
    BASE::Save(BASE::Urgency::AtOnce);
    QUESTS::Increment("lootpicked");
    player.stage().close();
    // The change came after the first save had gone out, so two answers of 1500 ms are awaited one
    // after the other. The game is still there at 2900 ms and gone by 3400 ms.
    player.wait(2900ms);
    EXPECT_FALSE(Device::exitCode());
    player.wait(500ms);
    EXPECT_TRUE(Device::exitCode());
    EXPECT_EQ(sent<wire::RceSave>().back().quests().g().lootpicked(), 1);
}

/// The player's wish or a rule of the game ends it.
struct WayOut {
    const char* name;
    // Only sets the exit going and returns before it has happened, so that the test can measure
    // the wait for the answer.
    void (*take)(harness::Player& player);
};

class EveryWayOut : public Saving, public testing::WithParamInterface<WayOut> {};

const WayOut waysOut[] = {
    {"Window", [](harness::Player& player) { player.stage().close(); }},
    {"FiveHoursOfPlay",
     [](harness::Player& player) {
         // Play time is counted in seconds; five hours of it bring up the box whose button ends
         // the game.
         GLOBAL::setGametotaltime(5 * 3600);
         GLOBAL::setIswallow("1");
         player.waitFor("sharebtn");
         player.wait(1s);
         player.tap("sharebtn");
     }},
    {"Breakdown",
     [](harness::Player& player) {
         GameErrorPanel::Show();
         player.tap("rightBtn");
     }},
    {"ErrorMessageAfterABreakdown",
     [](harness::Player&) {
         // Has to be set first, since the message is to be met in the state after a breakdown.
         GlobalReference::ErrOccured = true;
         GLOBAL::ErrorMessage();
     }},
};

TEST_P(EveryWayOut, SavesAndWaitsForTheAnswer) {
    server.mischief.delay = 1500ms;
    QUESTS::Increment("lootpicked");
    GetParam().take(player);
    // Nothing was on its way before, so a single answer of 1500 ms is awaited: no exit at 1400 ms,
    // exit at 1600 ms.
    player.wait(1400ms);
    EXPECT_FALSE(Device::exitCode());
    player.wait(200ms);
    EXPECT_EQ(Device::exitCode(), 0);
    ASSERT_EQ(saves(), 1u);
    EXPECT_EQ(sent<wire::RceSave>()[0].quests().g().lootpicked(), 1);
}

// The names become part of the test names, for which GoogleTest accepts only letters, digits and
// underscores, each name once.
INSTANTIATE_TEST_SUITE_P(, EveryWayOut, testing::ValuesIn(waysOut), [](const auto& way) { return way.param.name; });

TEST_F(Saving, LeavingWaitsForALineThatIsComingBack) {
    player.wait(untilLineHolds);
    QUESTS::Increment("lootpicked");
    // The port is closed before the lines are dropped, otherwise the game could reconnect at once
    // and the window would close on a live line.
    server.closeGamePort();
    server.dropLines();
    player.wait(100ms);
    ASSERT_FALSE(Transport::isLive());
    player.stage().close();
    server.openGamePort();
    EXPECT_TRUE(player.waitUntil([] { return Device::exitCode().has_value(); }, 5s));
    ASSERT_EQ(saves(), 1u);
    EXPECT_EQ(sent<wire::RceSave>()[0].quests().g().lootpicked(), 1);
}

TEST_F(Saving, TheServersStockCountsUnlessASaveIsDue) {
    // A single resCur sets only the first resource, so the second keeps its 1000.
    push(make<wire::RseUpdateSave>("resCur: '0' giftsentcount: '6'"));
    EXPECT_EQ(std::tie(BASE::_resources.r1, GLOBAL::_resources.r1, BASE::_resources.r2, BASE::_credits),
              std::tuple(0, 0, 1000, 50));
    EXPECT_EQ(QUESTS::_global["bonus_gifts"], 6);

    // With a save due, the player's own stock is newer than the server's, so the 7s are passed
    // over. Credits are taken from the server even then.
    BASE::Save();
    push(make<wire::RseUpdateSave>("resCur: '7' resCur: '7' credits: '8'"));
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_credits), std::tuple(0, 8));
}

TEST_F(Saving, TheServerIsAskedForNewsEveryTwentySeconds) {
    player.wait(60s);
    // Three in 60 seconds, although the server answers none of them: the rhythm does not depend on
    // an answer.
    ASSERT_EQ(sent<wire::RceUpdateSave>().size(), 3u);
    CommunicateWatcher::sendUpdateSave();
    EXPECT_EQ(sumOfShares(sent<wire::RceUpdateSave>().back()), GLOBAL::Timestamp());
}

TEST_F(Saving, TimedUpdatesAreAppliedWhenDueAndBrokenOnesSkipped) {
    // The rows travel as JSON text inside a JSON string, hence the second dump.
    const auto update = [](const Json& rows) { return Json{{"id", "1"}, {"data", rows.dump()}}.dump(); };
    const std::int64_t now = GLOBAL::Timestamp();
    wire::RseUpdateSave news;
    news.add_updates("{not JSON");
    news.add_updates(R"({"data": "[nor this"})");
    // A row starts with its time and its kind. No building 77 stands here and "never" is no time,
    // so both rows are skipped without harm to the one behind them. That one is due in 3 seconds
    // and takes 100, 200 and 5 from the stock of 1000, 1000 and 50.
    news.add_updates(update({{now, "BH", 77, 5}, {"never", "BE", 0, 1, 1, 1}, {now + 3, "BE", 0, 100, 200, 5}}));
    news.add_updates(update({{now, "BP", 3, {{"id", 5}, {"X", 200}, {"Y", 0}, {"l", 2}}}, {now, "BT", 5, 1, "Hello"}}));
    push(news);

    player.wait(1s);
    EXPECT_EQ(building(5)._lvl, 2);
    EXPECT_EQ(building(5)._thread.subject, "Hello");
    EXPECT_EQ(BASE::_credits, 50);
    player.wait(10s);
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_resources.r2, BASE::_credits), std::tuple(900, 800, 45));
}

TEST_F(Saving, ASavesAnswerBringsTimedUpdatesTooAndTheirRecordsAreNotedOnce) {
    answerSavesWith(R"(updates: '{"id": "r1", "data": "[[0, \\"BE\\", 0, 100, 0, 0], [7, \\"DBU\\"]]"}'
                       updates: '{"id": "r2", "data": "[[0, \\"PCU\\"]]"}')");
    // Empties the list, so that only records noted from here on are compared.
    UPDATES::exportAppliedUpdates();
    BASE::Save(BASE::Urgency::AtOnce);
    player.wait(2s);
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_damagedBaseWarnTime), std::tuple(900, 7));
    // A record is noted once for each of its applied rows, so r1 with two rows appears twice.
    // Exporting also clears the list, as the next line shows.
    EXPECT_EQ(UPDATES::exportAppliedUpdates(), R"(["r1","r1","r2"])");
    EXPECT_EQ(UPDATES::exportAppliedUpdates(), "[]");
}

TEST_F(Saving, ThePageTakesTheNotedRecordsOnceTheServerIsSilent) {
    UPDATES::addAppliedUpdate("r1");
    player.wait(20s);
    UPDATES::addAppliedUpdate("r2");
    player.wait(10s);
    // r2 has waited for only 10 seconds, but it leaves together with r1, which has waited for 30.
    EXPECT_EQ(UPDATES::exportAppliedUpdates(), "[]");
}

TEST_F(Saving, OfTheArmyThatWasTakenAlongTheFallenAreLeftOut) {
    // Units taken along carry the type as -type - 1, so -1 stands for 0 and -5 for 4. The entry
    // with the plain type 3 is not exported.
    GLOBAL::_attackerCreatures = {{"defaults", {{.type = -1, .health = 5}, {.type = -5, .health = 9}, {.type = 3}}}};
    std::vector<int> types;
    for (const ArmyRecord& unit : BASE::AttackerCreaturesExport())
        types.push_back(unit.type);
    EXPECT_EQ(types, (std::vector{0, 4}));
}

TEST_F(Saving, AnUpdatePlacesABuildingWithAllOfItsRecordAndTellsWhoHelped) {
    // The text "odd" in the queue is no valid entry and must be dropped without losing the pair
    // before it.
    const Json barracks = Json::parse(R"({"id": 5, "X": 200, "Y": 0, "l": 2, "cU": 2000, "hp": 100, "rIP": 2, "rCP": 9,
                                          "mq": [[3, 4], "odd"], "rally": [30, -40], "hl": [8], "snm": "Ann"})");
    // The placing comes first, as the help in the second row needs building 5 to stand. The
    // helper's id exceeds 32 bits and must arrive whole.
    const Json rows{{0, "BP", 29, barracks}, {0, "BH", 5, 10'000'000'077}};
    wire::RseUpdateSave news;
    news.add_updates(Json{{"name", "<b>Ann"}, {"data", rows.dump()}}.dump());
    news.add_updates(R"({"name": "Bob", "data": "[[0, \"BH\", 5, 78]]"})");
    push(news);
    player.wait(2s);

    // The helpers took 195 seconds off cU, from 2000 to 1805, which is the 3m 15s of the message.
    // Both are appended to the helper already in the record, and their two updates share one
    // message.
    EXPECT_EQ(building(5).Export(), (BuildingRecord{.t = BuildingType::Barracks,
                                                    .id = 5,
                                                    .X = 200,
                                                    .l = 2,
                                                    .cU = 1805,
                                                    .hp = 100,
                                                    .rIP = 2,
                                                    .rCP = 9,
                                                    .mq = {{3, 4}},
                                                    .rally = Point{30, -40},
                                                    .hl = {8, 10'000'000'077, 78},
                                                    .thread = {.senderName = "Ann"}}));
    EXPECT_TRUE(reads("<b>Ann and Bob saved you 3m 15s on your Barracks."));
}
