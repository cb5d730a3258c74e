#pragma once

#include "session.pb.h"

namespace server {

class Player;
class Server;

/// Where the player can take something now: see `Hooks::waiting`. The session tells the client whenever it changes.
wire::RseWaiting whatWaits(const Server& server, const Player& player);

} // namespace server
