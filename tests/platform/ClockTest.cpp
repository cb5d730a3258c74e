/*
 * Moves the clock by hand and notes when calls, frames and timer beats happen. advance() passes
 * through the moments in between, whereas jumpTo() lands at once on a later time, as after a long
 * stall; the timer tests rest on this difference.
 */
#include "platform/time/Clock.h"

#include <gmock/gmock.h>

using namespace platform;
using testing::ElementsAre;

TEST(Clock, CallsHappenAtTheirOwnMomentsAndInOrder) {
    std::vector<std::pair<char, Duration>> calls;
    const auto note = [&](char name) { return [&calls, name] { calls.emplace_back(name, Clock::now()); }; };
    Clock::after(20s, Owner::none(), note('c'));
    Clock::after(5ms, Owner::none(), note('a'));
    // Due at the same moment as 'a', so the order of asking decides.
    Clock::after(5ms, Owner::none(), note('b'));
    Clock::after(21s, Owner::none(), note('d'));

    Clock::advance(20s);

    EXPECT_THAT(calls, ElementsAre(std::pair('a', 5ms), std::pair('b', 5ms), std::pair('c', 20s)));
}

TEST(Clock, CallsEndWithTheirOwner) {
    auto destroyed = std::make_unique<Tracked>();
    Tracked closed;
    Clock::after(1s, destroyed.get(), [] { FAIL(); });
    Clock::after(1s, &closed, [] { FAIL(); });
    destroyed.reset();
    closed.endLifetime();
    bool calledInNewLife = false;
    // Asked for after endLifetime(), so it belongs to a new life and must still happen.
    Clock::after(1s, &closed, [&] { calledInNewLife = true; });

    Clock::advance(2s);

    EXPECT_TRUE(calledInNewLife);
}

TEST(Clock, FramesFollowTheFrameRate) {
    int frames = 0;
    Clock::events().addEventListener(Clock::frame, [&] { ++frames; });
    Clock::advance(10s);
    EXPECT_EQ(frames, 600);
    Clock::setFrameRate(24);
    Clock::advance(10s);
    EXPECT_EQ(frames, 600 + 240);
}

TEST(Clock, ACallThatKeepsAskingForAnotherDoesNotStarveTheFrames) {
    int calls = 0;
    std::function<void()> again = [&] {
        ++calls;
        Clock::soon(Owner::none(), again);
    };
    Clock::soon(Owner::none(), again);
    // Must return: a call asked for during a call waits for the next round.
    Clock::jumpTo(1s);
    EXPECT_EQ(calls, 1);
}

TEST(Timer, KeepsItsRhythmButNeverReplaysMissedPeriods) {
    std::vector<Duration> beats;
    Timer timer;
    timer.every(1s, [&] { beats.push_back(Clock::now()); });

    // The beat due at 1 s comes late, at 1.2 s, but the next is at 2 s and not 2.2 s. The jump to
    // 60 s gives one beat, not 58.
    Clock::jumpTo(1200ms);
    Clock::advance(1s);
    Clock::jumpTo(60s);
    Clock::advance(1s);

    EXPECT_THAT(beats, ElementsAre(1200ms, 2s, 60s, 61s));
}

TEST(Timer, MayBeDestroyedByItsOwnCall) {
    int calls = 0;
    auto timer = std::make_unique<Timer>();
    timer->every(1s, [&] {
        // Destroys the timer while its function is running; the captures are still used on the
        // next line.
        timer.reset();
        ++calls;
    });
    Clock::advance(5s);
    EXPECT_EQ(calls, 1);
}

TEST(Timer, ItsCallRemembersFromOneBeatToTheNext) {
    int beats = 0;
    Timer timer;
    // If the timer called a fresh copy at each beat, the count would stay at 1.
    timer.every(1s, [&beats, count = 0]() mutable { beats = ++count; });
    Clock::advance(3s);
    EXPECT_EQ(beats, 3);
}
