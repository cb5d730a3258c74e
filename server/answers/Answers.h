#pragma once

#include "net/Message.h"

#include <functional>
#include <unordered_map>

namespace server {

class Session;

/// What the server does about each request on the game line. A feature has one file in this folder, which ends in a
/// function that adds its rows; that function is declared below and listed in Answers.cpp.
class Answers {
public:
    /// Starts with the rows of all features.
    Answers();

    /// Binds each function to the request that it takes.
    template <class... Request>
    void add(void (*... answers)(Session&, const Request&)) {
        (set<Request>(answers), ...);
    }

    /// Replaces an earlier row.
    template <class Request>
    void set(std::function<void(Session&, const Request&)> answer) {
        _rows[Request::descriptor()] = [answer = std::move(answer)](Session& session, const wire::Message& request) {
            answer(session, static_cast<const Request&>(request));
        };
    }

    /// A request without a row is dropped.
    void answer(Session& session, const wire::Message& request) const;

private:
    std::unordered_map<const wire::MessageClass*, std::function<void(Session&, const wire::Message&)>> _rows;
};

void addSessionAnswers(Answers& answers);

} // namespace server
