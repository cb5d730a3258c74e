/*
 * Runs the `standing` hooks on defaults of power 0 and rank 1, and describes a player's base for
 * the client with the combat power found that way.
 */
#include "server/world/Standing.h"

#include "server/Server.h"
#include "shared.pb.h"

namespace server {

Standing standingOf(Server& server, const Player& player) {
    Standing standing;
    server.answers().run(&Hooks::standing, player, standing);
    return standing;
}

wire::PlayerBase asListedBase(Server& server, const Player& owner) {
    wire::PlayerBase target;
    // The owner's id serves as the base's id too.
    target.set_baseid(std::to_string(owner.id()));
    target.set_userid(std::to_string(owner.id()));
    target.set_basename(owner.name() + "'s base");
    target.set_pic(owner.picture());
    target.set_level(owner.level());
    target.set_combatpowervalue(standingOf(server, owner).combatPower);
    return target;
}

} // namespace server
