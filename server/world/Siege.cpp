/*
 * Works out how a boss round stands from the clock, the strongholds' prepared bases and the damage
 * kept in players' records. A `Round` turns time into a number and back; `assaultIn` and
 * `joinRound` find a player's share in it. Constructing a `Siege` takes the full health of the
 * buildings, subtracts what the players did, then what the prepared commanders would have done by
 * now, and the questions read the result. Each construction repeats this, so the same records and
 * the same second give the same siege.
 */
#include "server/world/Siege.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/base/Buildings.h"
#include "server/prepared/Commanders.h"
#include "server/world/Neighbours.h"

using namespace platform;

namespace server {
namespace {

// In seconds: 7200 for a round, of which the first 5400 are the fight.
constexpr std::int64_t lengthOfARound = 2 * 60 * 60, lengthOfItsFight = 90 * 60;

// Boss 1 starts on the round's boundary, boss 2 half a round (3600 seconds) later.
std::int64_t delayOf(const BossKind& boss) {
    return (boss.number - 1) * lengthOfARound / 2;
}

// Both bosses count their rounds from the same origin, so a round number alone would also match
// the other boss. The round is captured by reference and has to outlive the predicate.
auto isAssaultIn(const Round& round) {
    return [&round](const Assault& each) { return each.boss() == round.boss.number && each.round() == round.number; };
}

/// A commander who takes part, and his share of what they all do.
struct Volunteer {
    int number = 0;
    double share = 0;
};

/// One from each band of the levels that may enter.
std::vector<Volunteer> volunteersFor(const Round& round, BossRanking target) {
    // The round's start seeds both generators, so each call within a round gives the same
    // commanders and shares. `choice` has the same seed for both rankings, which keeps the same
    // commanders in them, while `form` also depends on the target and shifts their order. A last
    // band that would reach past `commanderCount` is left out.
    constexpr int weakest = 36, band = 4;
    Random choice(round.start()), form(round.start() + 1 + static_cast<int>(target));
    std::vector<Volunteer> volunteers;
    double all = 0;
    for (int first = weakest; first + band <= commanderCount; first += band) {
        const int number = first + choice.below(band);
        // The weight grows with the square of the number: at equal form, commander 72 does four
        // times as much as commander 36.
        all += volunteers.emplace_back(Volunteer{number, number * number * form.between(0.4, 1)}).share;
    }
    // Scales the weights so that the shares add up to 1.
    for (Volunteer& volunteer : volunteers)
        volunteer.share /= all;
    return volunteers;
}

/// Each attacks and rests, in a rhythm of his own.
int restOfCommander(int number) {
    // Each cycle opens with the rest: the result counts down from 180 to 0 and stays 0 for the
    // length of a fight. The offset puts neighbouring numbers 47 seconds apart.
    constexpr int offset = 47, rhythm = secondsOfBossFight + bossCooldown;
    return std::max(bossCooldown - static_cast<int>((unixTime() + number * offset) % rhythm), 0);
}

} // namespace

// For boss 2 at moment 10000, (10000 - 3600) / 7200 gives round 0, which started at 3600, stops
// being fought at 9000 and gives way to round 1 at 10800.
Round Round::at(const BossKind& boss, std::int64_t moment) {
    return {boss, (moment - delayOf(boss)) / lengthOfARound};
}

// Any boss number but the second's leads to the first boss, including that of an empty assault.
Round Round::of(const Assault& assault) {
    return {assault.boss() == worldBosses[1].number ? worldBosses[1] : worldBosses[0], assault.round()};
}

std::int64_t Round::start() const {
    return number * lengthOfARound + delayOf(boss);
}

std::int64_t Round::endOfFight() const {
    return start() + lengthOfItsFight;
}

// The empty assault is protobuf's shared default instance, so the reference stays valid and its
// damage reads as 0.
const Assault& assaultIn(const Player& player, const Round& round) {
    const auto& assaults = player.conquests().assaults();
    const auto assault = std::ranges::find_if(assaults, isAssaultIn(round));
    return assault == assaults.end() ? Assault::default_instance() : *assault;
}

// Adds an entry only if the round has none, so repeated calls give the same one.
Assault& joinRound(Player& player, const Round& round) {
    auto& assaults = *player.mutable_conquests()->mutable_assaults();
    if (const auto known = std::ranges::find_if(assaults, isAssaultIn(round)); known != assaults.end())
        return *known;
    Assault& assault = *assaults.Add();
    assault.set_boss(round.boss.number);
    assault.set_round(round.number);
    return assault;
}

// ---- Working it out ----

Siege::Siege(Server& server, const Player& player, const Round& round) : _round(round) {
    for (const Building& building : Stronghold::of(round.boss).owner().base().buildings()) {
        if (building.has_health())
            _health[building.id()] = building.health();
    }
    // The commanders stop at the end of the fight or at the earliest capture of the centre,
    // whichever comes first; after that the standing no longer moves. The clamp also keeps their
    // progress between 0 and 1.
    std::int64_t foughtUntil = std::clamp(unixTime(), round.start(), round.endOfFight());
    const std::vector<const Player*> besiegers = playersAround(server, player);
    for (const Player* besieger : besiegers) {
        if (const Assault& assault = assaultIn(*besieger, round); assault.has_took_centre_at())
            foughtUntil = std::min(foughtUntil, assault.took_centre_at());
    }
    // Players go first: the commanders may only take health that is left, and `addCommanders`
    // credits the first tower to one of them only if no player has it.
    for (const Player* besieger : besiegers)
        addPlayer(*besieger, assaultIn(*besieger, round));
    addCommanders(double(foughtUntil - round.start()) / lengthOfItsFight);
    // Whatever the commanders add to the players' damage, the last blow is left to a player.
    if (int& centre = _health[Stronghold::of(round.boss).centre().id()]; !hasFallen())
        centre = std::max(centre, 1);
}

/// They work through what the players leave of the base, from its far corner, and reach the command centre late.
void Siege::addCommanders(double progress) {
    constexpr double shareOfOutworks = 0.5, shareOfCentre = 0.4, centreIsReached = 0.4;
    const Stronghold& stronghold = Stronghold::of(_round.boss);
    const Building& centre = stronghold.centre();
    // Stays 0 for the first 40 percent of the fight, then rises to 1. At progress 0.7 it is 0.5,
    // so the centre has lost 0.2 of its health to the commanders and the outworks 0.35 of theirs.
    const double centreProgress = std::max(progress - centreIsReached, 0.0) / (1 - centreIsReached);
    const std::int64_t toCentre = wholePart(centre.health() * shareOfCentre * centreProgress);
    const std::int64_t toOutworks =
        wholePart(double(stronghold.totalHealth() - centre.health()) * shareOfOutworks * progress);

    for (const auto& [target, damage] :
         {std::pair{BossRanking::WholeBase, toOutworks + toCentre}, {BossRanking::Centre, toCentre}}) {
        for (const auto& [number, share] : volunteersFor(_round, target))
            _besiegers[target].push_back({commanderId(number), commanderWithoutBase(commanderId(number)).name(),
                                          wholePart(double(damage) * share), restOfCommander(number)});
    }

    hit(centre.id(), toCentre);
    std::int64_t left = toOutworks;
    // `left` is spent building by building in the order of the record, each taking what it still
    // can. The centre has had its own part above and is passed over.
    for (const Building& building : stronghold.owner().base().buildings()) {
        if (&building != &centre)
            left -= hit(building.id(), left);
        // The commanders were appended after the players and in rising order, so the last entry is
        // the one from the highest band.
        if (_firstTowerBy.empty() && propsOf(building).type == BuildingKind::Tower && healthOf(building.id()) == 0)
            _firstTowerBy = _besiegers[BossRanking::WholeBase].back().name;
    }
}

void Siege::addPlayer(const Player& player, const Assault& assault) {
    const int rest = static_cast<int>(std::max<std::int64_t>(assault.rests_until() - unixTime(), 0));
    _besiegers[BossRanking::WholeBase].push_back({player.id(), player.name(), assault.damage(), rest});
    _besiegers[BossRanking::Centre].push_back({player.id(), player.name(), assault.centre_damage(), rest});
    for (const auto& [buildingId, damage] : assault.damage_by_building())
        hit(buildingId, damage);
    if (assault.took_first_tower())
        _firstTowerBy = player.name();
    if (assault.has_took_centre_at())
        _centreTakenBy = player.name();
}

// Damage beyond the remaining health is lost: 500 against 300 leaves 0 and returns 300. A building
// without counted health returns 0, so the caller's budget is not used up on it.
std::int64_t Siege::hit(int buildingId, std::int64_t damage) {
    const auto health = _health.find(buildingId);
    if (health == _health.end())
        return 0;
    const int lost = static_cast<int>(std::min<std::int64_t>(damage, health->second));
    health->second -= lost;
    return lost;
}

// ---- Questions ----

bool Siege::isOpen() const {
    return !hasFallen() && unixTime() < _round.endOfFight();
}

// Works on a copy, since the stronghold is shared by all sieges of that boss.
Player Siege::base() const {
    Player owner = Stronghold::of(_round.boss).owner();
    for (const auto& [buildingId, health] : _health)
        findBuilding(owner, buildingId)->set_health(health);
    return owner;
}

int Siege::healthOf(int buildingId) const {
    const auto health = _health.find(buildingId);
    return health == _health.end() ? 0 : health->second;
}

std::int64_t Siege::healthLeft() const {
    std::int64_t left = 0;
    for (const auto& [buildingId, health] : _health)
        left += health;
    // Once the centre is taken the boss counts as beaten, even if other buildings still have
    // health.
    return hasFallen() ? 0 : left;
}

std::vector<Siege::Besieger> Siege::ranking(BossRanking target) const {
    std::vector<Besieger> ranked = _besiegers.at(target);
    std::erase_if(ranked, [](const Besieger& besieger) { return besieger.damage == 0; });
    // The sort is stable, so at equal damage players stay ahead of commanders, who were added
    // later.
    std::ranges::stable_sort(ranked, std::greater(), &Besieger::damage);
    return ranked;
}

int Siege::placeOf(std::int64_t playerId, BossRanking target) const {
    const std::vector<Besieger> ranked = ranking(target);
    const auto own = std::ranges::find(ranked, playerId, &Besieger::id);
    return own == ranked.end() ? 0 : static_cast<int>(own - ranked.begin()) + 1;
}

std::vector<Siege::Besieger> Siege::waiting() const {
    std::vector<Besieger> resting = _besiegers.at(BossRanking::WholeBase);
    // Nobody waits once the siege is closed, whatever cooldown remains.
    std::erase_if(resting, [this](const Besieger& besieger) { return besieger.cooldown == 0 || !isOpen(); });
    std::ranges::stable_sort(resting, {}, &Besieger::cooldown);
    return resting;
}

} // namespace server
