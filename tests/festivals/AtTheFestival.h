#pragma once

#include "festivals.pb.h"
#include "server/festivals/Festivals.h"
#include "store/AtTheStore.h"

using namespace std::chrono_literals;

/// The player of `AtTheStore` at noon on 20 December 2024, the sixth of the midwinter festival's 21 days.
class AtTheFestival : public AtTheStore {
protected:
    static constexpr int CoinPurse = 30122, GoldBars = 30123;

    AtTheFestival() {
        skip(197 * 24h);
        reload();
    }

    server::FestivalRun& run() { return server::openLatestRun(record()); }
    int frameOf(std::string_view path) { return player.get<platform::MovieClip>(path).currentFrame(); }

    /// The server's next answers to the request are this one, and change nothing.
    template <class Request, class Answer>
    void answerWith(const std::string& text) {
        server.answers().set<Request>([text](server::Session& line, const Request&) { line.send(make<Answer>(text)); });
    }
};
