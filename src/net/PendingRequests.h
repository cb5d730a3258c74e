#pragma once

#include "net/PkgMap.h"
#include "platform/time/Clock.h"

/// Something that the player sees while waiting. It is shown for as long as any record names it.
struct WaitIndicator {
    void (*show)(); ///< for each record, since somebody may have hidden it meanwhile
    void (*hide)();

    /// For an order that may be given several times in a row, or whose window shows by itself that it waits.
    static const WaitIndicator none;
};

/// The requests that wait for an answer. Each leaves one record, whose callbacks hold what was asked and at what price.
///
///     PendingRequests::send<wire::RseBagOpen>(request, {.wait = &PLEASEWAIT::spinner});
///     PendingRequests::order<wire::RseBagUpgrade>(request);
///     PendingRequests::order<wire::RseMineModify>(request, {
///         .wait = &WaitIndicator::none,
///         .fits = [id](const auto& answer) { return answer.id() == id; },
///         .then = [mine, price](const auto& answer) { ... },
///     });
///
/// An answer meets the oldest record that fits: the wait ends, the class's handler runs as it does for every message,
/// then the record's `then`. Nothing is ever sent a second time.
///
/// A request that charges, grants or uses something up is an order. While it waits, the game is covered, so that nobody
/// gives it again at a price that he has not seen. If its answer is lost, only the server knows what has become of it,
/// and what the player sees is made good.
class PendingRequests {
public:
    static constexpr platform::Duration patience = std::chrono::seconds(20);

    enum class Failure { NotSent, LineLost, TimedOut };
    enum class Tell { Player, Nobody };

    /// All parts are optional.
    template <class Answer>
    struct Record {
        /// Once it is gone, `then` and `otherwise` are not called; the record still takes its answer.
        platform::Owner owner = platform::Owner::none();
        const WaitIndicator* wait = nullptr;
        /// Is asked even when the owner is gone, so it captures values only.
        std::function<bool(const Answer&)> fits;
        std::function<void(const Answer&)> then;
        /// Called in place of `then`, and never before `send` has returned.
        std::function<void(Failure)> otherwise;
        Tell ofFailure = Tell::Player;
    };

    /// For what is only asked, and for reports that are made again by themselves.
    template <class Answer>
    static void send(const wire::Message& request, Record<Answer> record = {}) {
        send(Kind::Question, request, *Answer::descriptor(), forAnyMessage(std::move(record)));
    }
    /// For what changes something. Without a wait of its own it takes the usual one.
    template <class Answer>
    static void order(const wire::Message& request, Record<Answer> record = {}) {
        send(Kind::Order, request, *Answer::descriptor(), forAnyMessage(std::move(record)));
    }

    template <class Answer>
    static bool awaits() {
        return awaits(*Answer::descriptor());
    }
    /// Ends the oldest record of the class without any call: the server has answered with another message.
    template <class Answer>
    static void dismiss() {
        dismiss(*Answer::descriptor());
    }

    /// For a handler: whether its message has met a record, whose `then` is still to come.
    static bool isAnswering();
    /// Whether the player has been told that this answer did not come, and has turned to something else. It may still
    /// bring news, but leads nowhere: the two doors ask, `WindowManager::openWindow` and `ATTACK::setOut`.
    static bool isTooLate();

    /// Sets how the player is told: once for all records that fail together.
    static void setReporter(std::function<void(Failure)> reporter);
    /// Sets the wait that covers the game, and what makes good that orders were sent whose answers are lost. That says
    /// whether it will tell the player itself.
    static void setUpOrders(const WaitIndicator& usualWait, std::function<bool()> makeGood);

    // What the transport tells.

    static void receive(const wire::Message& message, const PkgMap::Handler& handler);
    static void lineLost();

private:
    enum class Kind { Question, Order };

    template <class Answer>
    static Record<wire::Message> forAnyMessage(Record<Answer> record) {
        return {record.owner,
                record.wait,
                forAnyMessage(std::move(record.fits)),
                forAnyMessage(std::move(record.then)),
                std::move(record.otherwise),
                record.ofFailure};
    }
    template <class Result, class Answer>
    static std::function<Result(const wire::Message&)> forAnyMessage(std::function<Result(const Answer&)> call) {
        if (!call)
            return nullptr;
        return
            [call = std::move(call)](const wire::Message& answer) { return call(static_cast<const Answer&>(answer)); };
    }

    static void send(Kind kind, const wire::Message& request, const wire::MessageClass& answer,
                     Record<wire::Message> record);
    static bool awaits(const wire::MessageClass& answer);
    static void dismiss(const wire::MessageClass& answer);
};
