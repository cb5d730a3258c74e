#pragma once

#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "platform/device/Device.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "support/AtTheControls.h"

using namespace std::chrono_literals;

/// The game on a server that takes the stand-in network. A story of several starts makes one for each.
class AtTheDesk : public AtTheControls {
public:
    AtTheDesk() { server.offersSocialNetwork = true; }
    void TestBody() override {}

    using AtTheControls::isOpen, AtTheControls::isTold, AtTheControls::push, AtTheControls::skip, AtTheControls::tap,
        AtTheControls::textOf;

    void fill(std::string_view field, const std::string& text) {
        player.tap(field);
        player.get<platform::TextField>(field).setText("");
        player.type(text);
    }
    void logInAtStandIn(const std::string& name, const std::string& password) {
        player.waitFor("zhanghu");
        fill("zhanghu", name);
        fill("mima", password);
        tap({"sure"});
    }
    /// From the choice of servers on.
    void goOnToBase() {
        enterServer();
        waitForSession();
        waitForBase();
        player.wait(1s);
    }
    void answerWith(const std::string& path, const std::string& body, int status = 200) {
        server.endpoints().set(
            path, [=](auto&, auto&) { return server::HttpServer::Answer{.status = status, .body = body}; });
    }
    bool exits() {
        return player.waitUntil([] { return platform::Device::exitCode().has_value(); }, 10s);
    }

    /// One field of every line of one of the server's journals.
    static std::vector<std::string> journal(const std::string& name, const std::string& field) {
        std::vector<std::string> values;
        const std::string text = platform::Folders::readStored("server/journals/" + name + ".log").value_or("");
        for (const std::string& line : platform::split(text, "\n"))
            if (!line.empty())
                values.push_back(platform::parseJson(line).value(field, ""));
        return values;
    }
};

/// Plays one start of the program, as a process of its own.
inline void playOneStart(const std::function<void(AtTheDesk&)>& story) {
    harness::inEarlierRun([&] {
        AtTheDesk game;
        story(game);
    });
}

/// `ending` picks the files by the end of their names.
inline void expectInNoFile(const std::vector<std::string>& secrets, std::string_view ending = {}) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(platform::Folders::storage())) {
        if (!entry.path().string().ends_with(ending))
            continue;
        const std::string content = platform::Files::read(entry.path()).value_or("");
        for (const std::string& secret : secrets)
            EXPECT_FALSE(platform::contains(content, secret)) << secret << " stands in " << entry.path();
    }
}
