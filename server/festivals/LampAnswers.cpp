// The lamps: lighting them, the rankings by what they drop, and the rewards of both.

#include "festivals.pb.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/festivals/FestivalRanking.h"
#include "server/festivals/Festivals.h"
#include "server/players/GotItems.h"

namespace server {
namespace {

// A lighting of one lamp draws on this; freeLightingsLeft takes the day's used ones from it.
constexpr int freeLightingsADay = 3;
constexpr int lampRefusal = 1;

// Rows with the same lit form one draw among themselves, by weight.
struct LampDrop {
    int lit = 0;    ///< before the step
    int dropid = 0; ///< after a negative one the row is dark
    int weight = 0;
    int item = 0;
    int count = 0;
    // Whatever is not Candy is booked as socks by takeLampStep.
    LampStar star{};
    int stars = 0;

    static constexpr std::string_view table = "LampDrops";
    static Columns<LampDrop> columns() {
        return {{"lit", &LampDrop::lit},    {"dropid", &LampDrop::dropid}, {"weight", &LampDrop::weight},
                {"item", &LampDrop::item},  {"count", &LampDrop::count},   {"star", &LampDrop::star},
                {"stars", &LampDrop::stars}};
    }
};

struct LampDailyReward {
    int lightings = 0;
    Goods reward;

    static constexpr std::string_view table = "LampDailyRewards";
    static Columns<LampDailyReward> columns() {
        return {{"lightings", &LampDailyReward::lightings}, {"reward", &LampDailyReward::reward}};
    }
};

// The day is worked out from the clock at each call. Once it has changed, the player has no record
// for the new day and an empty one comes back, so the counts start again without being reset.
const LampDay& todaysLamps(const Player& player) {
    return lampsOn(player, dayAround(unixTime()));
}

// With 2 free lightings used, 3 - 2 = 1 is left. lightLamps adds to the used ones only while some
// are left, which keeps the result from falling below zero.
int freeLightingsLeft(const Player& player) {
    return isFestivalRunning(player) ? freeLightingsADay - todaysLamps(player).free_lightings() : 0;
}

// The end is itself the last second of the period, hence the 1 added: at the end exactly, 1 second
// is left, and a second later 0. A period long over gives 0 as well, not a negative number.
int secondsLeftOf(const FestivalPeriod& period) {
    return static_cast<int>(std::max<std::int64_t>(period.end + 1 - unixTime(), 0));
}

// ---- Lighting ----

void sendLamps(Session& session, const wire::RceLoadLamp&) {
    const Player& player = session.player();
    wire::RseLoadLamp answer;
    answer.mutable_lampstate()->set_state(latestRun(player).lamps_lit());
    answer.set_freecount(freeLightingsLeft(player));
    answer.set_timeremainall(secondsLeftOf(latestFestival(player).period));
    session.send(answer);
}

/// It books the stars; the item is the caller's to grant.
wire::LampState takeLampStep(FestivalRun& run, LampDay& day) {
    const std::vector<LampDrop>& drops = table<LampDrop>().rows();
    // Rows for another number of lit lamps get weight 0, so the draw is among those for the
    // present state. If two rows for that state weigh 30 and 70, they share a total of 100,
    // whatever the rest of the table weighs.
    const LampDrop& drop =
        drops[drawByWeight(drops, [&](const LampDrop& each) { return each.lit == run.lamps_lit() ? each.weight : 0; })];
    // With 2 lit, a dropid of 5 leaves 3 lit, and a negative one leaves none. The next step draws
    // by this new number.
    run.set_lamps_lit(drop.dropid < 0 ? 0 : drop.lit + 1);
    if (drop.star == LampStar::Candy)
        day.set_candies(day.candies() + drop.stars);
    else
        run.set_socks(run.socks() + drop.stars);

    wire::LampState step;
    // The state sent is the one after the step, while the table's lit is the one before it.
    step.set_state(run.lamps_lit());
    step.set_dropid(drop.dropid);
    if (drop.count > 0)
        *step.mutable_item() = describeItem({drop.item, drop.count});
    step.mutable_star()->set_type(static_cast<int>(drop.star));
    step.mutable_star()->set_count(drop.stars);
    return step;
}

// Steps that dropped the same item are added up: 1 and then 2 of item 7 become a single entry of
// 3.
Goods itemsDroppedIn(const wire::RseLightLamp& lighting) {
    std::map<int, int> counts;
    for (const wire::LampState& step : lighting.lampstate())
        if (step.has_item())
            counts[step.item().itemid()] += step.item().itemcnt();
    Goods goods;
    for (const auto& [id, count] : counts)
        goods.items.push_back({id, count});
    return goods;
}

/// A step for each lamp, and one more for each row that is full: that keeps to the numbers by which the client tells
/// the three lightings apart.
bool lightLamps(Session& session, Lighting lighting, wire::RseLightLamp& answer) {
    Player& player = session.player();
    const auto [lamps, credits] = offerOf(lighting);
    if (lamps == 0 || !isFestivalRunning(player))
        return false;
    // Only a lighting of one lamp can be free. The larger ones cost their credits even while free
    // ones are left.
    const bool isFree = lighting == Lighting::One && freeLightingsLeft(player) > 0;
    if (!isFree && charge(session, {.credits = credits}) != Lack::Nothing)
        return false;

    // The records are opened only after payment, so a refused lighting changes neither the run nor
    // the day.
    FestivalRun& run = openLatestRun(player);
    LampDay& day = openLampDay(player, dayAround(unixTime()));
    // This counts lamps, not requests, and payDailyReward measures by it. On the next line isFree
    // adds 1 or 0.
    day.set_lightings(day.lightings() + lamps);
    day.set_free_lightings(day.free_lightings() + isFree);
    // The number lit is carried from step to step in the run. If one lamp is wanting to a full
    // row, a single lighting that does not darken it gives two steps, the second drawn for the
    // full row.
    for (int lamp = 0; lamp < lamps; ++lamp) {
        *answer.add_lampstate() = takeLampStep(run, day);
        if (run.lamps_lit() == lampsInARow)
            *answer.add_lampstate() = takeLampStep(run, day);
    }
    // The items are gathered from the finished answer, so what is granted is what the client is
    // shown.
    grant(session, itemsDroppedIn(answer));
    return true;
}

void answerLighting(Session& session, const wire::RceLightLamp& request) {
    wire::RseLightLamp answer;
    // Refusals come before the first step, so a refused answer holds no steps.
    answer.set_result(lightLamps(session, Lighting{request.type()}, answer) ? 0 : lampRefusal);
    session.send(answer);
}

// ---- Rankings and rewards ----

/// Yesterday for the candies, the last festival for the socks.
FestivalPeriod decidedPeriod(const Player& player, Gathered what) {
    return what == Gathered::Candies ? dayAround(unixTime() - secondsInADay) : lastFinishedFestival(player).period;
}

// The place is 0 wherever there is no prize, so a player ranked below the last prize looks the
// same here as one who is not ranked.
RankClaim lampClaim(Session& session, Gathered what) {
    const Player& player = session.player();
    const FestivalPeriod period = decidedPeriod(player, what);
    const int place = FestivalRanking(session.server(), player, what, period).placeOf(player);
    return {.place = prizeForPlace(what, place) ? place : 0,
            .isTaken = what == Gathered::Candies ? lampsOn(player, period).had_candy_reward()
                                                 : runIn(player, period).had_sock_reward()};
}

// The lists are taken as auto so that one body can fill the differing reward messages of both
// rankings.
void listLampRanking(Session& session, Gathered what, const FestivalPeriod& period, auto& rows, auto& rewards) {
    const FestivalRanking ranking(session.server(), session.player(), what, period);
    for (const FestivalRanking::Entry& entry : ranking.entries()) {
        wire::LampRankItem& row = *rows.Add();
        row.set_userid(std::to_string(entry.id));
        row.set_name(entry.name);
        row.set_value(entry.count);
        row.set_drelksglv(entry.memberLevel);
    }
    // The loop ends at the first place without a prize, so prizes must follow one another from
    // place 1: with prizes for 1, 2 and 4, the fourth would not be listed.
    for (int place = 1; const std::optional<Counted> prize = prizeForPlace(what, place); ++place) {
        auto& reward = *rewards.Add();
        reward.set_rank(place);
        *reward.mutable_iteminfo() = describeItem(*prize);
    }
}

void sendLampRankings(Session& session, const wire::RceLoadLampRank&) {
    const Player& player = session.player();
    // The lists show the periods still open to change, while the claims sent with them concern the
    // decided ones: yesterday and the last finished festival.
    const FestivalPeriod today = dayAround(unixTime()), festival = latestFestival(player).period;
    wire::RseLoadLampRank answer;

    listLampRanking(session, Gathered::Candies, today, *answer.mutable_rankitems1(), *answer.mutable_tangguoreward());
    answer.set_item1(todaysLamps(player).candies());
    answer.set_timeremainday(isFestivalRunning(player) ? secondsLeftOf(today) : 0);
    answer.set_dailyrankindex(lampClaim(session, Gathered::Candies).encoded());

    listLampRanking(session, Gathered::Socks, festival, *answer.mutable_rankitems2(), *answer.mutable_wazireward());
    answer.set_item2(latestRun(player).socks());
    answer.set_timeremainall(secondsLeftOf(festival));
    answer.set_totalrankindex(lampClaim(session, Gathered::Socks).encoded());

    answer.set_lightcount(todaysLamps(player).lightings());
    *answer.mutable_rewardid() = todaysLamps(player).rewards_taken();
    // The order of the rows matters: payDailyReward takes a row's position, counted from 1, as its
    // number.
    for (const LampDailyReward& row : table<LampDailyReward>().rows()) {
        wire::DailyReward& reward = *answer.add_dailyreward();
        reward.set_lightcnt(row.lightings);
        listItems(row.reward, *reward.mutable_iteminfo());
    }
    session.send(answer);
}

bool payRankReward(Session& session, Gathered what) {
    Player& player = session.player();
    const RankClaim claim = lampClaim(session, what);
    if (claim.place == 0 || claim.isTaken)
        return false;
    // The mark goes where lampClaim looks for it, so a second claim for the same period is
    // refused.
    if (what == Gathered::Candies)
        openLampDay(player, decidedPeriod(player, what)).set_had_candy_reward(true);
    else
        openRun(player, decidedPeriod(player, what)).set_had_sock_reward(true);
    // A place above 0 means that lampClaim has found a prize for it, so the optional holds one.
    grant(session, {.items = {*prizeForPlace(what, claim.place)}});
    return true;
}

// With rows for 3 and 10 lightings, number 2 is paid once 10 lamps have been lit today. It then
// joins rewards_taken, which bars it for the rest of the day.
bool payDailyReward(Session& session, int number) {
    const std::vector<LampDailyReward>& rewards = table<LampDailyReward>().rows();
    const LampDay& today = todaysLamps(session.player());
    if (number < 1 || number > std::ssize(rewards))
        return false;
    if (today.lightings() < rewards[number - 1].lightings || std::ranges::count(today.rewards_taken(), number) > 0)
        return false;
    openLampDay(session.player(), dayAround(unixTime())).add_rewards_taken(number);
    grant(session, rewards[number - 1].reward);
    return true;
}

void answerLampReward(Session& session, const wire::RceLampReward& request) {
    // The two ranking ids are compared first, so they must not coincide with row numbers. Any
    // other id is tried as a daily reward, and payDailyReward refuses those outside the table.
    const bool isPaid = request.id() == candyRankReward  ? payRankReward(session, Gathered::Candies)
                        : request.id() == sockRankReward ? payRankReward(session, Gathered::Socks)
                                                         : payDailyReward(session, request.id());
    wire::RseLampReward answer;
    answer.set_id(request.id());
    answer.set_result(isPaid ? 0 : lampRefusal);
    session.send(answer);
}

} // namespace

void addLampAnswers(Answers& answers) {
    answers.add(sendLamps, answerLighting, sendLampRankings, answerLampReward);
}

} // namespace server
