#pragma once

#include "base/yard/Switching.h"
#include "core/Mode.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "platform/display/Button.h"
#include "platform/foundation/Log.h"
#include "platform/text/TextField.h"
#include "support/Messages.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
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
    static bool isOpen(WindowManager::Name name) { return WindowManager::getInstance().getWindowLabel(name); }

    bool isEnabled(std::string_view path) { return player.get<platform::Button>(path).enabled(); }
    /// The floating tips so far, which then end.
    static std::vector<std::string> takeTips() {
        std::vector<std::string> texts;
        for (const auto& tip : TextTipManager::getInstance().tipLayer().children())
            std::ranges::move(harness::textsIn(*tip), std::back_inserter(texts));
        TextTipManager::getInstance().kill();
        return texts;
    }

    /// Opens the hub, turns to the card of that title and takes its button.
    void enterFromHub(std::string_view titleKey) {
        tap("pveBtn");
        for (int card = 0; card < 7; ++card) {
            const std::string name = "card" + std::to_string(card);
            if (card > 0 && card % 3 == 0)
                tap("nextBtn");
            if (textOf(name + ".title") == Locales::Get(titleKey))
                return tap(name + ".enterBtn");
        }
        FAIL() << "no card " << titleKey;
    }

    /// The server says it unasked.
    template <class M>
    void push(const std::string& fields) {
        session().send(make<M>(fields));
        player.waitFrames(2);
    }
    /// All requests of the class from now on. Only one class can be watched at a time.
    template <class Request>
    std::shared_ptr<std::vector<Request>> watch() {
        const auto requests = std::make_shared<std::vector<Request>>();
        server.onRequest = [requests](const wire::Message& request) {
            if (const auto* watched = dynamic_cast<const Request*>(&request))
                requests->push_back(*watched);
        };
        return requests;
    }

    void waitForArrival(Mode mode) {
        ASSERT_TRUE(player.waitUntil([mode] { return GLOBAL::_mode == mode && !BASE::_loading && GLOBAL::_render; }));
        player.wait(std::chrono::seconds(2));
    }
    void goHome() {
        BASE::LoadBase();
        player.waitFrames();
        waitForArrival(Mode::Build);
        POPUPS::Setup(); // nobody listens to what has happened meanwhile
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
