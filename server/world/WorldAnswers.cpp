// The computer's bases that are always there, the campaign's and the factions', and the list of the PvE hub.

#include "base.pb.h"
#include "base/rules/Level.h"
#include "features/world/rules/Campaign.h"
#include "server/Server.h"
#include "server/attacks/Attack.h"
#include "server/base/Buildings.h"
#include "server/prepared/Commanders.h"
#include "world.pb.h"

#include <algorithm>

namespace server {
namespace {

/// The base is told to be of the level that was asked for, though it may be worth more.
Player computerOwner(const std::string& name, std::int64_t baseId, Strength strength) {
    Player owner;
    owner.set_id(baseId);
    owner.set_name(name);
    makeOpponent(owner, strength);
    owner.set_level(strength.level);
    return owner;
}

// ---- The campaign: only the next stage can be fought ----

constexpr int factionOfTheCampaign = 1;

bool isStage(std::int64_t baseId) {
    return baseId >= 1 && baseId <= campaignStages;
}

bool isNextStage(const Player& player, std::int64_t baseId) {
    return isStage(baseId) && baseId == player.conquests().stages_cleared() + 1;
}

/// How strong the bases of some stages are; between them it rises evenly. The level is a little below that at which the
/// slower players come there. Only the first with a gun are ahead of him, since a base has none below level 3. Towers,
/// mines and guards are those of the level `armament`: it waits while a player has no tanks against them.
constexpr struct Milestone {
    int stage, level, armament;
} milestones[] = {{1, 1, 1},    {2, 3, 3},    {4, 3, 3},    {5, 4, 4},    {8, 6, 6},
                  {10, 8, 7},   {14, 10, 9},  {20, 12, 10}, {30, 14, 10}, {46, 15, 11},
                  {58, 18, 15}, {66, 21, 18}, {75, 25, 19}, {86, 30, 21}, {campaignStages, 36, 26}};

/// With the generals and arms of the level, a landing on the open flank takes nearly every base at the first attempt.
Strength strengthOf(int stage) {
    constexpr int seedBeforeTheFirst = 1000;
    const Milestone* to = std::ranges::lower_bound(milestones + 1, std::end(milestones), stage, {}, &Milestone::stage);
    const Milestone* from = to - 1;
    const auto between = [&](int first, int last) {
        return first + (last - first) * (stage - from->stage) / (to->stage - from->stage);
    };
    const int level = between(from->level, to->level), armament = between(from->armament, to->armament);
    return {.level = level,
            .seed = static_cast<std::uint64_t>(seedBeforeTheFirst + stage),
            .armamentLag = level - armament};
}

/// The first stage: a command centre and a few works, so badly shot up that a handful of riflemen takes them. A
/// newcomer's stores have room for what it holds. It stands where the tutorial's camera looks, with the centre above
/// the panel from which troops are sent. In the tutorial the client gives each building half of its full health
/// instead, and eight tanks come to help. At these levels the works are nearly as tough as the centre, and the post
/// holds for nearly half a minute.
void shrinkToBorderPost(Player& owner) {
    constexpr int levelOfCentre = 3, levelOfWorks = 8, partsOfHealth = 50, partsOfStock = 3;
    static const std::map<BuildingType, platform::Point> places{
        {BuildingType::CommandCentre, {25, -415}},
        {BuildingType::MetalStorage, {220, -220}},
        {BuildingType::OilStorage, {105, -235}},
        {BuildingType::MetalFactory, {230, -335}},
    };
    auto& buildings = *owner.mutable_base()->mutable_buildings();
    const auto isSurplus = [](const Building& building) { return !places.contains(typeOf(building)); };
    buildings.erase(std::remove_if(buildings.begin(), buildings.end(), isSurplus), buildings.end());
    for (Building& building : buildings) {
        const platform::Point place = places.at(typeOf(building));
        building.set_x(static_cast<int>(place.x));
        building.set_y(static_cast<int>(place.y));
        building.set_level(typeOf(building) == BuildingType::CommandCentre ? levelOfCentre : levelOfWorks);
        setHealth(owner, building, fullHealth(owner, building) / partsOfHealth);
        building.set_stored(building.stored() / partsOfStock);
    }
    owner.set_metal(owner.metal() / partsOfStock);
    owner.set_oil(owner.oil() / partsOfStock);
}

std::optional<Player> stageBase(Server&, const Player& viewer, std::int64_t baseId) {
    if (!isNextStage(viewer, baseId))
        return std::nullopt;
    const int stage = static_cast<int>(baseId);
    Player owner = computerOwner("Stage " + std::to_string(stage), baseId, strengthOf(stage));
    if (baseId == 1)
        shrinkToBorderPost(owner);
    return owner;
}

void describeCampaign(const Load& load, wire::RseLoad& answer) {
    answer.set_pvelevel(load.viewer.conquests().stages_cleared() + 1);
    if (!isStage(load.owner.id()))
        return;
    answer.set_factionid(factionOfTheCampaign);
    answer.clear_baseground(); // the client knows each stage's ground
}

void clearStage(Server&, const Outcome& outcome, wire::RseAttack&) {
    if (outcome.hasFallen && isNextStage(outcome.attacker, outcome.baseId))
        outcome.attacker.mutable_conquests()->set_stages_cleared(static_cast<int>(outcome.baseId));
}

// ---- The factions: they take turns to hold one base of each level ----

constexpr int factionIdOffset = 1000;

std::optional<int> levelOfFactionBase(std::int64_t baseId) {
    if (baseId <= factionIdOffset || baseId > factionIdOffset + highestBaseLevel)
        return std::nullopt;
    return static_cast<int>(baseId - factionIdOffset);
}

int factionAt(int level) {
    constexpr int factions = 6;
    return (level - 1) % factions + 1;
}

bool liesInRuins(const Player& player, int level) {
    return std::ranges::count(player.conquests().fallen_faction_levels(), level) > 0;
}

std::optional<Player> factionBase(Server&, const Player& viewer, std::int64_t baseId) {
    constexpr int firstDrawing = 100'000; // which no stage has
    const std::optional<int> level = levelOfFactionBase(baseId);
    if (!level || liesInRuins(viewer, *level))
        return std::nullopt;
    return computerOwner("Faction " + std::to_string(factionAt(*level)), baseId,
                         asOpponent(*level, firstDrawing + *level));
}

/// The map room lists the weakest that stand, so each victory brings a stronger one onto the list. Those of level 1
/// have nobody to resist.
void describeFactions(const Load& load, wire::RseLoad& answer) {
    constexpr int mostLevelsBelow = 10, basesOnTheMap = 12, weakestOfAll = 2;
    if (const std::optional<int> level = levelOfFactionBase(load.owner.id()))
        answer.set_factionid(factionAt(*level));
    if (!load.isOwnBase())
        return;
    const int weakest = std::max({load.viewer.level() - mostLevelsBelow, load.viewer.level() / 2, weakestOfAll});
    for (int level = weakest; level < weakest + basesOnTheMap && level <= highestBaseLevel; ++level) {
        wire::WmStatus& base = *answer.add_wmstatus();
        base.set_baseid(std::to_string(factionIdOffset + level));
        base.set_level(level);
        base.set_destroyed(liesInRuins(load.viewer, level));
        base.set_factionid(factionAt(level));
    }
}

void razeFactionBase(Server&, const Outcome& outcome, wire::RseAttack&) {
    if (const std::optional<int> level = levelOfFactionBase(outcome.baseId); level && outcome.hasFallen)
        outcome.attacker.mutable_conquests()->add_fallen_faction_levels(*level);
}

void rebuildFactionBases(Server&, Player& player) {
    if (player.has_conquests())
        player.mutable_conquests()->clear_fallen_faction_levels();
}

// ---- The hub ----

void answerPveInfo(Session& session, const wire::RceGetPVEInfo&) {
    wire::RseGetPVEInfo answer;
    session.server().answers().run(&Hooks::offerFights, session.player(), answer);
    session.send(answer);
}

} // namespace

void giveVeteranConquests(Player& player) {
    constexpr int stagesCleared = 85;
    player.mutable_conquests()->set_stages_cleared(stagesCleared);
}

void addWorldAnswers(Answers& answers) {
    answers.add(answerPveInfo);
    answers.hook({.computerBase = stageBase, .load = describeCampaign, .attackEnded = clearStage});
    answers.hook({.computerBase = factionBase,
                  .load = describeFactions,
                  .attackEnded = razeFactionBase,
                  .newDay = rebuildFactionBases});
}

} // namespace server
