/*
 * Pairs incoming messages with the records of sent requests. A record leaves `waiting` through its
 * answer, a dismissal, its deadline or the loss of the line. The last two lead to `fail`, and
 * overdue records then move to `givenUp`, where a late answer is recognised. The lists are shared
 * by all calls without a lock, so these belong on one thread.
 */
#include "net/PendingRequests.h"

#include "net/Transport.h"
#include "platform/foundation/Log.h"

#include <algorithm>
#include <list>

using namespace platform;

namespace {

using Failure = PendingRequests::Failure;

struct Entry : Tracked, PendingRequests::Record<wire::Message> {
    const wire::MessageClass* answer = nullptr;
    bool isOrder = false;
    Duration deadline{};
};

using Entries = std::list<Entry>;
using Choice = std::function<bool(const Entry&)>;

Entries waiting; ///< oldest first
Entries givenUp; ///< their answers may still come
std::function<void(Failure)> tellPlayer;
const WaitIndicator* usualWait = nullptr;
std::function<bool()> makeGood;
bool hasMetRecord = false, comesTooLate = false;

bool isShown(const WaitIndicator* indicator) {
    return std::ranges::count(waiting, indicator, &Entry::wait) > 0;
}

/// Takes the oldest of the chosen records off the list and ends its wait.
std::optional<Entry> takeOldest(const Choice& isChosen) {
    const auto found = std::ranges::find_if(waiting, isChosen);
    if (found == waiting.end())
        return std::nullopt;
    Entry entry = std::move(*found);
    waiting.erase(found);
    // The record is off the list by now, so `isShown` counts only the others, and the indicator
    // goes with the last of them.
    if (entry.wait && !isShown(entry.wait))
        entry.wait->hide();
    return entry;
}

Entries takeAll(const Choice& isChosen) {
    Entries taken;
    while (auto entry = takeOldest(isChosen))
        taken.push_back(std::move(*entry));
    return taken;
}

void fail(const Entries& failed, Failure failure) {
    for (const Entry& entry : failed) {
        if (entry.otherwise && entry.owner.isAlive())
            guarded([&] { entry.otherwise(failure); });
    }
    // An order that was never sent has changed nothing on the server, so there is nothing to make
    // good.
    const bool mayBeCarriedOut = failure != Failure::NotSent && std::ranges::any_of(failed, &Entry::isOrder);
    if (mayBeCarriedOut && makeGood && makeGood())
        return;
    if (tellPlayer && std::ranges::count(failed, PendingRequests::Tell::Player, &Entry::ofFailure) > 0)
        tellPlayer(failure);
}

void failOverdue() {
    // This takes every record that is due, so one timer may serve several, and a later one may
    // find none.
    Entries overdue = takeAll([](const Entry& entry) { return entry.deadline <= Clock::now(); });
    // `fail` must come before the splice, which empties `overdue`.
    fail(overdue, Failure::TimedOut);
    givenUp.splice(givenUp.end(), overdue);
}

/// Such an answer can come once for each record that has failed.
bool isGivenUp(const wire::Message& message) {
    // `isTaken` lets only the first fit be erased: of two like records, one answer removes one.
    return std::erase_if(givenUp, [&, isTaken = false](const Entry& entry) mutable {
        const bool fits = entry.answer == message.GetDescriptor() && (!entry.fits || entry.fits(message));
        return fits && !std::exchange(isTaken, true);
    }) > 0;
}

/// In a turn of its own, so that no callback runs inside the call that sent, closed or reconnected.
void failSoon(Entries lost, Failure failure) {
    if (!lost.empty())
        Clock::soon(Owner::none(), [lost = std::move(lost), failure] { fail(lost, failure); });
}

} // namespace

const WaitIndicator WaitIndicator::none{[] {}, [] {}};

void PendingRequests::send(Kind kind, const wire::Message& request, const wire::MessageClass& answer,
                           Record<wire::Message> record) {
    Entry entry{{}, std::move(record), &answer, kind == Kind::Order, Clock::now() + patience};
    if (!Transport::Send(request))
        return failSoon({std::move(entry)}, Failure::NotSent);
    if (entry.isOrder && !entry.wait)
        entry.wait = usualWait;
    if (entry.wait)
        entry.wait->show();
    // The timer is given the entry's address, which a `std::list` keeps while other entries come
    // and go.
    Clock::after(patience, &waiting.emplace_back(std::move(entry)), failOverdue);
}

bool PendingRequests::awaits(const wire::MessageClass& answer) {
    return std::ranges::count(waiting, &answer, &Entry::answer) > 0;
}

void PendingRequests::dismiss(const wire::MessageClass& answer) {
    takeOldest([&](const Entry& entry) { return entry.answer == &answer; });
}

bool PendingRequests::isAnswering() {
    return hasMetRecord;
}

bool PendingRequests::isTooLate() {
    return comesTooLate;
}

void PendingRequests::setReporter(std::function<void(Failure)> reporter) {
    tellPlayer = std::move(reporter);
}

// Only the address of `wait` is kept, so the indicator must outlive its use here.
void PendingRequests::setUpOrders(const WaitIndicator& wait, std::function<bool()> rule) {
    usualWait = &wait;
    makeGood = std::move(rule);
}

void PendingRequests::receive(const wire::Message& message, const PkgMap::Handler& handler) {
    const std::optional<Entry> met = takeOldest([&](const Entry& entry) {
        return entry.answer == message.GetDescriptor() && (!entry.fits || entry.fits(message));
    });
    hasMetRecord = met.has_value();
    // Waiting records come first: if one request was given up and a like one waits, the next
    // answer goes to the waiting one.
    comesTooLate = !met && isGivenUp(message);
    if (handler)
        guarded([&] { handler(message); });
    comesTooLate = false;
    // The owner is checked after the handler, which may have ended it.
    if (met && met->then && met->owner.isAlive())
        met->then(message);
}

void PendingRequests::lineLost() {
    // Answers to these were due on the lost line, so they are no longer expected.
    givenUp.clear();
    failSoon(takeAll([](const Entry&) { return true; }), Failure::LineLost);
}
