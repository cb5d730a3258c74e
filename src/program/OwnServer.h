#pragma once

#include "server/Server.h"

/// Not if the launch parameters name another operator.
bool hasOwnServer();
/// Starts a server whose records lie in the storage folder, and makes it the game's operator; null if there is to be
/// none. Throws `server::RecordsUnavailable`, also while another start of the game has them.
std::unique_ptr<server::Server> startOwnServer();
