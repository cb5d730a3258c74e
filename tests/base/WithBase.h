#pragma once

#include "base.pb.h"
#include "base/yard/Buildings.h"
#include "base/yard/Loading.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "buildings/BuildingBase.h"
#include "core/Mode.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "platform/text/TextField.h"
#include "support/Messages.h"
#include "support/WithGame.h"

using namespace std::chrono_literals;

/// The whole game on bases that the test writes out as load answers. All other requests meet the real server.
class WithBase : public WithGame {
protected:
    static constexpr const char* centre = "buildingdata { id: 0 t: 14 l: 3 X: -80 Y: -80 } ";
    static inline const std::string neighbour = "10000000077";

    WithBase() {
        server.onRequest = [this](const wire::Message& request) {
            requests.emplace_back(request.New())->CopyFrom(request);
        };
        server.answers().set<wire::RceLoad>([this](server::Session& line, const wire::RceLoad& request) {
            if (bases.contains(request.baseid()))
                line.send(answerFor(request.baseid()));
        });
        // The server's own balances would take the place of those that the test has written.
        server.mischief.ignored = {wire::RceUpdateSave::descriptor()};
        answerSavesWith("");
    }

    void answerSavesWith(const std::string& fields) {
        server.answers().set<wire::RceSave>([fields](server::Session& line, const wire::RceSave&) {
            line.send(make<wire::RseSave>("basesaveid: '1' " + fields));
        });
    }

    wire::RseLoad answerFor(const std::string& baseId) {
        const std::string owner = baseId == BASE::home ? BASE::_loginID : baseId;
        auto answer = make<wire::RseLoad>("basename: \"Monty's base\" baseseed: '7' currentTime: 1700000000 "
                                          "tutorialstage: '120' userid: '" +
                                          owner + "' baseid: '" + baseId + "'");
        google::protobuf::TextFormat::Parser parser;
        parser.AllowPartialMessage(true);
        EXPECT_TRUE(parser.MergeFromString(bases.at(baseId), &answer));
        return answer;
    }

    /// Plays on until that base stands and its first save is through, and forgets what was sent so far.
    void enterHome(const std::string& fields) {
        bases[BASE::home] = fields;
        enterBase();
        settle();
    }
    void visit(const std::string& fields, Mode mode = Mode::View) {
        bases[neighbour] = fields;
        BASE::LoadBase(neighbour, mode);
        ASSERT_TRUE(player.waitUntil([] { return BASE::_loadedBaseID == neighbour && !BASE::_loading; }));
    }
    void settle() {
        ASSERT_TRUE(player.waitUntil([] { return !BASE::_loading && BASE::isSaved(); }));
        requests.clear();
    }

    void push(const wire::Message& message) {
        session().send(message);
        player.wait({});
    }

    template <class M>
    std::vector<M> sent() {
        player.wait({});
        std::vector<M> found;
        for (const auto& request : requests) {
            if (request->GetDescriptor() == M::descriptor())
                found.push_back(static_cast<const M&>(*request));
        }
        return found;
    }

    static BuildingBase& building(int id) { return *BASE::_buildingsAll.at(id); }

    std::map<std::string, std::string> bases; ///< by id; a load of any other gets no answer
    std::vector<std::unique_ptr<wire::Message>> requests;
};
