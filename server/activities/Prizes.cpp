/*
 * Picks prizes out of the table by activity and set, charges for plays and hands out rewards. A
 * draw narrows the table through prizesOf and works on that copy, so the table itself stays as it
 * is. chargePlay turns the outcome of a charge into an Error that handlers can send, and
 * grantExtraReward looks up an activity's bonus and passes it on to grantReward.
 */
#include "server/activities/Prizes.h"

#include "server/Chance.h"
#include "server/Tables.h"
#include "server/activities/Calendar.h"
#include "server/line/Session.h"

namespace server {

wire::LuckyReward Prize::reward() const {
    wire::LuckyReward reward;
    reward.set_cardid(item);
    reward.set_cardnum(count);
    return reward;
}

std::vector<Prize> prizesOf(ActivityType activity, int set) {
    std::vector<Prize> prizes;
    std::ranges::copy_if(table<Prize>().rows(), std::back_inserter(prizes),
                         [&](const Prize& prize) { return prize.activity == activity && prize.set == set; });
    return prizes;
}

std::vector<Prize> drawPrizes(int count, ActivityType activity, int set) {
    std::vector<Prize> pool = prizesOf(activity, set), drawn;
    // A drawn prize leaves the pool, so no row comes twice. If the set holds fewer rows than asked
    // for, the result is shorter, and an empty set gives an empty list.
    while (std::ssize(drawn) < count && !pool.empty()) {
        const auto prize = pool.begin() + drawByWeight(pool, &Prize::weight);
        drawn.push_back(*prize);
        pool.erase(prize);
    }
    // Heavier prizes tend to be drawn earlier, and the shuffle hides that order.
    shuffle(drawn);
    return drawn;
}

Error chargePlay(Session& session, ActivityType activity, const Goods& price) {
    // Checked before the charge, so that a play refused as over costs nothing.
    if (!isRunning(session.player(), activity))
        return Error::Over;
    switch (charge(session, price)) {
    case Lack::Nothing:
        return Error::None;
    case Lack::Credits:
        return Error::TooFewCredits;
    case Lack::Items:
        return Error::ItemsMissing;
    default:
        return Error::TooFewResources;
    }
}

void grantReward(Session& session, const wire::LuckyReward& reward) {
    grant(session, Goods{.items = {{reward.cardid(), reward.cardnum()}}});
}

std::optional<wire::LuckyReward> grantExtraReward(Session& session, ActivityType activity, bool isWanted) {
    const ActivityReward* extra = table<ActivityReward>().find(&ActivityReward::type, activity);
    if (!extra || !isWanted)
        return std::nullopt;
    const wire::LuckyReward reward = Prize{.item = extra->cardID, .count = extra->cardNum}.reward();
    grantReward(session, reward);
    return reward;
}

} // namespace server
