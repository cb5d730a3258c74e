#include "server/world/Standing.h"

#include "server/Server.h"

namespace server {

Standing standingOf(Server& server, const Player& player) {
    Standing standing;
    server.answers().run(&Hooks::standing, player, standing);
    return standing;
}

} // namespace server
