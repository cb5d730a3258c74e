/*
 * Gives launcher tests a complete game together with a log of the web requests that reach its
 * server. The constructor hooks into the server, so requests are noted from the start, and a test
 * reads them back by path. Replies can be replaced for a path, and launch parameters added before
 * the launch.
 */
#pragma once

#include "core/text/Locales.h"
#include "platform/device/Device.h"
#include "platform/text/TextField.h"
#include "support/WithGame.h"

/// The whole game, with an eye on the server's web side.
class OnTheRoad : public WithGame {
protected:
    using WebRequest = server::HttpServer::Request;

    static constexpr const char* loginScript = "/login_server.php";
    static inline const std::string cacheFolder = "/cachefiles/global_en/cacheconfig/";

    OnTheRoad() {
        server.onWebRequest = [this](const WebRequest& request) { webRequests.push_back(request); };
    }

    std::vector<WebRequest> requestsFor(const std::string& path) const {
        std::vector<WebRequest> found = webRequests;
        // Works on a copy, so the log itself stays complete and in order of arrival; back() is
        // thus the latest request for the path.
        std::erase_if(found, [&](const WebRequest& request) { return request.path != path; });
        return found;
    }

    /// From now on the path has this answer.
    void answer(const std::string& path, const std::string& body, int status = 200) {
        server.endpoints().set(
            path, [=](auto&, auto&) { return server::HttpServer::Answer{.status = status, .body = body}; });
    }

    static void addLaunchParameters(platform::Device::Parameters parameters) {
        // insert() skips keys that are already there, so the new parameters win over the earlier
        // ones and the rest is kept.
        parameters.insert(platform::Device::launchParameters().begin(), platform::Device::launchParameters().end());
        platform::Device::setLaunchParameters(std::move(parameters));
    }

    /// Waits for the alert that offers another try.
    void expectAlert(const std::string& textKey) {
        player.waitFor("sharebtn", std::chrono::minutes(3));
        EXPECT_EQ(textOf("info"), Locales::Get(textKey));
        EXPECT_FALSE(player.sees("WAITING_MOVIE"));
    }

    std::vector<WebRequest> webRequests;
};
