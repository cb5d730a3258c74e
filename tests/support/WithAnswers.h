#pragma once

#include "buildings.pb.h"
#include "net/Transport.h"
#include "server/base/Buildings.h"
#include "support/Messages.h"
#include "support/WithServer.h"

/// A newcomer who is logged in, and a test that speaks for the client: it sends requests and reads their answers.
class WithAnswers : public WithServer {
protected:
    WithAnswers() {
        logIn();
        server.mischief = {};
    }

    /// Collects all messages of the class from now on, in place of the client's handler.
    template <class M>
    std::shared_ptr<std::vector<M>> listenFor() {
        const auto heard = std::make_shared<std::vector<M>>();
        Transport::RegisterHandler<M>([heard](const M& message) { heard->push_back(message); });
        return heard;
    }

    /// Throws unless exactly one answer comes.
    template <class Answer, class Request>
    Answer ask(const std::string& fields = {}) {
        const auto answers = listenFor<Answer>();
        Transport::Send(make<Request>(fields));
        wait();
        if (answers->size() != 1)
            throw std::runtime_error(std::to_string(answers->size()) + " answers to " + fields);
        return answers->front();
    }

    wire::RseBuildingModify operate(const std::string& fields) {
        return ask<wire::RseBuildingModify, wire::RceBuildingModify>(fields);
    }

    /// So much time has gone by since the server last looked at the record.
    void pass(std::chrono::seconds time) {
        player.set_clock(player.clock() - time.count());
        wait(std::chrono::seconds(1));
    }

    /// Throws if there is none.
    server::Building& building(int id) {
        server::Building* found = server::findBuilding(player, id);
        return found ? *found : throw std::out_of_range("no building " + std::to_string(id));
    }
};
