#pragma once

#include <cstdint>

namespace server {

class Player;
class Server;
class Session;

/// A price or a reward: `{.metal = 300, .credits = 5}`. No amount is negative.
struct Goods {
    std::int64_t metal = 0;
    std::int64_t oil = 0;
    std::int64_t credits = 0;
};

/// What keeps a player from paying. Each feature turns it into the refusal that its own answer knows.
enum class Lack { Nothing, Metal, Oil, Credits };

/// How the client learns of the new balances: by a push, or from the answer, where that carries them.
enum class Tell { ByPush, InAnswer };

Lack lackFor(const Player& player, const Goods& price);

/// Takes the whole price, or nothing.
[[nodiscard]] Lack charge(Session& session, const Goods& price, Tell tell = Tell::ByPush);

/// Gives all of it, even beyond what the storages hold; see `whatFits` for what must not overflow.
void grant(Session& session, const Goods& goods, Tell tell = Tell::ByPush);
/// The same for any player, who may be away.
void grant(Server& server, Player& player, const Goods& goods, Tell tell = Tell::ByPush);

} // namespace server
