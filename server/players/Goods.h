#pragma once

#include <cstdint>
#include <limits>
#include <string_view>
#include <vector>

namespace server {

class Player;
class Server;
class Session;

/// So many of an item, or of a unit type.
struct Counted {
    int id = 0;
    int count = 0;
};

/// A price or a reward: `{.metal = 300, .credits = 5, .items = {{10003, 2}}}`. No amount is negative.
/// A table's cell writes the same as "metal:300 credits:5 10003:2", and two riflemen as "unit2:2".
struct Goods {
    std::int64_t metal = 0;
    std::int64_t oil = 0;
    std::int64_t credits = 0;
    std::int64_t exploit = 0;
    std::int64_t prestige = 0;
    std::int64_t light = 0;        ///< light power, for prism towers
    std::int64_t soul = 0;         ///< strengthens generals; the client hears of it with their answers
    std::vector<Counted> items;    ///< each id once; what does not fit the bag waits in the temporary bag
    std::vector<Counted> troops;   ///< are given, never charged
    std::vector<Counted> generals; ///< the same; in a cell "general27:1"
    std::vector<Counted> finds;    ///< the same: components, signets and books; in a cell "find1011:1"
};

Goods operator*(Goods goods, int times);
bool readCell(std::string_view cell, Goods& goods);

/// The most that every message can carry.
constexpr std::int64_t greatestBalance = std::numeric_limits<std::int32_t>::max();

/// What keeps a player from paying. Each feature turns it into the refusal that its own answer knows.
enum class Lack { Nothing, Metal, Oil, Credits, Exploit, Prestige, Light, Soul, Items };

/// How the client learns of the new balances: by a push, or from the answer, where that carries them.
/// Items and troops are always pushed.
enum class Tell { ByPush, InAnswer };

Lack lackFor(const Player& player, const Goods& price);

/// Takes the whole price, or nothing.
[[nodiscard]] Lack charge(Session& session, const Goods& price, Tell tell = Tell::ByPush);

/// Takes loot from a player who is away. It is metal and oil, and no more than the player has.
void seize(Player& player, const Goods& loot);

/// Gives all of it, even beyond what the storages hold; see `whatFits` for what must not overflow.
void grant(Session& session, const Goods& goods, Tell tell = Tell::ByPush);
/// The same for any player, who may be away.
void grant(Server& server, Player& player, const Goods& goods, Tell tell = Tell::ByPush);

/// Exploit and prestige, which neither a load nor the answer to an operation carries.
void pushHonours(Session& session);

} // namespace server
