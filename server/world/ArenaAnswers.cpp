// The arena's nine operations: the standing and the opponents, the rank lists, the rewards, and what credits buy.

#include "features/world/rules/PveKinds.h"
#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/players/Goods.h"
#include "server/world/Arena.h"
#include "server/world/Standing.h"
#include "world.pb.h"

namespace server {
namespace {

/// The client shows the text "arena_err" and the number.
enum class ArenaError {
    None = 0,
    TooFewCredits = 2,
    PriceHasChanged = 3,
    Closed = 4,
    NoChallengesLeft = 5,
    // Also the answer to an unknown operation and to a player below the needed level.
    Frozen = 6,
    OutOfReach = 7,
    NothingToClaim = 8,
};

// Turns a day number, as `dayOf` counts them, into the moment at which that day begins. The wire
// fields take 32 bits, so the product is narrowed here.
std::int32_t startOfArenaDay(std::int64_t day) {
    return static_cast<std::int32_t>(day * secondsInADay);
}

/// The client counts the first second of a season as outside it, so the season is said to begin one second earlier.
std::int32_t seasonStart() {
    return startOfArenaDay(seasonOf(dayOf(unixTime())) * daysInASeason) - 1;
}

// The first second of the following season, without the shift by one second that the start needs.
std::int32_t seasonEnd() {
    return startOfArenaDay((seasonOf(dayOf(unixTime())) + 1) * daysInASeason);
}

// ---- Rewards ----

struct ArenaRewardRow {
    // The last rank that the row covers. The rows must be in ascending order of it, since
    // `rewardOfRank` searches them by halves.
    int toRank = 0;
    Goods reward;

    static constexpr std::string_view table = "ArenaRewards";
    static Columns<ArenaRewardRow> columns() {
        return {{"toRank", &ArenaRewardRow::toRank}, {"reward", &ArenaRewardRow::reward}};
    }
};

// Takes the first row whose `toRank` is not below the rank. If the rows went up to 1, 3 and 10,
// rank 2 would get the row of 3, and rank 11 nothing. Rank 0 stands for no rank and has to be
// excluded, because the search would give it the first row.
Goods rewardOfRank(int rank) {
    const std::vector<ArenaRewardRow>& rows = table<ArenaRewardRow>().rows();
    const auto row = std::ranges::lower_bound(rows, rank, {}, &ArenaRewardRow::toRank);
    return rank > 0 && row != rows.end() ? row->reward : Goods{};
}

// Whole division gives one prize for every three wins: 2 wins earn none, 3 to 5 earn one, and 7
// earn two.
Goods rewardOfStreak(int winsInARow) {
    constexpr int winsForAPrize = 3, payEnvelope = 30121;
    const int prizes = winsInARow / winsForAPrize;
    return prizes > 0 ? Goods{.items = {{payEnvelope, prizes}}} : Goods{};
}

// Every kind of item gets an entry of its own, while exploit and prestige share one further entry
// that has no item id. Empty goods add nothing, so callers need not check for them.
void listReward(const Goods& goods, google::protobuf::RepeatedPtrField<wire::RewardInfo>& list) {
    for (const auto& [id, count] : goods.items) {
        wire::RewardInfo& entry = *list.Add();
        entry.set_itemid(id);
        entry.set_itemcnt(count);
    }
    if (goods.exploit == 0 && goods.prestige == 0)
        return;
    wire::RewardInfo& honours = *list.Add();
    honours.set_armymoney(static_cast<std::int32_t>(goods.exploit));
    honours.set_prestige(static_cast<std::int32_t>(goods.prestige));
}

ArenaError tellRewards(Session& session, const wire::RceArenaOp&, wire::RseArenaOp& answer) {
    const Arena& arena = session.player().conquests().arena();
    const Ladder ladder = todaysLadder(session.server(), session.player());
    const int rank = ladder.rankOf(session.player().id());
    wire::GetRewardUIOpen& rewards = *answer.mutable_getrewarduiopen();
    rewards.set_todaycurrank(rank);
    listReward(rewardOfRank(rank), *rewards.mutable_currankreward());
    // The last rank of the list serves as the next goal, with the reward that it would bring. If
    // no rank is in reach, both fields stay unset.
    if (const std::vector<int> reach = ladder.ranksInReachOf(rank); !reach.empty()) {
        rewards.set_lowestcanchallengerank(reach.back());
        listReward(rewardOfRank(reach.back()), *rewards.mutable_forwardreward());
    }
    rewards.set_yesterdayrank(arena.yesterdays_rank());
    listReward(rewardOfRank(arena.yesterdays_rank()), *rewards.mutable_yesterdayrankreward());
    listReward(rewardOfStreak(arena.yesterdays_best_streak()), *rewards.mutable_extrareward());
    return ArenaError::None;
}

// Pays yesterday's rank and yesterday's best streak together. `turnArenaDay` clears the flag and
// overwrites both values, so a reward that is not claimed by then is lost.
ArenaError claimArenaReward(Session& session, const wire::RceArenaOp&, wire::RseArenaOp& answer) {
    Arena& arena = arenaOf(session.player());
    // A streak alone earns nothing: without a rank yesterday the claim is refused, however many
    // wins there were.
    if (arena.yesterdays_rank() <= 0 || arena.claimed())
        return ArenaError::NothingToClaim;
    arena.set_claimed(true);
    // The same goods are granted and listed, so the answer shows what was paid.
    for (const Goods& reward :
         {rewardOfRank(arena.yesterdays_rank()), rewardOfStreak(arena.yesterdays_best_streak())}) {
        grant(session, reward);
        listReward(reward, *answer.mutable_getreward()->mutable_rewardinfo());
    }
    return ArenaError::None;
}

// Used both for the separate answer and within the main window, so the two agree. The reset is due
// when tomorrow begins.
wire::GetRewardInfo rewardStateOf(const Player& player) {
    wire::GetRewardInfo state;
    state.set_time2resetreward(startOfArenaDay(dayOf(unixTime()) + 1));
    state.set_gotreward(player.conquests().arena().claimed());
    return state;
}

ArenaError tellRewardState(Session& session, const wire::RceArenaOp&, wire::RseArenaOp& answer) {
    *answer.mutable_getrewardinfo() = rewardStateOf(session.player());
    return ArenaError::None;
}

// ---- What credits buy ----

wire::ChallengeCntInfo challengesOf(const Player& player) {
    // The first extra challenge of a day costs 10 credits and each further one 5 more, so after
    // two purchases the next costs 10 + 5 * 2 = 20. The count goes back to 0 in `turnArenaDay`.
    constexpr int firstPrice = 10, risePerPurchase = 5;
    wire::ChallengeCntInfo challenges;
    challenges.set_challengecnt(challengesLeft(player));
    challenges.set_buychallengecntcostcredit(firstPrice +
                                             risePerPurchase * player.conquests().arena().challenges_bought());
    return challenges;
}

ArenaError buyChallenge(Session& session, const wire::RceArenaOp& request, wire::RseArenaOp& answer) {
    // The request carries the price that the player agreed to. It must equal the present one
    // exactly, so charging the requested credits below is charging the right price.
    if (request.credit() != challengesOf(session.player()).buychallengecntcostcredit())
        return ArenaError::PriceHasChanged;
    // Payment comes before the count is raised, so a player who cannot pay keeps the old count and
    // the old price.
    if (charge(session, {.credits = request.credit()}) != Lack::Nothing)
        return ArenaError::TooFewCredits;
    Arena& arena = arenaOf(session.player());
    arena.set_challenges_bought(arena.challenges_bought() + 1);
    *answer.mutable_challengecntinfo() = challengesOf(session.player());
    return ArenaError::None;
}

// Gives the moment at which the freeze ends, not the seconds left. It may lie in the past, and is
// 0 if there is no freeze on record.
wire::ChallengeFreezeInfo freezeOf(const Player& player) {
    wire::ChallengeFreezeInfo freeze;
    freeze.set_time2unfreeze(static_cast<std::int32_t>(player.conquests().arena().frozen_until()));
    freeze.set_unfreezecostcredit(arenaFreeze.fullPrice);
    freeze.set_totalfreezetime(arenaFreeze.totalFreezeTime);
    return freeze;
}

ArenaError tellFreeze(Session& session, const wire::RceArenaOp&, wire::RseArenaOp& answer) {
    *answer.mutable_challengefreezeinfo() = freezeOf(session.player());
    return ArenaError::None;
}

/// A freeze that has run out meanwhile costs nothing.
ArenaError liftFreeze(Session& session, const wire::RceArenaOp& request, wire::RseArenaOp& answer) {
    constexpr int clocksMayDiffer = 5;
    if (const std::int64_t left = freezeLeft(session.player()); left > 0) {
        // The price depends on the time left, so a range is accepted instead of one value. The
        // lowest is the price for 5 seconds less than the server counts, for example for 95
        // seconds when 100 are left; the highest is that of a whole freeze and 5 seconds. What was
        // offered within the range is what is charged.
        if (request.credit() < arenaFreeze.priceWith(left - clocksMayDiffer) ||
            request.credit() > arenaFreeze.priceWith(arenaFreeze.length() + clocksMayDiffer))
            return ArenaError::PriceHasChanged;
        if (charge(session, {.credits = request.credit()}) != Lack::Nothing)
            return ArenaError::TooFewCredits;
    }
    arenaOf(session.player()).clear_frozen_until();
    // Comes after the clearing, so the answer reports 0 as the end of the freeze.
    return tellFreeze(session, request, answer);
}

// ---- The ladder ----

void describeHolder(Server& server, const Player& holder, auto& row) {
    // The row may be an `ArenaOpponent` or a `RankUserInfo`. Both messages have these three
    // setters, which is all that the template asks of them.
    const Standing standing = standingOf(server, holder);
    row.set_name(holder.name());
    row.set_armyrank(standing.militaryRank);
    row.set_combatpower(standing.combatPower);
}

/// Near the top, where few are left to challenge, those who follow the player fill the slots.
void listOpponents(Server& server, const Ladder& ladder, int ownRank, wire::MainArenaUIOpen& state) {
    constexpr std::size_t slots = 5;
    std::vector<int> ranks = ladder.ranksInReachOf(ownRank);
    // Taken before the list is filled up, as it is the border between the two kinds of slots. With
    // two ranks in reach, slots 0 and 1 can be challenged, and slots 2 to 4 are filled with the
    // ranks right below the player.
    const std::size_t inReach = ranks.size();
    for (int below = ownRank + 1; ranks.size() < slots; ++below)
        ranks.push_back(below);
    // The loop above has made sure of at least five ranks; if more are in reach, those after the
    // fifth are not shown.
    for (std::size_t slot = 0; slot < slots; ++slot) {
        const Player& holder = *server.players().find(ladder.holderOf(ranks[slot]));
        wire::ArenaOpponent& opponent = *state.add_opponents();
        describeHolder(server, holder, opponent);
        opponent.set_uid(std::to_string(holder.id()));
        opponent.set_pic(holder.picture());
        opponent.set_rank(ranks[slot]);
        opponent.set_canchallenge(slot < inReach);
    }
}

// Fills the main window in one answer. The parts that also have an operation of their own come
// from the same helpers, so a later refresh of one part fits what is shown here.
ArenaError tellArenaState(Session& session, const wire::RceArenaOp&, wire::RseArenaOp& answer) {
    const Player& player = session.player();
    const Ladder ladder = todaysLadder(session.server(), session.player());
    wire::MainArenaUIOpen& state = *answer.mutable_mainarenauiopen();
    state.set_activityswitch(true);
    state.set_isserverinactivity(true);
    state.set_activitystarttime(seasonStart());
    state.set_activityendtime(seasonEnd());
    state.set_activitycycle(daysInASeason);
    state.set_nextcleartodayranktime(startOfArenaDay(dayOf(unixTime()) + 1));
    state.set_damage(arenaWinningDamage);

    // Has to be set before `listOpponents` is called, since the rank is read back from the state
    // there.
    state.set_rank(ladder.rankOf(player.id()));
    state.set_daywinstreakcnt(player.conquests().arena().streak());
    *state.mutable_reports() = player.conquests().arena().reports();
    *state.mutable_getrewardinfo() = rewardStateOf(player);
    *state.mutable_challengecntinfo() = challengesOf(player);
    *state.mutable_challengefreezeinfo() = freezeOf(player);
    listOpponents(session.server(), ladder, state.rank(), state);
    return ArenaError::None;
}

void listTopTen(Session& session, std::int64_t day, google::protobuf::RepeatedPtrField<wire::RankUserInfo>& list) {
    constexpr int topTen = 10;
    Server& server = session.server();
    // The second ladder is that of the day before the one listed, so that a row can show where its
    // holder stood a day earlier.
    const Ladder ladder(server, session.player(), day), dayBefore(server, session.player(), day - 1);
    for (int rank = 1; rank <= topTen; ++rank) {
        wire::RankUserInfo& row = *list.Add();
        describeHolder(server, *server.players().find(ladder.holderOf(rank)), row);
        row.set_currank(rank);
        row.set_prerank(dayBefore.rankOf(ladder.holderOf(rank)));
        listReward(rewardOfRank(rank), *row.mutable_rewardinfo());
    }
}

ArenaError tellArenaRanks(Session& session, const wire::RceArenaOp&, wire::RseArenaOp& answer) {
    wire::ArenaRankUIOpen& lists = *answer.mutable_arenarankuiopen();
    listTopTen(session, dayOf(unixTime()), *lists.mutable_todayrankuserinfo());
    // Yesterday's list in turn compares its ranks with those of the day before yesterday.
    listTopTen(session, dayOf(unixTime()) - 1, *lists.mutable_yesterdayrankuserinfo());
    return ArenaError::None;
}

/// The answer names whoever holds the rank now. Only if that is whom the player meant, the fight is arranged.
ArenaError arrangeChallenge(Session& session, const wire::RceArenaOp& request, wire::RseArenaOp& answer) {
    Player& player = session.player();
    const Ladder ladder = todaysLadder(session.server(), session.player());
    // Text that is not a number becomes 0 instead of ending the request with an error.
    const std::int64_t meant = platform::parseInteger(request.uid2challenge()).value_or(0);
    // A first request goes by the rank that was picked. A confirmed one goes by the player meant,
    // so if that player has moved from rank 12 to 10 meanwhile, rank 10 is the one that is checked
    // and challenged.
    const int rank = request.challengeconfirmed() ? ladder.rankOf(meant) : request.rank2challenge();
    // Reach is worked out anew from the player's present rank, for confirmed requests too, as
    // either side may have moved since the window was opened.
    if (std::ranges::count(ladder.ranksInReachOf(ladder.rankOf(player.id())), rank) == 0 || !session.isAtHome())
        return ArenaError::OutOfReach;
    if (challengesLeft(player) <= 0)
        return ArenaError::NoChallengesLeft;
    if (freezeLeft(player) > 0)
        return ArenaError::Frozen;

    const Player& holder = *session.server().players().find(ladder.holderOf(rank));
    // `hasChallenged` looks for this opponent when the base is loaded, when the fight begins and
    // when it is settled. Nothing is counted yet; a challenge is spent in `spendChallenge`.
    if (holder.id() == meant)
        arenaOf(player).mutable_challenge()->set_opponent(meant);
    // The id is sent back as it was asked for, while the base below describes the actual holder,
    // so a difference between the two shows that the ladder has changed.
    answer.mutable_user2challenge()->set_cuid2challenge(request.uid2challenge());
    wire::PlayerBase& base = *answer.mutable_user2challenge()->mutable_playerbase();
    base.set_baseid(std::to_string(holder.id()));
    base.set_userid(std::to_string(holder.id()));
    base.set_basename(holder.name());
    base.set_pic(holder.picture());
    base.set_level(holder.level());
    base.set_combatpowervalue(standingOf(session.server(), holder).combatPower);
    return ArenaError::None;
}

// ---- The one request ----

constexpr struct ArenaOperation {
    // The handlers share one signature, so a further operation needs a handler and a row in this
    // table, and `answerArenaOp` stays as it is.
    ArenaOp type;
    ArenaError (*carryOut)(Session&, const wire::RceArenaOp&, wire::RseArenaOp&);
} arenaOperations[] = {
    {ArenaOp::MainInfo, tellArenaState},     {ArenaOp::RankLists, tellArenaRanks},
    {ArenaOp::RewardInfo, tellRewards},      {ArenaOp::ClaimReward, claimArenaReward},
    {ArenaOp::LiftFreeze, liftFreeze},       {ArenaOp::BuyChallenge, buyChallenge},
    {ArenaOp::Challenge, arrangeChallenge},  {ArenaOp::FreezeState, tellFreeze},
    {ArenaOp::RewardState, tellRewardState},
};

// Every request gets an answer with its own type in it, whether the operation was carried out,
// refused or unknown.
void answerArenaOp(Session& session, const wire::RceArenaOp& request) {
    const auto operation = std::ranges::find(arenaOperations, ArenaOp{request.optype()}, &ArenaOperation::type);
    const bool isOffered = operation != std::end(arenaOperations) && session.player().level() >= arenaNeedLevel;
    wire::RseArenaOp answer;
    answer.set_optype(request.optype());
    // The handler runs inside this argument and fills the answer before the result is stored.
    // `operation` is followed only if `isOffered` holds, which rules out the end of the table.
    answer.set_ret(static_cast<int>(isOffered ? operation->carryOut(session, request, answer) : ArenaError::Closed));
    session.send(answer);
}

// Lists the arena whatever the player's level is; the level is checked in `answerArenaOp`. The
// rank is the stored one, as there is no server at hand here to ask a ladder.
void offerArena(const Player& player, wire::RseGetPVEInfo& list) {
    wire::PVEInfo& info = *list.add_pveinfo();
    info.set_pveid(static_cast<int>(PveActivity::Arena));
    info.set_starttime(seasonStart());
    info.set_endtime(seasonEnd());
    info.set_currank(player.conquests().arena().rank());
}

} // namespace

void addArenaAnswers(Answers& answers) {
    answers.add(answerArenaOp);
    answers.hook({.offerFights = offerArena});
}

} // namespace server
