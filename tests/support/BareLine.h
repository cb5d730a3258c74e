#pragma once

#include "server/Server.h"
#include "support/Messages.h"

/// A second player on the server: a line without a game behind it, for which the test speaks.
///
///     BareLine rommy(server, "Rommy");
///     rommy.send<wire::RceAddFriend>("id: '10000000001'");
///     EXPECT_THAT(rommy.heard<wire::RseWorldMsg>(), IsEmpty());
class BareLine : public platform::Tracked {
public:
    /// A newcomer of that name, who is logged in and has the init answer.
    BareLine(server::Server& server, const std::string& name);
    /// The same for a player who exists. The line ends with this object.
    BareLine(server::Server& server, server::Player& existing);

    std::string id() const { return std::to_string(player.id()); }

    /// All that follows from it has arrived when this returns.
    void send(const wire::Message& request);
    template <class Request>
    void send(const std::string& fields = {}) {
        send(make<Request>(fields));
    }

    /// So many at once, which are still under way when this returns.
    void pour(const wire::Message& request, int count);

    /// Takes what has come of one class since it was last asked for, oldest first.
    template <class M>
    std::vector<M> heard() {
        std::vector<M> messages;
        for (const auto& message : std::exchange(_heard[M::descriptor()], {}))
            messages.push_back(static_cast<const M&>(*message));
        return messages;
    }

    /// Throws unless exactly one answer comes.
    template <class Answer, class Request>
    Answer ask(const std::string& fields = {}) {
        heard<Answer>();
        send<Request>(fields);
        const std::vector<Answer> answers = heard<Answer>();
        if (answers.size() != 1)
            throw std::runtime_error(std::to_string(answers.size()) + " answers to " + fields);
        return answers.front();
    }

    server::Player& player;

private:
    void read();

    const PkgMap& _registry;
    platform::Socket _socket;
    FrameStream _frames{FrameStream::End::Client};
    std::map<const wire::MessageClass*, std::vector<std::unique_ptr<wire::Message>>> _heard;
};
