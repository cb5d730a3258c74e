#pragma once

#include "core/GameSystemData.h"
#include "harness/Player.h"
#include "launcher/EnvironmentParameter.h"
#include "platform/graphics/Image.h"
#include "server/http/HttpServer.h"

/// A web server at the asset and image addresses, which has the files that a test gives it.
class WithPictureServer : public testing::Test {
protected:
    WithPictureServer() { GameSystemData::assetURL = EnvironmentParameter::extrObj.imgPreUrl = _web.address(); }

    static std::string png(int width, int height = 8) { return platform::Image(width, height, 0x336699).encodePng(); }

    harness::Player player;
    std::map<std::string, std::string> files; ///< by their paths, without the first slash
    std::vector<std::string> asked;
    bool holdsAnswers = false;
    std::vector<std::function<void()>> heldAnswers;

private:
    void serve(const std::string& path, server::HttpServer::Reply reply) {
        asked.push_back(path);
        const auto answer = [=, this] {
            files.contains(path) ? reply.send({.body = files[path]}) : reply.send({.status = 404});
        };
        holdsAnswers ? heldAnswers.push_back(answer) : answer();
    }

    server::HttpServer _web{platform::Listener::anyFreePort,
                            [this](const auto& request, auto reply) { serve(request.path.substr(1), reply); }};
};
