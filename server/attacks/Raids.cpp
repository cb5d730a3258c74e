#include "server/attacks/Raids.h"

#include "base/rules/Yard.h"
#include "features/store/rules/VipLevels.h"
#include "platform/foundation/Numbers.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/answers/Hooks.h"
#include "server/army/Army.h"
#include "server/attacks/Attack.h"
#include "server/attacks/Battles.h"
#include "server/attacks/Losses.h"
#include "server/attacks/Permission.h"
#include "server/attacks/RaidCourse.h"
#include "server/base/Buildings.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Newcomer.h"

using platform::Random;

namespace server {
namespace {

// ---- Who comes, and when ----

/// The commanders whom the player has attacked, and who have not struck back yet.
std::vector<std::int64_t> avengersOf(const Player& player) {
    std::vector<std::int64_t> avengers;
    for (const Battle& battle : player.war().battles()) {
        const std::int64_t id = battle.defender().id();
        if (isCommander(id) && unansweredAttacks(player, player.id(), id) > 0)
            avengers.push_back(id);
    }
    return avengers;
}

/// The commanders who are nearest to the player's level, without those of his own guild.
std::vector<std::int64_t> commandersNear(Server& server, const Player& player) {
    constexpr int count = 12;
    const Guild* guild = server.guilds().guildOf(player.id());
    std::vector<std::int64_t> commanders(commanderCount);
    std::iota(commanders.begin(), commanders.end(), commanderId(0));
    std::erase_if(commanders, [&](std::int64_t id) { return guild && server.guilds().guildOf(id) == guild; });
    std::ranges::stable_sort(
        commanders, {}, [&](std::int64_t id) { return std::abs(commanderWithoutBase(id).level() - player.level()); });
    commanders.resize(count);
    return commanders;
}

bool wasAttackedSince(const Player& player, std::int64_t moment) {
    return std::ranges::any_of(player.war().battles(), [&](const Battle& battle) {
        return battle.defender().id() == player.id() && battle.began() > moment;
    });
}

/// Nobody, in most hours.
std::optional<std::int64_t> whoComes(Server& server, const Player& player, std::int64_t moment) {
    constexpr std::int64_t leastPause = 6 * secondsInAnHour;
    constexpr int percentForAvengers = 6, percentForNeighbours = 2;
    if (wasAttackedSince(player, moment - leastPause))
        return std::nullopt;
    const std::vector<std::int64_t> avengers = avengersOf(player);
    if (!happens(avengers.empty() ? percentForNeighbours : percentForAvengers))
        return std::nullopt;
    const std::vector<std::int64_t> commanders = avengers.empty() ? commandersNear(server, player) : avengers;
    return commanders[Random::shared().below(static_cast<int>(commanders.size()))];
}

// ---- How strong the two sides are ----

double strengthOf(const Player& owner, const Building& building) {
    const BuildingProps& props = propsOf(building);
    if (isBeingBuilt(building) || building.is_spent())
        return 0;
    switch (props.type) {
    case BuildingKind::Tower:
        return healthOf(owner, building);
    case BuildingKind::Wall: // it only holds them up
        return healthOf(owner, building) / 2.0;
    case BuildingKind::Trap:
        return props.damage.at(building.level());
    default:
        return 0;
    }
}

/// Beside strong works troops do best to stand their ground, and without them to go and meet the enemy.
double worthOfStance(int stance, bool haveCover) {
    constexpr double usual = 1, fitting = 1.4, wrong = 0.7;
    if (stance == UnitTypes::STANCE_NORMAL)
        return usual;
    return (stance == UnitTypes::STANCE_STANDGROUND) == haveCover ? fitting : wrong;
}

/// From a level on, commanders land these two types of units.
constexpr struct Column {
    int fromLevel;
    std::array<UnitTypes::Type, 2> types;
} columns[] = {{1, {UnitTypes::UNIT_FOOT_RPG, UnitTypes::UNIT_FOOT_RIFLE}},
               {8, {UnitTypes::UNIT_FOOT_FLAME, UnitTypes::UNIT_FOOT_RPG}},
               {14, {UnitTypes::UNIT_VEHICLE_TANK1, UnitTypes::UNIT_FOOT_FLAME}},
               {18, {UnitTypes::UNIT_VEHICLE_TANK2, UnitTypes::UNIT_VEHICLE_TANK1}},
               {26, {UnitTypes::UNIT_VEHICLE_TANK3, UnitTypes::UNIT_VEHICLE_TANK2}},
               {34, {UnitTypes::UNIT_VEHICLE_MEGATANK, UnitTypes::UNIT_VEHICLE_TANK2}}};

/// As many as can be landed in one attack.
void raiseColumn(Player& raider) {
    const int room = capacityAt(commandCentreLevel(yardOf(raider)), CapacityKind::Attack);
    const Column& column = *(std::ranges::upper_bound(columns, raider.level(), {}, &Column::fromLevel) - 1);
    raider.clear_army();
    for (const UnitTypes::Type type : column.types) {
        for (int left = room / 2; left >= UnitCatalogue::find(type)->storage;
             left -= UnitCatalogue::find(type)->storage)
            enlist(raider, type, {});
    }
}

// ---- The raid ----

/// Who strikes has recovered, and gives up the protection that his own losses brought him.
void makeAnswerable(Server& server, std::int64_t commander) {
    if (server.players().find(commander)->war().has_recovers_at() && !attackerOf(server, commander))
        restoreCommander(server.change(commander));
}

void raid(Server& server, Player& defender, std::int64_t commander, std::int64_t moment) {
    Player raider = commanderWithoutBase(commander);
    if (whyNotAttack(server, raider, defender, moment) != AttackRefusal::None)
        return;
    makeCommander(raider, {.level = raider.level(), .seed = static_cast<std::uint64_t>(commander)});
    const int damage = damageOfRaid(raider, defender);
    raiseColumn(raider);

    Attack& attack = *raider.mutable_war()->mutable_running();
    *attack.mutable_battle() = battleBetween(raider, defender, moment);
    const RaidCourse course = RaidCourse::imagine(raider, defender, damage);
    bookLosses(server, raider, defender, course.landing);
    bookLosses(server, raider, defender, course.battle);
    if (damage < damageOfAFallenBase)
        noteWithdrawal(*attack.mutable_battle());
    settleWithDefender(defender, attack, moment);
    makeAnswerable(server, commander);
}

/// The commanders themselves and the computer's bases have never logged in. Whoever breaks off the tutorial finds his
/// base as he has left it.
bool canBeRaided(const Player& player) {
    return player.logins() > 0 && player.tutorial_stage() >= tutorialCompleted;
}

double strengthOfWorks(const Player& owner) {
    double works = 0;
    for (const Building& building : owner.base().buildings())
        works += strengthOf(owner, building);
    return works;
}

} // namespace

/// Towers cover their own side. Troops go where the enemy lands, so they are worth more.
double strengthOf(const Player& owner) {
    constexpr double worthOfTroops = 4;
    const double works = strengthOfWorks(owner);
    double troops = 0;
    for (const Soldier& unit : owner.army().units())
        troops += healthOf(owner, unit);
    return works + worthOfTroops * troops * worthOfStance(owner.stance(), works > troops);
}

/// Half of a base falls to him that is armed with so much of what his own level allows.
int damageOfRaid(const Player& raider, const Player& defender) {
    constexpr double shareOfOwnWorks = 0.55, mostLuck = 0.25;
    constexpr int goesHomeAt = 70;
    const double odds = shareOfOwnWorks * strengthOfWorks(raider) / std::max(strengthOf(defender), 1.0) *
                        Random::shared().between(1 - mostLuck, 1 + mostLuck);
    return platform::wholePartInt(std::min<double>(damageOfAFallenBase * odds * odds, goesHomeAt));
}

std::int64_t untilNextRaid(const Player& player) {
    const std::int64_t sinceLogin = player.clock() - player.last_login();
    return canBeRaided(player) ? secondsInAnHour - sinceLogin % secondsInAnHour : Hooks::never;
}

void passTimeOfRaids(Server& server, Player& player, std::int64_t seconds) {
    if (!canBeRaided(player) || server.sessionOf(player.id()) || !intervalFilled(player, seconds, secondsInAnHour))
        return;
    const std::int64_t moment = player.clock() + seconds;
    if (const auto commander = whoComes(server, player, moment))
        raid(server, player, *commander, moment);
}

} // namespace server
