/*
 * Lets the server answer after the client has given up waiting, and checks that such an answer
 * moves the player nowhere and opens nothing. Each test but one replaces the server's handler
 * through answerTooLate, sends the request as the game would, and then watches for longer than the
 * answer takes. The remaining test loses the answer altogether by cutting the line. All of them
 * run on the clock that the player's waits move forward.
 */
#include "core/global/GameClock.h"
#include "features/guild/QVGuildInteract.h"
#include "features/ranks/RankExchanges.h"
#include "features/social/DailyGifts.h"
#include "features/social/SocialExchanges.h"
#include "features/store/StoreExchanges.h"
#include "features/world/ArenaSystem.h"
#include "features/world/MAPROOM.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/WorldExchanges.h"
#include "guild.pb.h"
#include "net/PendingRequests.h"
#include "ranks.pb.h"
#include "store.pb.h"
#include "tutorial.pb.h"
#include "world.pb.h"
#include "world/InTheWorld.h"

using namespace std::chrono_literals;

namespace {

/// The player has been told that the server did not answer, and has turned to something else.
class LateAnswers : public InTheWorld {
protected:
    // Replaces the usual answer to this request with one that comes 5 seconds after the client's
    // patience has run out.
    template <class Request, class Answer>
    void answerTooLate(const std::string& fields) {
        // The fields are copied because the handler outlives this call. The session is held by
        // reference, so it must still exist when the delayed answer is sent.
        server.answers().set<Request>([fields](server::Session& session, const Request&) {
            platform::Clock::after(PendingRequests::patience + 5s, platform::Owner::none(),
                                   [&session, fields] { session.send(make<Answer>(fields)); });
        });
    }
    // Looks once a second, so that a short trip away is noticed too. The 45 seconds have to
    // outlast the patience plus the 5 seconds of the delay, or the test would end before the
    // answer came.
    void expectToStayAtHome() {
        for (int second = 0; second < 45; ++second) {
            player.wait(1s);
            ASSERT_EQ(GLOBAL::_mode, Mode::Build) << "second " << second;
        }
    }
};

TEST_F(LateAnswers, LeadToNoStageOfTheArmyGroup) {
    answerTooLate<wire::RceNPCActive, wire::RseNPCActive>("type: 2 ret: 0");
    const std::string in = std::to_string(GLOBAL::Timestamp() + 9000);
    // Opens the army group's event with an end well ahead, so that the attack is not refused for
    // being out of time.
    push<wire::RseBaseChgData>("periods: 1 custom: 0 timeopen: 1 timeover: " + in);
    NPCGroupSystem::open();
    tap("item_0");
    tap("attackBtn");
    expectToStayAtHome();
}

TEST_F(LateAnswers, OpenNoWindow) {
    answerTooLate<wire::RceBagOpen, wire::RseBagOpen>("bagLV: 1");
    answerTooLate<wire::RceGetPrestige, wire::RseGetPrestige>("prestigeinfo { armyrank: 2 }");
    CommunicateWatcher::requestBagData();
    CommunicateWatcher::requestPrestige();
    // Both answers arrive 5 seconds after the patience ends, which leaves another 6 for a window
    // to appear.
    player.wait(PendingRequests::patience + 11s);
    for (const WindowManager::Name name : WindowManager::getInstance().names())
        EXPECT_FALSE(isOpen(name)) << name;
}

TEST_F(LateAnswers, TheDailyGiftWhoseAnswerWasLostIsKnownToBeTaken) {
    player.wait(untilLineHolds);
    ASSERT_TRUE(BASE::dailyGiftData && !BASE::dailyGiftData->isTaken);
    // The server receives the request, but the line breaks before the client hears of it. The next
    // login clears the mischief, so the new connection is not cut again.
    server.mischief.dropsLineAfter = {wire::RceAskContinueLandGift::descriptor()};
    server.onLogin = [this](const LoginLine&) { server.mischief = {}; };
    CommunicateWatcher::takeLoginGift();
    player.wait(1min);
    // Checked anew, since the data may have been replaced after the login and is dereferenced
    // next.
    ASSERT_TRUE(BASE::dailyGiftData);
    EXPECT_TRUE(BASE::dailyGiftData->isTaken);
}

TEST_F(LateAnswers, LeadToNobodysBase) {
    // The answer names the very player who was asked for, so its lateness is the one reason to
    // ignore it.
    answerTooLate<wire::RceGet, wire::RseGet>(
        "getid: '9000000001' bases { userid: '9000000001' baseid: '9000000001' }");
    CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, "9000000001", "0");
    expectToStayAtHome();
}

TEST_F(LateAnswers, ChangeNothingAboutTheBaseThatIsViewedMeanwhile) {
    answerTooLate<wire::RceGet, wire::RseGet>(
        "getid: '9000000001' bases { userid: '9000000001' baseid: '9000000001' attackpermitted: 6 }");
    CommunicateWatcher::requestNeighbousGet(CommunicateWatcher::Lookup::OnePlayer, "9000000001", "0");
    // One second after the patience the first lookup is given up, but its answer is still 4
    // seconds away. Another base is scouted in this gap, and the 20 seconds that follow cover the
    // arrival.
    player.wait(PendingRequests::patience + 1s);
    MAPROOM::scout({.baseid = "9000000002", .attackpermitted = 1});
    player.wait(20s);
    ASSERT_EQ(GLOBAL::_mode, Mode::View);
    EXPECT_EQ(MAPROOM::_viewBaseObject->baseid, "9000000002");
}

TEST_F(LateAnswers, LeadToNoOpponentInTheArena) {
    // The opponent in the answer is the one challenged below, so a punctual answer would fit the
    // request.
    answerTooLate<wire::RceArenaOp, wire::RseArenaOp>("opType: 7 user2Challenge { cUid2Challenge: '9000000001' "
                                                      "playerbase { userid: '9000000001' baseid: '9000000001' } }");
    ArenaSystem::getInstance().sendArenaOpt(ArenaOp::Challenge, {.uid2Challenge = "9000000001", .rank2Challenge = 1});
    expectToStayAtHome();
}

TEST_F(LateAnswers, LeadToNoEnemyOfTheGuild) {
    answerTooLate<wire::RceGuildOp, wire::RseGuildOp>(
        "guildop: 19 guildcombatenemybase { userid: '9000000001' baseid: '9000000001' }");
    // The answer carries a complete enemy base, and still the player must not be taken there.
    QVGuildInteract::requestDetectEnemy(QVGuildInteract::Enemy::First);
    expectToStayAtHome();
}

} // namespace
