#pragma once

#include "server/Server.h"

/// Not if the launch parameters name another operator.
bool hasOwnServer();
/// Starts a server whose records lie in the storage folder, and makes it the game's operator; null if there is to be
/// none. Throws `server::RecordsUnavailable`, also while another start of the game has them.
std::unique_ptr<server::Server> startOwnServer();

/// For a process that does nothing but serve: follows real time, and sleeps while nobody asks for anything. What was
/// sent before the end is still carried out.
void serveUntil(const std::function<bool()>& isOver);
