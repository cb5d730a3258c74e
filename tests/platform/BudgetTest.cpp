/*
 * Counts the steps that a time budget allows, first by given step lengths and then against the
 * steady clock.
 */
#include "platform/time/Budget.h"

#include <gtest/gtest.h>

using namespace platform;

namespace {

int stepsWithin(Budget budget) {
    int steps = 0;
    while (budget.allowsStep())
        ++steps;
    return steps;
}

TEST(Budget, CountsStepsOnTheHandTurnedClockAndAlwaysAllowsOne) {
    // A fourth step would end at 12 ms, past the 10.
    EXPECT_EQ(stepsWithin({10ms, 3ms}), 3);
    EXPECT_EQ(stepsWithin({13ms, 10us}), 1300);
    EXPECT_EQ(stepsWithin({1ms, 1s}), 1);
}

TEST(Budget, ReadsRealTimeInPlay) {
    Budget::measure(Budget::Measure::RealTime);
    const auto start = std::chrono::steady_clock::now();
    stepsWithin({2ms, 1s});
    EXPECT_GE(std::chrono::steady_clock::now() - start, 2ms);
}

} // namespace
