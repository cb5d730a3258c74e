/*
 * Follows requests from sending to their answer, failure or dismissal. The indicator, the handler,
 * the reporter and the callbacks of each record write a word into story, so a single comparison
 * checks both what happened and in which order. The server leaves the requests unanswered, and
 * answer() pushes replies by hand, while wait() moves the time on.
 */
#include "net/PendingRequests.h"

#include "net/Transport.h"
#include "session.pb.h"
#include "support/Messages.h"
#include "support/WithServer.h"

#include <gtest/gtest-spi.h>

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;
using Failure = PendingRequests::Failure;

namespace {

std::vector<std::string> story;
const WaitIndicator hourglass{[] { story.push_back("show"); }, [] { story.push_back("hide"); }};

std::string nameOf(Failure failure) {
    return failure == Failure::NotSent ? "not sent" : failure == Failure::LineLost ? "lost" : "late";
}

class Pending : public WithServer {
protected:
    Pending() {
        logIn();
        // Without this the server could answer by itself, and the tests could not choose the
        // moment or the stance.
        server.mischief.ignored = {wire::RceRecord::descriptor()};
        PendingRequests::setReporter([](Failure failure) { story.push_back("player told: " + nameOf(failure)); });
        Transport::RegisterHandler<wire::RseRecord>([](const auto&) { story.push_back("handler"); });
    }

    /// Only an answer with the same stance fits.
    static void ask(const std::string& name, int stance, PendingRequests::Record<wire::RseRecord> record = {}) {
        record.fits = [stance](const auto& answer) { return answer.value1() == stance; };
        record.then = [name](const auto&) { story.push_back(name + " answered"); };
        record.otherwise = [name](Failure failure) { story.push_back(name + " " + nameOf(failure)); };
        PendingRequests::send(wire::RceRecord(), std::move(record));
    }

    void answer(int stance) { push(make<wire::RseRecord>("value1: " + std::to_string(stance))); }
};

} // namespace

TEST_F(Pending, AnAnswerMeetsTheOldestRecordThatFits) {
    ask("a", 1, {.wait = &hourglass});
    ask("b", 2, {.wait = &hourglass});
    ask("c", 2);
    // Stance 0 fits no record and reaches only the handler. The first 2 goes to b, older than c,
    // and the hourglass stays because a still waits under it. The 1 settles a, so the hourglass is
    // hidden, and that happens before the handler runs. The last 2 is left for c.
    for (const int stance : {0, 2, 1, 2})
        answer(stance);
    wait(1min);
    EXPECT_THAT(story, ElementsAre("show", "show", "handler", "handler", "b answered", "hide", "handler", "a answered",
                                   "handler", "c answered"));
}

TEST_F(Pending, ARecordFailsAfterTwentySecondsAndALateAnswerReachesOnlyTheHandler) {
    ask("a", 1, {.wait = &hourglass});
    ask("b", 1);
    wait(19999ms);
    EXPECT_THAT(story, ElementsAre("show"));
    wait(1ms);
    answer(1);
    // Both records expire together, so the player is told once, not once for each.
    EXPECT_THAT(story, ElementsAre("show", "hide", "a late", "b late", "player told: late", "handler"));
    EXPECT_EQ(received<wire::RceRecord>().size(), 2u);
}

TEST_F(Pending, RecordsOfALostLineFailAtOnce) {
    ask("a", 1, {.wait = &hourglass});
    ask("b", 1);
    Transport::SetOnActive({}); // the dispatcher's would show a box, and here is no stage
    server.dropLines();
    wait();
    EXPECT_THAT(story, ElementsAre("show", "hide", "a lost", "b lost", "player told: lost"));

    story.clear();
    ask("c", 1, {.wait = &hourglass, .ofFailure = PendingRequests::Tell::Nobody});
    // A failure to send is not reported from within send() but on the next turn, so a caller never
    // finds its callback run before the call returns. The hourglass is not shown at all.
    EXPECT_THAT(story, IsEmpty());
    wait();
    EXPECT_THAT(story, ElementsAre("c not sent"));
}

TEST_F(Pending, AnOrderCoversTheGameAndIsMadeGoodIfItMayHaveBeenCarriedOut) {
    bool tellsByItself = true;
    PendingRequests::setUpOrders(hourglass, [&] {
        story.push_back("made good");
        return tellsByItself;
    });
    PendingRequests::order<wire::RseRecord>(wire::RceRecord());
    ask("a question", 1);
    wait(20s);
    // The order uses the hourglass from setUpOrders, as it names none. Since the callback returned
    // true, the reporter stays silent, even for the question that failed with it.
    EXPECT_THAT(story, ElementsAre("show", "hide", "a question late", "made good"));

    story.clear();
    tellsByItself = false;
    PendingRequests::order<wire::RseRecord>(wire::RceRecord(), {.wait = &WaitIndicator::none});
    Transport::SetOnActive({});
    server.dropLines();
    wait();
    EXPECT_THAT(story, ElementsAre("made good", "player told: lost"));

    story.clear();
    PendingRequests::order<wire::RseRecord>(wire::RceRecord());
    wait();
    // An order that never left cannot have been carried out, so nothing is made good.
    EXPECT_THAT(story, ElementsAre("player told: not sent"));
}

TEST_F(Pending, ARecordGetsItsAnswerBehindAHandlerThatFails) {
    Transport::RegisterHandler<wire::RseRecord>([](const auto&) { throw std::runtime_error("no room"); });
    ask("a", 1, {.wait = &hourglass});
    EXPECT_NONFATAL_FAILURE(answer(1), "no room");
    EXPECT_THAT(story, ElementsAre("show", "hide", "a answered"));
}

TEST_F(Pending, TheRecordOfAClosedWindowStillTakesItsAnswer) {
    Tracked window;
    ask("a", 1, {.owner = &window, .wait = &hourglass});
    ask("b", 1);
    window.endLifetime();
    answer(1);
    // The answer still belongs to a, whose callback is skipped with its window gone; were a
    // removed instead, b would wrongly take it.
    EXPECT_THAT(story, ElementsAre("show", "hide", "handler"));

    EXPECT_TRUE(PendingRequests::awaits<wire::RseRecord>());
    // Drops b without calling its failure callback, which is why story does not grow in the minute
    // that follows.
    PendingRequests::dismiss<wire::RseRecord>();
    EXPECT_FALSE(PendingRequests::awaits<wire::RseRecord>());
    wait(1min);
    EXPECT_EQ(story.size(), 3u);
}
