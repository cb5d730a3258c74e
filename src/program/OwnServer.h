#pragma once

#include "server/Server.h"

/// The server's records cannot be had. `what` is for the terminal, the key's text for the player.
struct RecordsUnavailable : std::runtime_error {
    RecordsUnavailable(const std::string& what, std::string key) : runtime_error(what), textKey(std::move(key)) {}
    std::string textKey;
};

/// Starts a server whose records lie in the storage folder, and makes it the game's operator. Null if the launch
/// parameters name an operator already. Throws `RecordsUnavailable` if their folder cannot be made, or another start
/// of the game has it.
std::unique_ptr<server::Server> startOwnServer();
