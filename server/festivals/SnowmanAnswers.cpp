// The snowman, which each player builds from the snowballs that attacks bring.

#include "battle.pb.h"
#include "festivals.pb.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/attacks/Attack.h"
#include "server/festivals/FestivalRanking.h"
#include "server/festivals/Festivals.h"
#include "server/players/GotItems.h"

namespace server {
namespace {

// The values go to the client as ret, so their order is part of the protocol: Over and
// NothingToTurnIn follow directly on snowballsDone.
enum class TurnInResult { Done = snowballsDone, Over, NothingToTurnIn };
constexpr int noStageUnclaimed = 2;

struct SnowmanStage {
    int stage = 0;
    int snowballs = 0;
    Goods thanks; ///< for each snowball
    Goods reward;

    static constexpr std::string_view table = "SnowmanStages";
    static Columns<SnowmanStage> columns() {
        return {{"stage", &SnowmanStage::stage},
                {"snowballs", &SnowmanStage::snowballs},
                {"thanks", &SnowmanStage::thanks},
                {"reward", &SnowmanStage::reward}};
    }
};

/// A finished snowman stays at its last stage, with all of that turned in.
struct Snowman {
    // Points into the loaded table, which owns the row. snowmanOf always sets it.
    const SnowmanStage* stage = nullptr;
    int turnedIn = 0; ///< towards this stage

    // Zero only for a finished snowman, since snowmanOf moves on to the next stage as soon as one
    // is full.
    int missing() const { return stage->snowballs - turnedIn; }
};

// Only the total turned in is stored, and the stage is derived from it. With stages of 10 and 20
// snowballs, a total of 25 is 15 towards the second, 10 is 0 towards the second, and 30 is the
// finished snowman with 20 of 20. The table needs at least one row, as the last one is the
// fallback.
Snowman snowmanOf(const FestivalRun& run) {
    const std::vector<SnowmanStage>& stages = table<SnowmanStage>().rows();
    int left = run.turned_in();
    for (const SnowmanStage& stage : stages) {
        if (left < stage.snowballs)
            return {&stage, left};
        left -= stage.snowballs;
    }
    return {&stages.back(), stages.back().snowballs};
}

/// No turn-in goes beyond the end of a stage.
int nextTurnIn(const FestivalRun& run) {
    // With 8 snowballs in hand and 5 missing, 5 go in and 3 wait for the next stage. A finished
    // snowman misses none, so the result is 0.
    return std::min(run.snowballs(), snowmanOf(run).missing());
}

FestivalRanking snowballRanking(Session& session) {
    return {session.server(), session.player(), Gathered::Snowballs, latestFestival(session.player()).period};
}

void findSnowballs(Server&, const Outcome& outcome, wire::RseAttack& answer) {
    constexpr int damageForOne = 20, forAFallenBase = 3;
    // Whole twenties count: 50 destroyed gives 2, and 3 more if the base has fallen, 5 in all.
    // With 19 destroyed and the base standing there are none.
    const int found = outcome.destroyed / damageForOne + (outcome.hasFallen ? forAFallenBase : 0);
    if (found == 0 || !isSnowing(outcome.attacker))
        return;
    // The run is opened only when something was found during snow, so other attacks leave the
    // record as it is.
    FestivalRun& run = openLatestRun(outcome.attacker);
    run.set_snowballs(run.snowballs() + found);
    answer.set_snowball(found);
}

/// Those of the festival before still wait, too.
std::vector<BuiltStage> unclaimedStages(const Player& player) {
    // The stages are copied, which lets answerStageRewards clear the runs and still pay from this
    // list.
    std::vector<BuiltStage> stages;
    for (const FestivalRun& run : player.festivities().runs())
        stages.insert(stages.end(), run.unclaimed().begin(), run.unclaimed().end());
    return stages;
}

// Opening and turning in are answered by different messages with the same fields, hence the
// template.
template <class Answer>
Answer describeSnowman(const Player& player) {
    const FestivalRun& run = latestRun(player);
    const Snowman snowman = snowmanOf(run);
    Answer answer;
    answer.set_stage(snowman.stage->stage);
    answer.set_currtotalcnt(snowman.turnedIn);
    answer.set_completecnt(snowman.stage->snowballs);
    answer.set_allstagecomplete(snowman.missing() == 0);
    answer.set_cnt(run.snowballs());
    answer.set_snowballcntcanturnin(nextTurnIn(run));
    // The items shown are the thanks for the whole next turn-in, the same product that
    // turnSnowballsIn grants.
    if (nextTurnIn(run) > 0)
        listItems(snowman.stage->thanks * nextTurnIn(run), *answer.mutable_items());
    answer.set_hasreward(!unclaimedStages(player).empty());
    return answer;
}

void sendSnowman(Session& session, const wire::RceCollSnowBallOpen&) {
    session.send(describeSnowman<wire::RseCollSnowBallOpen>(session.player()));
}

TurnInResult turnSnowballsIn(Session& session) {
    if (!isSnowing(session.player()))
        return TurnInResult::Over;
    // Read through latestRun, which opens nothing, so a refused turn-in leaves the player's record
    // untouched.
    const int count = nextTurnIn(latestRun(session.player()));
    if (count == 0)
        return TurnInResult::NothingToTurnIn;

    FestivalRun& run = openLatestRun(session.player());
    // Taken before the counts change. Afterwards snowmanOf would already name the next stage, and
    // the thanks and the finished stage would be the wrong ones.
    const Snowman before = snowmanOf(run);
    run.set_snowballs(run.snowballs() - count);
    run.set_turned_in(run.turned_in() + count);
    // As count never exceeds what was missing, equality means that the stage is just finished. One
    // turn-in therefore finishes one stage at most.
    if (count == before.missing()) {
        BuiltStage& built = *run.add_unclaimed();
        built.set_stage(before.stage->stage);
        // The place is fixed at this moment, after the new total is stored, and later decides the
        // extra prize, however the ranking changes until the reward is collected.
        built.set_place(snowballRanking(session).placeOf(session.player()));
    }
    grant(session, before.stage->thanks * count);
    return TurnInResult::Done;
}

void answerTurnIn(Session& session, const wire::RceCollSnowBallTurnIn&) {
    const TurnInResult result = turnSnowballsIn(session);
    // Described after the attempt, so the client gets the present state along with a refusal too.
    auto answer = describeSnowman<wire::RseCollSnowBallTurnIn>(session.player());
    answer.set_ret(static_cast<int>(result));
    session.send(answer);
}

void sendSnowballRanking(Session& session, const wire::RceCollSnowBallShowRank&) {
    const FestivalRanking ranking = snowballRanking(session);
    const int place = ranking.placeOf(session.player());
    wire::RseCollSnowBallShowRank answer;
    // A place that is not above 0 is sent as notRanked.
    answer.set_rank(place > 0 ? place : notRanked);
    answer.set_turnincnt(latestRun(session.player()).turned_in());
    for (const FestivalRanking::Entry& entry : ranking.entries()) {
        wire::SnowBallRankData& row = *answer.add_rankdata();
        row.set_name(entry.name);
        row.set_turnincnt(entry.count);
    }
    session.send(answer);
}

// The stage's own reward and the prize for the place are independent: if either has no row, the
// other is still paid.
void rewardStage(Session& session, const BuiltStage& built, wire::RseCollSnowBallGetReward& answer) {
    if (const SnowmanStage* stage = table<SnowmanStage>().find(&SnowmanStage::stage, built.stage())) {
        grant(session, stage->reward);
        wire::StageReward& reward = *answer.add_reward();
        reward.set_stage(built.stage());
        listItems(stage->reward, *reward.mutable_items());
    }
    if (const std::optional<Counted> prize = prizeForPlace(Gathered::Snowballs, built.place())) {
        // The prize is multiplied by the stage number: a prize of 2 for the place gives 6 at stage
        // 3.
        const Goods extra = Goods{.items = {*prize}} * built.stage();
        grant(session, extra);
        wire::InRankExReward& reward = *answer.add_exreward();
        reward.set_stage(built.stage());
        reward.set_rank(built.place());
        listItems(extra, *reward.mutable_items());
    }
}

void answerStageRewards(Session& session, const wire::RceCollSnowBallGetReward&) {
    const std::vector<BuiltStage> unclaimed = unclaimedStages(session.player());
    wire::RseCollSnowBallGetReward answer;
    answer.set_ret(unclaimed.empty() ? noStageUnclaimed : snowballsDone);
    // All runs are cleared before anything is paid, so each finished stage is rewarded once.
    for (FestivalRun& run : *session.player().mutable_festivities()->mutable_runs())
        run.clear_unclaimed();
    for (const BuiltStage& built : unclaimed)
        rewardStage(session, built, answer);
    session.send(answer);
}

/// A festival without snow has no snowman, at whom earlier rewards could be collected.
void tellOfSnowballs(const Load& load, wire::RseLoad& answer) {
    const Player& player = load.viewer;
    const bool isRewardWaiting = latestFestival(player).hasSnow && !unclaimedStages(player).empty();
    // The flag is set for a waiting reward, or for snowballs that can be turned in right now.
    // Otherwise it stays unset.
    if (isRewardWaiting || (isSnowing(player) && nextTurnIn(latestRun(player)) > 0))
        answer.set_hasfestivalactivityreward(true);
}

} // namespace

void addSnowmanAnswers(Answers& answers) {
    answers.add(sendSnowman, answerTurnIn, sendSnowballRanking, answerStageRewards);
    answers.hook({.load = tellOfSnowballs, .attackEnded = findSnowballs});
}

} // namespace server
