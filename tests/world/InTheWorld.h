#pragma once

#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "platform/text/TextField.h"
#include "support/Messages.h"
#include "support/WithGame.h"
#include "ui/WindowManager.h"

/// A newcomer, just out of the tutorial, on the own base.
class InTheWorld : public WithGame {
protected:
    InTheWorld() {
        enterBase();
        platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << "Warning: " << warning; });
    }

    /// And waits for whatever the server has to say to it.
    void tap(std::string_view path) {
        player.tap(path);
        player.wait(std::chrono::milliseconds(600));
    }
    std::string textOf(std::string_view path) { return player.get<platform::TextField>(path).text(); }
    static bool isOpen(WindowManager::Name name) { return WindowManager::getInstance().getWindowLabel(name); }

    void waitForArrival(Mode mode) {
        ASSERT_TRUE(player.waitUntil([mode] { return GLOBAL::_mode == mode && !BASE::_loading && GLOBAL::_render; }));
        player.wait(std::chrono::seconds(2));
    }
    void goHome() {
        BASE::LoadBase();
        player.waitFrames();
        waitForArrival(Mode::Build);
    }

    /// From now on the server answers this request with these fields, and counts how often.
    template <class Request, class Answer>
    std::shared_ptr<int> answerWith(const std::string& fields) {
        const auto count = std::make_shared<int>();
        server.answers().set<Request>([count, fields](server::Session& session, const Request&) {
            ++*count;
            session.send(make<Answer>(fields));
        });
        return count;
    }
};
