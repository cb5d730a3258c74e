/*
 * Runs fights between members of different guilds. `detectEnemy` picks an enemy and stores him,
 * with the stakes, in the player's own record. The called-out mark set there is what lets the
 * session hooks hand out a copy of his base, begin the fight and settle it. Settling clears the
 * enemy, turns the damage into shares of the stakes and books the result for both sides. Leaving
 * the base or logging in again drops the mark but keeps the enemy, so a new look is needed before
 * a fight.
 */
#include "server/guilds/GuildWar.h"

#include "battle.pb.h"
#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/attacks/Attack.h"
#include "server/guilds/GuildOrder.h"
#include "server/store/TopUps.h"
#include "server/world/Neighbours.h"
#include "server/world/Standing.h"

namespace server {
namespace {

// In credits. `callOut` tells the client this price and `detectEnemy` charges it, so both must go
// by the same constant.
constexpr int priceOfAnotherEnemy = 5;
// The least damage with which the attacker wins; with any less the defender does.
constexpr int damageOfAGuildVictory = 50;

// ---- Finding an enemy ----

/// Null unless the player can be met, and serves in a guild other than this one.
const Guild* hostileGuildOf(Server& server, const Guild& own, std::int64_t playerId) {
    // Guilds are compared by address, so `own` must be the stored record and not a copy. A player
    // without a guild passes that comparison, but then the result is null anyway.
    const Player* player = server.players().find(playerId);
    const Guild* guild = server.guilds().guildOf(playerId);
    return player && guild != &own && canMeet(server, *player, own) ? guild : nullptr;
}

/// One of the few in other guilds who are nearest to the player's level; 0 if there is nobody.
std::int64_t pickEnemy(const GuildOrder& order) {
    constexpr int shortList = 6;
    std::vector<const Player*> rivals;
    for (const Player* other : neighboursOf(order.server, order.player)) {
        // The present enemy is left out, so that paying for another one cannot bring the same one
        // back.
        if (other->id() != order.player.guild().enemy().id() &&
            hostileGuildOf(order.server, order.guild(), other->id()))
            rivals.push_back(other);
    }
    if (rivals.empty())
        return 0;
    // Sorted by distance in level, up or down: for a player of level 30, rivals of levels 28, 31
    // and 35 come as 31, 28, 35. Equal distances keep the order of `neighboursOf`.
    std::ranges::stable_sort(rivals, {},
                             [&](const Player* rival) { return std::abs(rival->level() - order.player.level()); });
    // Of ten rivals one of the nearest six is drawn, of four one of all four. The empty list must
    // be dealt with before, as there would be nothing to draw from.
    return rivals[platform::Random::shared().below(std::min(static_cast<int>(rivals.size()), shortList))]->id();
}

wire::GuildCombatResInfo asResInfo(const GuildPoints& points) {
    wire::GuildCombatResInfo told;
    told.set_honor(static_cast<int>(points.honor));
    told.set_contr(static_cast<int>(points.contribution));
    told.set_guildhonor(static_cast<int>(points.guildHonor));
    told.set_guildcontr(static_cast<int>(points.guildContribution));
    return told;
}

/// A higher guild is worth more, and an officer wins more than a member.
wire::GuildCombatResInfo stakesFor(const GuildMember& attacker, const Guild& hostile) {
    // The level of the enemy's guild sets the base, the attacker's position the percentage on top.
    // The member's own honour is the one stake that is not raised.
    const QVGuildCfgItem level = guildTables().levelOrNothing(hostile.level());
    const QVGuildPositionCfgItem bonus = guildTables().rightsOf(attacker.position());
    // Multiplies before it divides, so only the end result is rounded down: a stake of 25 raised
    // by 10 percent is 2750 / 100 = 27.
    const auto raised = [](int stake, int percent) { return stake * (100 + percent) / 100; };
    return asResInfo({.honor = level.honorbase,
                      .contribution = raised(level.contribase, bonus.contri),
                      .guildHonor = raised(level.honorbase, bonus.guildHonor),
                      .guildContribution = raised(level.contribase, bonus.guildContri)});
}

// The enemy must serve in a guild, as it is dereferenced unasked; both ways to get here have gone
// through `hostileGuildOf`. The stakes are kept in the player's record, so that the settlement
// pays what was shown here even if a guild's level or a position changes meanwhile.
GuildError callOut(const GuildOrder& order, std::int64_t enemyId) {
    const Guild& hostile = *order.server.guilds().guildOf(enemyId);
    GuildEnemy& enemy = *order.player.mutable_guild()->mutable_enemy();
    enemy.set_id(enemyId);
    // Opens the enemy's base to this player until `standDown` or the settlement.
    enemy.set_is_called_out(true);
    *enemy.mutable_stakes() = stakesFor(order.member(), hostile);

    wire::RseGuildOp answer = order.answer();
    *answer.mutable_guildcombatenemybase() = asListedBase(order.server, playerOrNobody(order.server, enemyId));

    wire::GuildCombatLoadInfo& told = *answer.mutable_guildcombatloadinfo();
    told.set_guildname(hostile.name());
    told.set_guildlv(hostile.level());
    told.set_guildrank(findMember(hostile, enemyId)->position());
    told.set_honor(static_cast<int>(findMember(hostile, enemyId)->honor()));
    *told.mutable_resinfo() = enemy.stakes();
    told.set_changeenemycostcredit(priceOfAnotherEnemy);
    return order.reply(answer);
}

// ---- At the enemy's base ----

bool hasCalledOut(const Player& player, std::int64_t baseId) {
    // The id alone is not enough: it stays in the record after `standDown`, when the base is
    // closed again.
    return player.guild().enemy().is_called_out() && player.guild().enemy().id() == baseId;
}

std::optional<Player> copyOfEnemyBase(Server& server, const Player& viewer, std::int64_t baseId) {
    return hasCalledOut(viewer, baseId) ? copyForContest(server, baseId) : std::nullopt;
}

// Only the mark goes. The enemy's id stays, by which `detectEnemy` finds the same one again
// without charge.
void standDown(Session& session) {
    if (session.player().guild().enemy().is_called_out())
        session.player().mutable_guild()->mutable_enemy()->clear_is_called_out();
}

void leaveEnemyBase(Session& session) {
    // Leaving some other base does not touch the call.
    if (hasCalledOut(session.player(), session.hostId()))
        standDown(session);
}

std::optional<AttackRefusal> beginGuildFight(Session& session, const wire::RceAttack& request) {
    Player& player = session.player();
    const bool isAtEnemys = hasCalledOut(player, session.hostId());
    // Neither the base nor the battle type speaks of a guild fight, so this hook has no say. If
    // just one of them does, the request contradicts itself and is refused below.
    if (!isAtEnemys && request.battletype() != guildBattleType)
        return std::nullopt;
    const Guild* guild = session.server().guilds().guildOf(player.id());
    // The fights left are counted here again, since `detectEnemy` uses none up and a player may
    // look many times before he fights.
    if (!isAtEnemys || request.battletype() != guildBattleType || !guild || fightsLeft(*guild, player) == 0)
        return AttackRefusal::NoSuchFight;
    const AttackRefusal refusal = beginContest(session);
    // A fight is used up when it begins, not when it is settled; a refused one costs nothing.
    if (refusal == AttackRefusal::None) {
        GuildDay& today = *player.mutable_guild()->mutable_today();
        today.set_fights_fought(today.fights_fought() + 1);
    }
    return refusal;
}

// ---- The reckoning ----

struct GuildFighter {
    // Refers to the records without owning them, and is meant to live no longer than one
    // settlement. The player must be a member of the guild, or `position` has nothing to read.
    const Guild& guild;
    const Player& player;

    int position() const { return findMember(guild, player.id())->position(); }
};

GuildPoints shareOfStakes(const wire::GuildCombatResInfo& stakes,
                          const std::function<std::int64_t(std::int64_t)>& share) {
    // The values go in by place: honor, contribution, guildHonor, guildContribution.
    return {share(stakes.honor()), share(stakes.contr()), share(stakes.guildhonor()), share(stakes.guildcontr())};
}

void fileGuildFight(GuildMember& member, const wire::CombatDetailInfo& fight) {
    constexpr int fightsOnFile = 20;
    auto& fights = *member.mutable_fights();
    *fights.Add() = fight;
    // The list runs from the oldest to the newest and grows by one at a time, so dropping the
    // first is enough: the 21st fight pushes out the 1st.
    if (fights.size() > fightsOnFile)
        fights.erase(fights.begin());
}

// Books one side only and is called once for each, with `isWon` and `gains` as that side sees
// them.
void bookGuildFight(Server& server, const GuildFighter& side, const GuildFighter& opponent, GuildLine kind, bool isWon,
                    const GuildPoints& gains) {
    constexpr int won = 1, lost = 2;
    const wire::GuildCombatResInfo told = asResInfo(gains);
    wire::CombatDetailInfo fight;
    fight.set_type(kind == GuildLine::Fight ? guildBattleType : 0);
    fight.set_atktime(static_cast<std::int32_t>(unixTime()));
    fight.set_enemyguildname(opponent.guild.name());
    fight.set_enemyname(opponent.player.name());
    fight.set_enemyguildrank(opponent.position());
    fight.set_success(isWon);
    fight.set_honor(told.honor());
    fight.set_conval(told.contr());
    fight.set_guildhonor(told.guildhonor());
    fight.set_guildconval(told.guildcontr());

    // The member is looked up anew in the record that `change` returns, because `side` only gives
    // constant access. The points must be awarded before the news is built, or the members would
    // be shown the old totals.
    Guild& guild = server.guilds().change(side.guild);
    GuildMember& member = *findMember(guild, side.player.id());
    award(guild, member, gains);
    fileGuildFight(member, fight);

    // The line carries bare values, so their order matters: this side's player, the result, the
    // four gains, then the opponent.
    chronicle(server, guild, kind,
              asValues(side.player.name(), standingOf(server, side.player).militaryRank, side.position(),
                       isWon ? won : lost, gains.honor, gains.contribution, gains.guildHonor, gains.guildContribution,
                       opponent.guild.name(), opponent.guild.level(), opponent.player.name(),
                       standingOf(server, opponent.player).militaryRank, opponent.position()));
    pushGuildStanding(server, side.player.id());
    tellMembers(server, guild, guildNews(server, guild));
}

/// It counts for nothing if one of the two has left their guild meanwhile.
void settleGuildFight(Server& server, const Outcome& outcome, wire::RseAttack& answer) {
    if (!outcome.isComputerBase || !hasCalledOut(outcome.attacker, outcome.baseId))
        return;
    // A copy, as the next line clears the record it comes from. Clearing comes before the checks,
    // so a fight that counts for nothing also uses up the enemy, and the next look draws a new
    // one.
    const wire::GuildCombatResInfo stakes = outcome.attacker.guild().enemy().stakes();
    outcome.attacker.mutable_guild()->clear_enemy();
    const Guild* own = server.guilds().guildOf(outcome.attacker.id());
    const Guild* hostile = own ? hostileGuildOf(server, *own, outcome.baseId) : nullptr;
    if (!hostile)
        return;

    const GuildFighter attacker{*own, outcome.attacker}, defender{*hostile, playerOrNobody(server, outcome.baseId)};
    const GuildCombatShares shares = guildTables().sharesAt(outcome.damage);
    const GuildPoints gains = shareOfStakes(stakes, std::bind_front(&GuildCombatShares::wonByAttacker, shares));
    // Damage of 50 is a victory for the attacker and a defeat for the defender, 49 the reverse.
    // Both may gain points either way, as the shares are worked out apart from this.
    const bool isWon = outcome.damage >= damageOfAGuildVictory;
    bookGuildFight(server, attacker, defender, GuildLine::Fight, isWon, gains);
    bookGuildFight(server, defender, attacker, GuildLine::Defence, !isWon,
                   shareOfStakes(stakes, std::bind_front(&GuildCombatShares::wonByDefender, shares)));
    *answer.mutable_resinfo() = asResInfo(gains);
}

} // namespace

GuildError describeFights(const GuildOrder& order) {
    wire::RseGuildOp answer = order.answer();
    *answer.mutable_combatdetail()->mutable_info() = order.member().fights();
    return order.reply(answer);
}

GuildError buyFights(const GuildOrder& order) {
    // The price depends on how many purchases were made today, so the first is looked up with 0.
    // No price means that no more can be bought.
    const int purchases = order.player.guild().today().purchases();
    const std::optional<int> price = guildTables().extraFightPrice(purchases);
    if (!price)
        return GuildError::BadRequest;
    if (vipLevelOf(order.player) < guildTables().extraFights()->viplv)
        return GuildError::VipLevelTooLow;
    // Charged after the other refusals, so that nobody pays for a purchase that is then turned
    // down.
    if (charge(order.session, {.credits = *price}) != Lack::Nothing)
        return GuildError::TooFewCredits;
    order.player.mutable_guild()->mutable_today()->set_purchases(purchases + 1);
    return describeFights(order);
}

/// Looking costs no fight, and so looking again brings the same enemy.
GuildError detectEnemy(const GuildOrder& order) {
    if (order.player.war().has_running())
        return GuildError::AlreadyUnderWay;
    if (fightsLeft(order.guild(), order.player) == 0)
        return GuildError::UsedUpForToday;
    const std::int64_t known = order.player.guild().enemy().id();
    // A known enemy who has left his guild, or joined this one, no longer counts; then a new one
    // is drawn without charge.
    if (!order.request.changeenemy() && hostileGuildOf(order.server, order.guild(), known))
        return callOut(order, known);

    // Drawn before the charge, so nobody pays when there is no enemy to be had. That case is
    // answered without an enemy and is not an error.
    const std::int64_t enemyId = pickEnemy(order);
    if (enemyId == 0)
        return order.reply(order.answer());
    if (order.request.changeenemy() && charge(order.session, {.credits = priceOfAnotherEnemy}) != Lack::Nothing)
        return GuildError::TooFewCredits;
    return callOut(order, enemyId);
}

// The hooks also run for sessions and attacks that have nothing to do with guild fights, so each
// looks for the called-out mark itself. `standDown` at login drops a mark that a former session
// left behind.
void hookGuildWar(Answers& answers) {
    answers.hook({.login = standDown,
                  .leave = leaveEnemyBase,
                  .computerBase = copyOfEnemyBase,
                  .beginFight = beginGuildFight,
                  .attackEnded = settleGuildFight});
}

} // namespace server
