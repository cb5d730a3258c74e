/*
 * Runs tweens and retry pauses on a clock that the tests advance by hand, so that each frame and
 * its value can be foretold. A tween is tied to an owner, here the test itself, and to a target or
 * a pair of accessors, and it moves when the clock advances. The tests check who controls a value,
 * when completions are reported and what ends a tween early.
 */
#include "platform/time/Tween.h"
#include "platform/time/Backoff.h"

#include <gmock/gmock.h>

using namespace platform;

namespace {

class Dot : public Tracked {
public:
    double x() const { return _x; }
    double y() const { return _y; }
    void setX(double x) { _x = x; }
    void setY(double y) { _y = y; }

private:
    double _x = 0;
    double _y = 0;
};

// The test is Tracked so that it can own tweens and end them through endLifetime(). Completions
// are counted here across all tweens of one test.
struct TweenTest : testing::Test, Tracked {
    std::shared_ptr<Dot> dot = std::make_shared<Dot>();
    int completions = 0;
    const std::function<void()> count = [this] { ++completions; };

    // Ten frames a second make each frame 100 ms long, on which the step counts below rest.
    TweenTest() { Clock::setFrameRate(10); }

    TweenOf<Dot> evenly(Tween::Seconds duration) {
        return Tween::to(this, dot, duration).ease(Ease::linear()).onComplete(count);
    }
};

TEST_F(TweenTest, BeginsAfterItsDelayFromWhereTheValueThenStands) {
    std::vector<double> steps;
    Tween::to(this, dot, 0.2s).x(110).delay(1s).onStep([&] { steps.push_back(dot->x()); }).onComplete(count);
    // Stops one frame before the delay is over, so the new x of 10 is the starting value. The move
    // takes two frames: 10 at its start, 85 halfway, as the default curve has covered 0.75 of the
    // 100 by then, and 110 at the end.
    Clock::advance(900ms);
    dot->setX(10);
    Clock::advance(1s);
    EXPECT_THAT(steps, testing::ElementsAre(10, 85, 110));
    EXPECT_EQ(completions, 1);
    EXPECT_FALSE(Tween::isMoving(dot.get()));
}

TEST_F(TweenTest, ANewerOneTakesOnlyItsOwnValuesAndOnlyWhenItBegins) {
    // Loses x after 2 seconds and y after 5. Until then y goes on evenly and stands at 40 after 4
    // seconds. With both values taken it stops without completing, hence two completions and not
    // three.
    const Tween older = evenly(10s).x(100).y(100);
    evenly(1s).x(0).delay(2s);
    evenly(1s).y(0).delay(5s);
    Clock::advance(4s);
    EXPECT_EQ(dot->x(), 0);
    EXPECT_DOUBLE_EQ(dot->y(), 40);
    Clock::advance(1s);
    EXPECT_FALSE(older.isRunning());
    Clock::advance(10s);
    EXPECT_EQ(dot->y(), 0);
    EXPECT_EQ(completions, 2);
}

TEST_F(TweenTest, FinishesAtOnceOrStopsWhereItIs) {
    Tween across = evenly(1s).x(100);
    evenly(1s).y(100).delay(5s);
    Clock::advance(500ms);
    across.cancel();
    // Finishes the tween that is still in its delay as well. The cancelled one is no longer
    // touched, not even by finish(), so x stays at 50 and one completion is counted.
    Tween::finishAll(dot.get());
    EXPECT_EQ(dot->y(), 100);
    across.finish();
    Clock::advance(10s);
    EXPECT_EQ(dot->x(), 50);
    EXPECT_EQ(completions, 1);
}

TEST_F(TweenTest, EndsWithItsOwnerOrTargetEvenInsideItsLastStep) {
    double zoom = 0;
    Tween::to(this, 1s)
        .value(
            "zoom", [&] { return zoom; }, [&](double to) { zoom = to; }, 1)
        .onComplete(count);
    evenly(0.2s).x(1).onStep([this] {
        // Destroys the target from within the tween's own last step, after which the completion
        // must not be called.
        if (dot->x() == 1)
            dot.reset();
    });
    Clock::advance(500ms);
    endLifetime();
    Clock::advance(1s);
    // The owner ended at half time, where the default curve stands at 0.75.
    EXPECT_EQ(zoom, 0.75);
    EXPECT_EQ(completions, 0);
}

TEST_F(TweenTest, ACompletionMayStartTheNextWhichWaitsForTheNextFrame) {
    // A tween without duration ends in the frame in which it begins. If its successor began in
    // that same frame, the chain would never let the clock go on; waiting gives one hop for each
    // of the ten frames.
    const std::function<void()> hop = [&] { evenly(0s).x(dot->x() + 1).onComplete(hop); };
    hop();
    Clock::advance(1s);
    EXPECT_EQ(dot->x(), 10);
}

TEST(Ease, EveryCurveHasItsShapeAndNoLeap) {
    const std::pair<Ease::Curve, double> outAtHalfTime[] = {
        {Ease::Linear, 0.5},          {Ease::Quadratic, 0.75}, {Ease::Cubic, 0.875},    {Ease::Strong, 0.96875},
        {Ease::Exponential, 0.96875}, {Ease::Back, 1.0877},    {Ease::Elastic, 1.0156}, {Ease::Bounce, 0.7656},
    };
    for (const auto& [curve, share] : outAtHalfTime) {
        EXPECT_NEAR(Ease::out(curve)(0.5), share, 1e-4) << curve;
        for (const Ease ease : {Ease::in(curve), Ease::out(curve), Ease::inOut(curve)})
            for (int step = 0; step < 1000; ++step)
                ASSERT_NEAR(ease(step / 1000.0), ease((step + 1) / 1000.0), 0.02) << curve << " at " << step;
    }
}

TEST(Backoff, DoublesUpToItsLongestPauseAndStartsOverAfterASuccess) {
    Backoff backoff(1s, 5s);
    // A pause lies between three quarters of its full length and that length. The full length
    // doubles from 1 to 4 and is then held at 5 instead of 8.
    for (const double full : {1, 2, 4, 5, 5})
        EXPECT_THAT(toSeconds(backoff.nextPause()), testing::AllOf(testing::Ge(full * 0.75), testing::Lt(full)));
    // Still waiting when reset() comes, which must drop it; otherwise it would fail the test
    // within the next 10 seconds.
    backoff.retry([] { ADD_FAILURE(); });
    backoff.reset();
    Clock::advance(10s);

    int tries = 0;
    backoff.retry([&] { ++tries; });
    Clock::advance(1s);
    EXPECT_EQ(tries, 1);
}

} // namespace
