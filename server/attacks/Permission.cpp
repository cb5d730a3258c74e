/*
 * Decides whether one player may attack another, and what the map shows of it. Both public
 * questions go through standingRefusal, where the first reason found wins. whyNotAttack first asks
 * whether the owner is present and how many attacks were made today; permissionFor leaves these
 * two out and tells vengeance and warnings apart instead.
 */
#include "server/attacks/Permission.h"

#include "server/Server.h"
#include "server/Time.h"
#include "server/attacks/Battles.h"
#include "server/base/Buildings.h"
#include "server/prepared/Newcomer.h"

namespace server {
namespace {

// A lead of 10 is still allowed, one of 11 is not, except against a rival.
constexpr int widestLead = 10; ///< in levels, of the attacker
constexpr int daringLag = 5;   ///< from here on the attacker is warned
constexpr int attacksADay = 5; ///< on one base

// One other building still standing is enough for false. A base without buildings counts as
// ruined, as there is nothing to find standing.
bool liesInRuins(const Player& owner) {
    return std::ranges::all_of(owner.base().buildings(), [](const Building& building) {
        const BuildingKind kind = propsOf(building).type;
        return kind == BuildingKind::Wall || kind == BuildingKind::Trap || kind == BuildingKind::Loot ||
               isInRuins(building);
    });
}

/// What speaks against an attack whoever is online.
AttackRefusal standingRefusal(Server& server, const Player& attacker, const Player& defender, std::int64_t moment) {
    const std::int64_t protectedUntil = defender.base().protected_until();
    // An attack whose attacker has no session doesn't block others.
    if (const Player* other = attackerOf(server, defender.id()); other && server.sessionOf(other->id()))
        return AttackRefusal::UnderAttack;
    // Protection that ends within the peace after the player's creation is the newcomer's; a later
    // end means it was given since. The difference matters, because a storm breaks the second kind
    // but not the first.
    if (protectedUntil > moment)
        return protectedUntil <= defender.created() + newcomersPeace ? AttackRefusal::Newcomer
                                                                     : AttackRefusal::Protected;
    if (liesInRuins(defender))
        return AttackRefusal::Destroyed;
    if (attacker.level() - defender.level() > widestLead && !isRival(attacker, defender.id()))
        return AttackRefusal::TooWeak;
    return AttackRefusal::None;
}

} // namespace

AttackRefusal whyNotAttack(Server& server, const Player& attacker, const Player& defender, std::int64_t moment) {
    const auto isOneOfToday = [&](const Battle& battle) {
        // The file also holds attacks on the attacker, which the defender's id leaves out. With
        // five found, the sixth is refused.
        return battle.defender().id() == defender.id() && dayOf(battle.began()) == dayOf(moment);
    };
    if (server.isPresent(defender.id()))
        return AttackRefusal::OwnerAtHome;
    if (std::ranges::count_if(attacker.war().battles(), isOneOfToday) >= attacksADay)
        return AttackRefusal::TooOften;
    return standingRefusal(server, attacker, defender, moment);
}

AttackPermission permissionFor(Server& server, const Player& attacker, const Player& defender) {
    switch (standingRefusal(server, attacker, defender, unixTime())) {
    case AttackRefusal::UnderAttack:
        return AttackPermission::UnderAttack;
    case AttackRefusal::Newcomer:
        return AttackPermission::StarterProtection;
    case AttackRefusal::Protected:
        return AttackPermission::DamageProtection;
    case AttackRefusal::Destroyed:
        return AttackPermission::Destroyed;
    case AttackRefusal::TooWeak:
        return AttackPermission::LevelOutOfRange;
    default:
        break;
    }
    // Comes before the levels, so a player with a score to settle sees no warning.
    if (vengeanceLeft(attacker, defender.id()) > 0)
        return AttackPermission::Vengeance;
    return defender.level() - attacker.level() >= daringLag ? AttackPermission::AllowedWithWarning
                                                            : AttackPermission::Allowed;
}

const Player* attackerOf(Server& server, std::int64_t defenderId) {
    for (const auto& [id, player] : server.players().all()) {
        const Attack& attack = player.war().running();
        // Contests are passed over, so they don't make a base count as under attack.
        if (player.war().has_running() && !attack.is_contest() && attack.battle().defender().id() == defenderId)
            return &player;
    }
    return nullptr;
}

} // namespace server
