// The army groups: they take turns of a few days, and each is fought through stage by stage.

#include "base.pb.h"
#include "features/world/rules/NpcGroups.h"
#include "features/world/rules/PveKinds.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/attacks/Attack.h"
#include "server/players/Goods.h"
#include "server/prepared/Commanders.h"
#include "world.pb.h"

namespace server {
namespace {

constexpr std::int64_t turnOfAGroup = 3 * secondsInADay;

// Numbers the turns in blocks of three days from the zero of Unix time, so no starting date has to
// be stored. A turn lasts 259,200 seconds, and the moment 600,000 falls into turn 2.
std::int64_t turnAt(std::int64_t moment) {
    return moment / turnOfAGroup;
}

std::int64_t presentTurn() {
    return turnAt(unixTime());
}

// The groups follow one another in the order of their rows and then start over: with four groups,
// turn 10 takes index 2. Adding or removing a row therefore can change which group is present now.
// An empty table gives 0.
int groupOf(std::int64_t turn) {
    const std::vector<NPCGroupSetData>& groups = table<NPCGroupSetData>().rows();
    return groups.empty() ? 0 : groups[turn % groups.size()].id;
}

// Progress made in another turn reads as 0, so nothing has to be reset when the groups change.
int groupStagesCleared(const Player& player, std::int64_t turn) {
    const ArmyGroupProgress& progress = player.conquests().army_group();
    return progress.turn() == turn ? progress.stages_cleared() : 0;
}

// The turn and the count are written together, as the count means nothing without its turn.
void setGroupStagesCleared(Player& player, std::int64_t turn, int stages) {
    ArmyGroupProgress& progress = *player.mutable_conquests()->mutable_army_group();
    progress.set_turn(turn);
    progress.set_stages_cleared(stages);
}

/// Null if the base is no stage of any group.
const NPCGroupCustomData* groupStageAt(std::int64_t baseId) {
    const std::vector<NPCGroupCustomData>& stages = table<NPCGroupCustomData>().rows();
    const auto stage = std::ranges::find(stages, baseId, &NPCGroupCustomData::npcID);
    return stage == stages.end() ? nullptr : &*stage;
}

/// Null unless that base is the player's next in this turn.
const NPCGroupCustomData* nextGroupStageAt(const Player& player, std::int64_t baseId, std::int64_t turn) {
    const NPCGroupCustomData* stage = groupStageAt(baseId);
    // Stages must be taken in order, from 1 upwards: with two cleared, only the third qualifies. A
    // cleared stage fails this test, as does any stage of a group whose turn it is not.
    const bool isNext =
        stage && stage->groupID == groupOf(turn) && stage->customOrder == groupStagesCleared(player, turn) + 1;
    return isNext ? stage : nullptr;
}

// ---- What the client is told ----

wire::RseBaseChgData groupEventOf(const Player& player) {
    wire::RseBaseChgData event;
    event.set_periods(groupOf(presentTurn()));
    event.set_custom(groupStagesCleared(player, presentTurn()));
    event.set_timeopen(static_cast<std::int32_t>(presentTurn() * turnOfAGroup));
    // The first second of the following turn, so one turn ends exactly where the next begins.
    event.set_timeover(static_cast<std::int32_t>((presentTurn() + 1) * turnOfAGroup));
    return event;
}

void pushGroupEvent(Server& server, Player& player) {
    server.push(player.id(), groupEventOf(player));
}

void offerArmyGroup(const Player& player, wire::RseGetPVEInfo& list) {
    // Built from the same event that the client gets at login, so the hub and the event agree on
    // times and progress.
    const wire::RseBaseChgData event = groupEventOf(player);
    wire::PVEInfo& info = *list.add_pveinfo();
    info.set_pveid(static_cast<int>(PveActivity::NpcGroup));
    info.set_starttime(event.timeopen());
    info.set_endtime(event.timeover());
    info.set_curpass(event.custom());
}

// ---- A stage ----

void answerGroupStage(Session& session, const wire::RceNPCActive& request) {
    constexpr int notTheNextStage = 1;
    const NPCGroupCustomData* stage = nextGroupStageAt(session.player(), request.npcid(), presentTurn());
    // The base must be the next stage by the server's own count, and the group and the step that
    // the client names must fit that stage as well.
    const bool isGranted = request.type() == attackNpcStage && stage && stage->groupID == request.armygroup() &&
                           stage->customOrder == request.armystep();
    wire::RseNPCActive answer;
    answer.set_type(request.type());
    answer.set_ret(isGranted ? 0 : notTheNextStage);
    session.send(answer);
}

/// Its prize is fixed, so there is nothing to loot.
std::optional<Player> groupStageBase(Server&, const Player& viewer, std::int64_t baseId) {
    const NPCGroupCustomData* stage = nextGroupStageAt(viewer, baseId, presentTurn());
    if (!stage)
        return std::nullopt;
    Player owner;
    // The owner is made up for this view and carries the base's id as a player's id.
    // `describeGround` finds the stage again by that id.
    owner.set_id(baseId);
    owner.set_name(stage->description);
    makeOpponent(owner, asOpponent(stage->level, baseId));
    emptyStores(owner);
    return owner;
}

/// The column of the groups' table that the client does not read.
struct GroupGround {
    int id = 0;
    std::string ground; ///< of all its bases, as the store calls it; empty for grass

    // The same table is read a second time with other columns, so the ground can stand beside the
    // client's data in one row.
    static constexpr std::string_view table = NPCGroupSetData::table;
    static Columns<GroupGround> columns() { return {{"id", &GroupGround::id}, {"ground", &GroupGround::ground}}; }
};

void describeGround(const Load& load, wire::RseLoad& answer) {
    const NPCGroupCustomData* stage = groupStageAt(load.owner.id());
    if (!stage)
        return;
    // Relies on every stage's group having a row in the groups' table.
    const std::string& type = table<GroupGround>().find(&GroupGround::id, stage->groupID)->ground;
    if (!type.empty()) // grass has none
        answer.mutable_baseground()->set_type(type);
}

/// The player may have looked at the base until the group withdrew.
std::optional<AttackRefusal> refuseBygoneStage(Session& session, const wire::RceAttack&) {
    const std::int64_t baseId = session.hostId();
    // Bases that are no stage at all pass, and so does the player's next stage. What remains is a
    // stage that is not, or no longer, the next one for this player in the present turn.
    if (!groupStageAt(baseId) || nextGroupStageAt(session.player(), baseId, presentTurn()))
        return std::nullopt;
    return AttackRefusal::EnemyHasGone;
}

/// The turn in which the battle began counts, however late it is won.
void clearGroupStage(Server& server, const Outcome& outcome, wire::RseAttack&) {
    constexpr int totalDamage = 100;
    const std::int64_t turn = turnAt(outcome.began);
    // Once the stage is recorded as cleared it is no longer the next, so a second victory over it
    // brings no second prize.
    const NPCGroupCustomData* stage = nextGroupStageAt(outcome.attacker, outcome.baseId, turn);
    // Anything short of total destruction counts for nothing, even 99 percent.
    if (!stage || outcome.damage < totalDamage)
        return;
    Goods prize{.metal = stage->metal, .oil = stage->oil};
    // An award id of 0 means that the stage gives metal and oil without an item.
    if (stage->awardID > 0)
        prize.items = {{stage->awardID, 1}};
    grant(server, outcome.attacker, prize);
    setGroupStagesCleared(outcome.attacker, turn, stage->customOrder);
    // The event describes the present turn, so a win that was recorded for the turn before does
    // not show in it.
    pushGroupEvent(server, outcome.attacker);
}

} // namespace

void giveVeteranArmyGroup(Player& player) {
    // With five stages cleared, the sixth is the next to be fought.
    constexpr int stagesCleared = 5;
    setGroupStagesCleared(player, presentTurn(), stagesCleared);
}

void addArmyGroupAnswers(Answers& answers) {
    answers.add(answerGroupStage);
    // The event is sent at login and again on each new day. A turn begins where a day does, so the
    // daily push also announces a change of groups.
    answers.hook({.login = [](Session& session) { session.send(groupEventOf(session.player())); },
                  .computerBase = groupStageBase,
                  .load = describeGround,
                  .beginFight = refuseBygoneStage,
                  .attackEnded = clearGroupStage,
                  .offerFights = offerArmyGroup,
                  .newDay = pushGroupEvent});
}

} // namespace server
