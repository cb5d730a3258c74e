#pragma once

namespace server {

class Answers;

/// A guild fight is a contest against a copy of the enemy's base: nobody loses troops, stock or protection by it.
/// The orders that lead to it stand in GuildOrder.h.
void hookGuildWar(Answers& answers);

} // namespace server
