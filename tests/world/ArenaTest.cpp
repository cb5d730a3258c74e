/*
 * Plays the arena from both sides: through the windows of a full client, and through bare
 * connections that send the messages of other players. Ranks are often written straight into the
 * server's records, and a message or a visit to the arena then shows what the server makes of
 * them. Other tests push made-up states to the client to see how its window shows them and when it
 * asks again. Days and seasons pass by moving the clock, usually followed by a journey home, so
 * that the client loads what has changed.
 */
#include "server/world/Arena.h"
#include "battle.pb.h"
#include "battle/attacks/AttackKind.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/Wealth.h"
#include "features/world/ArenaSystem.h"
#include "features/world/ArenaTexts.h"
#include "server/Time.h"
#include "server/store/Bag.h"
#include "support/BareLine.h"
#include "world.pb.h"
#include "world/AtWar.h"

using namespace std::chrono_literals;

namespace {

class InTheArena : public AtWar {
protected:
    /// Noon of a season's first day.
    InTheArena() {
        constexpr std::int64_t season = server::daysInASeason * server::secondsInADay;
        // The division drops the part of the season that has passed, and adding one leads to the
        // start of the next, so the clock moves forward. Half a day more keeps the tests well away
        // from midnight, when ranks and rewards change.
        setClockTo((server::unixTime() / season + 1) * season + server::secondsInADay / 2);
        riseToLevel(10);
        // Comes last because it goes home, and with that load the client learns of the new level
        // as well as of the army.
        setOutWith({{UnitTypes::UNIT_VEHICLE_TANK3, 8}});
    }

    // A moment counted from the client's clock, as text for a message; negative seconds lie in the
    // past.
    static std::string at(int seconds) { return std::to_string(GLOBAL::Timestamp() + seconds); }
    // Reaches the client alone. The server's own record of the arena stays as it was, so the two
    // may differ afterwards.
    void tellState(const std::string& fields) {
        push<wire::RseArenaOp>("opType: 1 mainArenaUIOpen { " + fields + " }");
    }
    static int countOf(const std::vector<wire::RceArenaOp>& requests, int operation) {
        return int(std::ranges::count(requests, operation, &wire::RceArenaOp::optype));
    }
};

} // namespace

TEST_F(InTheArena, AWinClimbsTheLadderAndIsPaidTheNextDay) {
    const std::int64_t metalBefore = record().metal();
    enterFromHub("arena_title");
    EXPECT_EQ(textOf("ownRank"), "Not ranked yet");
    EXPECT_EQ(textOf("item_0.rank"), "No. 100");
    EXPECT_EQ(textOf("item_4.rank"), "No. 81");
    const std::string opponentsName = textOf("item_0.name");
    tap("item_0.attackBtn");
    waitForArrival(Mode::View);
    // Looked up after the arrival, because only then does the session name the opponent as its
    // host. The record is checked again after the battle.
    const server::Player& opponent = *server.players().find(session().hostId());
    ASSERT_TRUE(fight());
    EXPECT_FALSE(GlobalReference::isArenaAttack());
    // The battle is fought against a copy: the opponent's buildings keep their health, he gets no
    // protection, no metal changes hands and the attacker keeps all 8 units.
    EXPECT_THAT(opponent.base().DebugString(), Not(HasSubstr("health")));
    EXPECT_EQ(opponent.base().protected_until(), 0);
    EXPECT_EQ(record().metal(), metalBefore);
    EXPECT_EQ(record().army().units_size(), 8);

    enterFromHub("arena_title");
    // An unranked player who beats No. 100 takes that rank, and one of the day's 8 challenges is
    // used up.
    EXPECT_EQ(textOf("ownRank"), "Your rank: 100");
    EXPECT_EQ(textOf("challenges"), "Challenges left: 7");
    EXPECT_TRUE(reads("You challenged " + opponentsName + ". You won. Up to No. 100."));

    // The second tap confirms the purchase. It costs 10 of the 1,000 credits and raises the next
    // price to 15; the following day starts again at 10.
    tap("buyBtn");
    tap("rightBtn");
    EXPECT_EQ(textOf("challenges"), "Challenges left: 8");
    EXPECT_EQ(textOf("buyBtn.price"), "15");
    EXPECT_EQ(BASE::_credits, 990);
    tap("item_1"); // the troops still rest, for more than 285 of 300 seconds
    tap("rightBtn");
    EXPECT_EQ(BASE::_credits, 985);
    EXPECT_FALSE(player.sees("unfreezeBtn"));
    // Paying 5 credits to end the rest does not yet lead to the opponent. The player is still at
    // home.
    EXPECT_EQ(GLOBAL::_mode, Mode::Build);

    tap("rewardBtn");
    tap("tab1");
    // Today's rank is not paid today, so the claim has to wait for the clock to pass into the next
    // day.
    EXPECT_FALSE(player.sees("claimBtn"));
    setClockTo(server::unixTime() + server::secondsInADay);
    goHome();
    // Read just before the reward is claimed, so that the difference below is the reward alone.
    const std::int64_t meritBefore = record().exploit();
    enterFromHub("arena_title");
    EXPECT_EQ(textOf("buyBtn.price"), "10");
    EXPECT_EQ(textOf("challenges"), "Challenges left: 8");
    tap("rewardBtn");
    tap("tab1");
    EXPECT_EQ(textOf("earned.caption"), "Yesterday you finished as No. 100");
    tap("claimBtn");
    EXPECT_TRUE(reads("Ration Crate ×3\nMerit ×80\nReputation ×40"));
    tap("rightBtn");
    EXPECT_FALSE(player.sees("claimBtn"));
    // The button is gone, so the claim is sent without it. The server itself must refuse, and the
    // merit and crates below show that it has paid once: 80 and 3, not 160 and 6.
    ArenaSystem::getInstance().sendArenaOpt(ArenaOp::ClaimReward);
    player.waitFrames(2);
    EXPECT_THAT(takeTips(), ElementsAre("There is no reward to claim."));
    EXPECT_EQ(record().exploit(), meritBefore + 80);
    EXPECT_EQ(server::itemCount(record(), 30128), 3);

    server::arenaOf(record()).set_rank(5); // among commanders of four times the level
    setClockTo(server::unixTime() + server::secondsInADay);
    goHome();
    enterFromHub("arena_title");
    EXPECT_TRUE(reads("won. Down to No. 8.")) << "one of them has challenged overnight";
}

TEST_F(InTheArena, TwoPlayersChangePlacesAndTheServerRefusesWhatIsNotDue) {
    server::arenaOf(record()).set_rank(2);
    // The name contains markup on purpose. The report and the ranking must show it letter by
    // letter.
    BareLine rommy(server, "<b>Rommy");
    server::makeCommander(rommy.player, {.level = 10});
    server::arenaOf(rommy.player).set_rank(4);
    const std::string me = "'" + BASE::_loginID + "'";
    const auto ask = [&](const std::string& fields) { return rommy.ask<wire::RseArenaOp, wire::RceArenaOp>(fields); };
    // Loads the owner's base and then asks to attack it, in the order in which a client does. The
    // answer is the error code, and 0 means that the battle may begin.
    const auto start = [&] {
        rommy.send<wire::RceLoad>("baseid: " + me);
        return rommy.ask<wire::RseAttack, wire::RceAttack>("type: 1 battleType: 13 baseid: " + me).errorid();
    };
    const auto leave = [&] { rommy.send<wire::RceLoad>("baseid: '0'"); };
    const std::string challenge = "opType: 7 rank2Challenge: 2 uid2Challenge: " + me;

    EXPECT_EQ(start(), 18) << "nothing is arranged";
    leave();
    // Rommy is No. 4, so he can challenge neither No. 5 below him nor a rank that does not exist.
    // An unknown operation gets a code of its own.
    for (const auto& [fields, code] : {std::pair{"opType: 7 rank2Challenge: 5", 7},
                                       {"opType: 7 rank2Challenge: -1", 7},
                                       {"opType: 6 credit: 1", 3},
                                       {"opType: 4", 8},
                                       {"opType: 77", 4}})
        EXPECT_EQ(ask(fields).ret(), code) << fields;

    ask(challenge);
    ASSERT_EQ(start(), 0) << "the owner is at home, but this is a copy";
    leave();
    EXPECT_EQ(server::challengesLeft(rommy.player), 8) << "no troops were launched";

    ask(challenge);
    ASSERT_EQ(start(), 0);
    // Two waves are launched in one battle, and yet it costs a single challenge: 8 become 7.
    for (int wave = 0; wave < 2; ++wave)
        rommy.send<wire::RceStartArena>();
    rommy.send<wire::RceBattleModif>("type: 0 damage: 50 selfPrc {} enemyPrc {}");
    // Type 2 ends the battle as a win for the attacker, and Rommy takes rank 2 while the owner
    // gets his 4.
    rommy.send<wire::RceAttack>("type: 2 battleType: 13");
    leave();
    EXPECT_EQ(server::challengesLeft(rommy.player), 7);
    EXPECT_EQ(ask("opType: 1").mainarenauiopen().rank(), 2);
    EXPECT_EQ(ask("opType: 7 rank2Challenge: 1").ret(), 6);
    EXPECT_EQ(ask("opType: 5 credit: 3").ret(), 3);

    enterFromHub("arena_title");
    EXPECT_TRUE(reads("<b>Rommy challenged You. <b>Rommy won. Down to No. 4."));
    EXPECT_FALSE(player.sees("item_0.attackBtn")) << "No. 6 only fills the slot";
    tap("rankBtn");
    EXPECT_EQ(textOf("arenaRankWindow.item_1.name"), "<b>Rommy");
    tap("arenaRankWindow.item_0");
    EXPECT_TRUE(reads("Rank 1 earns each day:\nCoin Purse ×2"));
    tap("exit_bt");

    // Changed on the server alone, so the window now offers a rank that is no longer Rommy's. The
    // server notices the mismatch, and after the player agrees the journey goes to another
    // commander.
    server::arenaOf(rommy.player).set_rank(3);
    tap("item_3"); // No. 2, as the window still shows it
    EXPECT_TRUE(reads("That rank has changed hands."));
    tap("rightBtn");
    waitForArrival(Mode::View);
    EXPECT_TRUE(GlobalReference::isArenaAttack());
    EXPECT_TRUE(server::isCommander(session().hostId()));

    goHome();
    setClockTo(server::unixTime() + server::daysInASeason * server::secondsInADay);
    // Moves one whole season on. Today's rank is gone, but yesterday's, from the season before, is
    // still reported for its reward.
    const wire::GetRewardUIOpen rewards = ask("opType: 3").getrewarduiopen();
    EXPECT_EQ(rewards.todaycurrank(), 0) << "a new season";
    EXPECT_EQ(rewards.yesterdayrank(), 3);
}

TEST_F(InTheArena, WhoeverHoldsHisRankIsNotToldThatHeRose) {
    BareLine rommy(server, "Rommy"), ike(server, "Ike");
    // Both records claim the same rank. The ladder must settle it, and here Ike keeps the eighth
    // while the owner moves to the ninth.
    for (server::Player* owner : {&record(), &ike.player}) // lost overnight, each to a commander
        server::arenaOf(*owner).set_rank(8);
    server::makeCommander(rommy.player, {.level = 10});
    server::arenaOf(rommy.player).set_rank(12);
    const server::Ladder ladder = server::todaysLadder(server, record());
    const int ownRank = ladder.rankOf(record().id());
    ASSERT_EQ(ownRank, 9) << "only one of them can hold the eighth";

    const std::string me = "'" + BASE::_loginID + "'";
    rommy.send<wire::RceArenaOp>("opType: 7 rank2Challenge: 9 uid2Challenge: " + me);
    rommy.send<wire::RceLoad>("baseid: " + me);
    rommy.send<wire::RceAttack>("type: 1 battleType: 13 baseid: " + me);
    rommy.send<wire::RceStartArena>();
    // Set after the battle has begun, so that the streak found at 0 below was cleared by its end.
    // Type 3 ends it as a defeat of the attacker.
    server::arenaOf(rommy.player).set_streak(2);
    rommy.send<wire::RceAttack>("type: 3 battleType: 13");
    EXPECT_EQ(rommy.player.conquests().arena().streak(), 0);
    enterFromHub("arena_title");
    EXPECT_TRUE(reads("Rommy challenged You. You won. No change in rank."));
}

TEST_F(InTheArena, ARewardShowsTheCountOfAnItemEvenIfItIsNone) {
    enterFromHub("arena_title");
    tap("rewardBtn");
    // The first reward leaves out its count, which then reads as 0. It must still be shown, not
    // hidden.
    push<wire::RseArenaOp>("opType: 3 getRewardUIOpen { curRankReward { itemid: 30114 } "
                           "curRankReward { itemid: 30114 itemcnt: 2 } }");
    EXPECT_EQ(textOf("todayPanel.current.item_0.count"), "x0");
    EXPECT_EQ(textOf("todayPanel.current.item_1.count"), "x2");
}

TEST_F(InTheArena, TheWindowAsksOnceForWhatRunsOutAndSeldomForWhatItDoubts) {
    EXPECT_EQ(ArenaSystem::getInstance().winningDamage(), 100);
    enterFromHub("arena_title");
    // Watching starts after the window has opened, so its first request is not counted.
    const auto requests = watch<wire::RceArenaOp>();
    // The opponents arrive unsorted as 9, 3 and 5. The window sorts them with the best rank last
    // and fills its five slots from the end: No. 9 is in item_2, No. 3 in item_4, and item_1 stays
    // hidden.
    tellState("opponents { rank: 9 canChallenge: true } opponents { rank: 3 } opponents { rank: 5 }"
              "challengeFreezeInfo { unfreezeCostCredit: 600 time2Unfreeze: " +
              at(3) + " }" + "getRewardInfo { time2ResetReward: " + at(4) + " }");
    EXPECT_EQ(ArenaSystem::getInstance().winningDamage(), 100);
    EXPECT_EQ(textOf("activity"), "The arena is closed.");
    EXPECT_EQ(textOf("item_4.rank") + textOf("item_2.rank"), "No. 3No. 9");
    EXPECT_FALSE(player.sees("item_1"));
    EXPECT_THAT(textOf("unfreezeBtn.price"), AnyOf("3", "2"));
    EXPECT_EQ(textOf("hours"), "00");
    tap("item_4");
    // Long enough for both times, 3 and 4 seconds, to run out. Each causes one request and no
    // more, and the tap on an opponent who cannot be challenged adds none.
    player.wait(8s);
    EXPECT_THAT(*requests, SizeIs(2));
    EXPECT_EQ(countOf(*requests, 8), 1);
    EXPECT_EQ(countOf(*requests, 9), 1);

    const std::string doubtful = "activitySwitch: true isServerInActivity: true activityEndTime: " + at(0);
    // The state contradicts itself: the activity is on but has already ended. Since each answer
    // repeats it, a client that asked again after every answer would never stop; three requests in
    // 12 seconds show that it holds back.
    answerWith<wire::RceArenaOp, wire::RseArenaOp>("opType: 1 mainArenaUIOpen { " + doubtful + " }");
    tellState(doubtful);
    player.wait(12s);
    EXPECT_EQ(countOf(*requests, 1), 3);
    EXPECT_EQ(countOf(*requests, 9), 2) << "once for each end that it has seen";

    // Shows the two largest units and leaves out a part that is zero. A day, an hour and a minute
    // make "1d1h", and a time already past counts as "0m".
    for (const auto& [seconds, text] :
         {std::pair{-5, "0m"}, {3600, "1h"}, {3660, "1h1m"}, {86'400, "1d"}, {90'060, "1d1h"}})
        EXPECT_EQ(arenaClearTime(seconds), text);
    // Here a unit changes only once its limit is exceeded: 86,400 seconds are still "24h", and one
    // more makes "1d". A battle that ends in the future counts as 0 seconds old.
    for (const auto& [age, text] : {std::pair{-9, "0s"}, {60, "60s"}, {3600, "60m"}, {86'400, "24h"}, {86'401, "1d"}})
        EXPECT_THAT(arenaReportLine(make<wire::ArenaReport>("endTime: " + at(-age))), StartsWith(text));
}

TEST_F(InTheArena, ARankEndsWithItsSeason) {
    // Seasons are counted in whole blocks of days, so the day before the next block begins is the
    // last of this season. The rank is stored with that day and is worth nothing one day later.
    const std::int64_t nextSeason = server::seasonOf(server::dayOf(server::unixTime())) + 1,
                       lastDay = nextSeason * server::daysInASeason - 1;
    server::Arena& arena = server::arenaOf(record());
    arena.set_day(lastDay);
    arena.set_rank(5);
    EXPECT_EQ(server::Ladder(server, record(), lastDay).rankOf(record().id()), 5);
    EXPECT_EQ(server::Ladder(server, record(), lastDay + 1).rankOf(record().id()), 0);
}
