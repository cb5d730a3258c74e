/*
 * Starts with an empty message and lets the `waiting` hooks fill it in.
 */
#include "server/players/Waiting.h"

#include "server/Server.h"

namespace server {

wire::RseWaiting whatWaits(const Server& server, const Player& player) {
    wire::RseWaiting waiting;
    server.answers().run(&Hooks::waiting, player, waiting);
    return waiting;
}

} // namespace server
