#pragma once

#include <cstdint>
#include <limits>
#include <optional>

namespace wire {
class RceAttack;
class RceBaseBattleModify;
class RceBattleModif;
class RceSave;
class RseAttack;
class RseGetPVEInfo;
class RseLoad;
class RseUserData;
} // namespace wire

enum class AttackRefusal;

namespace server {

class Player;
class Server;
class Session;
struct GuildSeat;
struct Outcome;
struct RankLists;
struct Standing;

/// A base on its way to a client.
struct Load {
    const Player& owner; ///< whose buildings, units and bonuses are sent
    Player& viewer;      ///< who asked; may forget here what is to be told only once

    bool isOwnBase() const { return &owner == &viewer; }
};

/// The moments in which every feature may have a share. It sets those that it needs:
///
///     answers.hook({.load = describeArmy, .passTime = runQueues});
struct Hooks {
    static constexpr std::int64_t never = std::numeric_limits<std::int64_t>::max();

    /// Right behind the init answer, at a reconnect too: the place for pushes that the client never asks for.
    void (*login)(Session&) = nullptr;
    /// The client leaves the base that it shows: it asks for another, or its line is lost.
    void (*leave)(Session&) = nullptr;
    /// The owner of a base that is no player's, made anew for each load; see prepared/Commanders.h. Nothing if the id
    /// is not this feature's, or the viewer may not go there. What an attack does to it lasts until the next load.
    std::optional<Player> (*computerBase)(Server&, const Player& viewer, std::int64_t baseId) = nullptr;
    void (*load)(const Load&, wire::RseLoad&) = nullptr;
    void (*save)(Player&, const wire::RceSave&) = nullptr;
    /// The client tells what has changed on the own base.
    void (*report)(Player&, const wire::RceBaseBattleModify&) = nullptr;
    /// A fight with rules of its own is refused or begun, in place of an ordinary attack on the base that is loaded.
    /// Nothing if the fight is not this feature's.
    std::optional<AttackRefusal> (*beginFight)(Session&, const wire::RceAttack&) = nullptr;
    /// A report from a contest, of which nothing else is booked; see attacks/Attack.h.
    void (*contestReport)(Session&, const wire::RceBattleModif&) = nullptr;
    /// A pack of so many credits was bought.
    void (*toppedUp)(Session&, int credits) = nullptr;
    /// However it has ended; see attacks/Attack.h. The answer is on its way to the attacker's result window.
    void (*attackEnded)(Server&, const Outcome&, wire::RseAttack&) = nullptr;
    /// A timed fight adds its record to the list of the PvE hub.
    void (*offerFights)(const Player&, wire::RseGetPVEInfo&) = nullptr;
    /// A feature enters its counters into the push of players/UserData.h.
    void (*userData)(const Player&, wire::RseUserData&) = nullptr;
    /// A feature tells what it knows of any player's strength or rank; see world/Standing.h.
    void (*standing)(const Player&, Standing&) = nullptr;
    /// A feature enters its generals, guilds or members into the rank lists; see world/RankLists.h.
    void (*rankLists)(Server&, const Player& viewer, RankLists&) = nullptr;
    /// The guilds tell the chat where a player sits; see social/Channels.h. It stays empty without a guild.
    void (*findGuildSeat)(Server&, const Player&, GuildSeat&) = nullptr;

    /// So many seconds pass from the player's `clock` on: one while playing, a whole night after an absence.
    void (*passTime)(Server&, Player&, std::int64_t seconds) = nullptr;
    /// The seconds until something ends on which others depend, or `never`. No span of `passTime` reaches beyond.
    std::int64_t (*nextChange)(const Player&) = nullptr;
    /// Once, however many midnights have gone by.
    void (*newDay)(Server&, Player&) = nullptr;
};

} // namespace server
