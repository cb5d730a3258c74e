#pragma once

#include "game/GameModule.h"
#include "platform/runtime/Runtime.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "program/Newcomer.h"
#include "program/OwnServer.h"
#include "server/Server.h"

/// The game and its own server on an empty storage folder, played until the own base stands. There is no tutorial.
struct WholeGame {
    enum class As { Newcomer, Veteran };

    explicit WholeGame(As account, platform::Size screen = {1280, 720}) {
        platform::Folders::setStorage(storage.path());
        runtime.emplace(platform::Runtime::Options{.title = "bench", .size = screen});
        server = startOwnServer();
        server->makesVeterans = account == As::Veteran;
        server->skipsTutorial = true;
        startTavelk(&runtime->stage(), nullptr);
        playAsNewcomer();
    }

    const platform::TemporaryFolder storage;
    std::optional<platform::Runtime> runtime;
    std::unique_ptr<server::Server> server;
};
