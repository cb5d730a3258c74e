/*
 * Works out the fight points, keeps them in the arsenal as the number last told, and sends them
 * with the bought credits and what the `userData` hooks add.
 */
#include "server/players/UserData.h"

#include "server/Server.h"
#include "server/weapons/FightPoints.h"
#include "session.pb.h"

namespace server {

void pushUserData(Session& session) {
    Player& player = session.player();
    player.mutable_arsenal()->set_fight_points_told(fightPointsOf(player));

    wire::RseUserData data;
    data.set_combatpowervalue(player.arsenal().fight_points_told());
    data.set_totalpercharge(static_cast<std::int32_t>(player.credits_bought()));
    session.server().answers().run(&Hooks::userData, player, data);
    session.send(data);
}

} // namespace server
