#pragma once

namespace server {

class Player;
class Session;

/// The strength of any player, as one number. A feature that adds to it has a row in FightPoints.cpp.
int fightPointsOf(const Player& player);

/// Pushes them if they have changed. That happens by itself within a second; an answer may be quicker.
void tellFightPoints(Session& session);

} // namespace server
