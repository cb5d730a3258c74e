#include "platform/network/Network.h"

#include "platform/network/Loopback.h"
#include "platform/time/Budget.h"
#include "platform/time/Clock.h"

#include <stdexcept>
#include <thread>

namespace platform {
namespace {

/// Enough for a question and its answer inside the process, too little for a flood to hold up a frame.
constexpr Duration shareOfATurn = 4ms;
constexpr Duration usualRound = 500us;
constexpr int roundsOfAnEndlessTalk = 20'000;

std::vector<bool (*)()> steps;

bool workOneRound() {
    bool worked = false;
    for (std::size_t index = 0; index < steps.size(); ++index) // a handler may add a step
        worked |= steps[index]();
    return worked;
}

/// True if the work ran out before the rounds did.
bool work(int rounds) {
    while (rounds-- > 0)
        if (!workOneRound())
            return true;
    return false;
}

} // namespace

void Network::poll() {
    for (Budget budget(shareOfATurn, usualRound); budget.allowsStep() && workOneRound();)
        ;
}

void Network::settle() {
    while (work(roundsOfAnEndlessTalk)) {
        if (!Loopback::isAnyoneCalling())
            return;
        std::this_thread::yield();
    }
    throw std::logic_error("the network does not come to rest: something asks again without a pause");
}

void Network::drive(bool (*step)()) {
    if (steps.empty())
        Clock::beforeEachTurn(&Network::settle);
    steps.push_back(step);
}

} // namespace platform
