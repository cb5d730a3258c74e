// The dream wheel and the magic box.

#include "features/store/rules/Items.h"
#include "player.pb.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/activities/Calendar.h"
#include "server/activities/Prizes.h"
#include "server/social/Channels.h"

namespace server {
namespace {

// ---- The dream wheel. It stays as it is until the player pays for another. ----

constexpr auto dreamWheel = ActivityType::ACTIVITY_TYPE_WHEELING;

// The wheel is built on first use and then kept with the player. Clearing it is enough to get
// another, since an empty list of cards leads to a fresh draw at the next call.
wire::LuckyDialInfo& wheelOf(Player& player) {
    constexpr int resetPrice = 30, ticketsPerDraw = 1;
    wire::LuckyDialInfo& wheel = *player.mutable_activities()->mutable_wheel();
    if (wheel.cards().empty()) {
        wheel.set_refreshneed(resetPrice);
        wheel.set_drawneed(ticketsPerDraw);
        wheel.set_maxtimes(ActivitySize::wheelDraws);
        for (const Prize& prize : drawPrizes(ActivitySize::wheelCells, dreamWheel))
            *wheel.add_cards() = prize.reward();
    }
    return wheel;
}

void sendWheel(Session& session, const wire::RceLuckyDialGetInfo& request) {
    const Error error = request.refresh()
                            ? chargePlay(session, dreamWheel, {.credits = wheelOf(session.player()).refreshneed()})
                            : Error::None;
    // Only a paid reset discards the wheel, and with it the list of cells already won. A refused
    // one sends the old wheel along with the error.
    if (request.refresh() && error == Error::None)
        session.player().mutable_activities()->clear_wheel();
    wire::RseLuckyDialGetInfo answer;
    answer.set_succ(static_cast<int>(error));
    *answer.mutable_info() = wheelOf(session.player());
    session.send(answer);
}

/// By cell. What was won has none.
std::vector<int> weightsOn(const wire::LuckyDialInfo& wheel) {
    const std::vector<Prize> prizes = prizesOf(dreamWheel);
    std::vector<int> weights;
    for (const wire::LuckyReward& card : wheel.cards()) {
        const auto prize = std::ranges::find(prizes, card.cardid(), &Prize::item);
        // The number of weights so far is the index of the cell at hand. If the cells weigh 5, 1
        // and 3 and cell 1 has been won, the result is 5, 0, 3.
        const bool isWon = std::ranges::count(wheel.hadget(), std::ssize(weights)) > 0;
        // A card that the table no longer lists still takes part, with weight 1.
        weights.push_back(isWon ? 0 : prize == prizes.end() ? 1 : prize->weight);
    }
    return weights;
}

void answerSpin(Session& session, const wire::RceLuckyDialDraw&) {
    constexpr int weightOfNews = 3;
    wire::LuckyDialInfo& wheel = wheelOf(session.player());
    const Goods tickets{.items = {{ItemId::wheelDrawCard, wheel.drawneed()}}};
    wire::RseLuckyDialDraw answer;
    // A spent wheel is refused before chargePlay, so no tickets are lost on it.
    answer.set_succ(static_cast<int>(wheel.hadget_size() < wheel.maxtimes() ? chargePlay(session, dreamWheel, tickets)
                                                                            : Error::WheelIsSpent));
    // Without a cell, the client would tell any refusal as the end of the activity.
    answer.set_cardid(0);
    if (answer.succ() != 0)
        return void(session.send(answer));

    // The weights are taken before the win is noted. Afterwards the won cell would weigh 0, and
    // any win would pass as rare enough for the broadcast below.
    const std::vector<int> weights = weightsOn(wheel);
    const int cell = drawByWeight(weights, std::identity());
    const wire::LuckyReward& won = wheel.cards(cell);
    wheel.add_hadget(cell);
    grantReward(session, won);
    answer.set_cardid(cell);
    *answer.mutable_info() = wheel;
    session.send(answer);
    // The winner's own light is still running.
    if (weights[cell] <= weightOfNews)
        broadcastToOthers(session.server(), session.player(), wheelBroadcast,
                          {session.player().name(), std::to_string(won.cardid()), std::to_string(won.cardnum())});
}

// ---- The magic box ----

constexpr auto magicBox = ActivityType::ACTIVITY_TYPE_MAGIC_BOX;
// A box holds 5 plays, of which one can be used a day. The extra plays are paid for singly and do
// not draw on the box.
constexpr int boxPrice = 100, playsInABox = 5, extraPlaysInADay = 3;

// The price rises with the extras already played today: 30, 40, then 50 credits.
int extraPlayPrice(const Activities& activities) {
    constexpr int first = 30, step = 10;
    return first + step * activities.today().extra_box_plays();
}

/// What the answers to a look and to a play both carry.
template <class Answer>
Answer describeBox(const Player& player) {
    const Activities& activities = player.activities();
    const int extraPlaysLeft = extraPlaysInADay - activities.today().extra_box_plays();
    Answer answer;
    answer.set_magicboxtotaltimes(playsInABox);
    answer.set_magicboxlefttimes(activities.box().plays_left());
    answer.set_extratotaltimes(extraPlaysInADay);
    // Extra plays are paid through chargePlay, which refuses once the activity is over, so none
    // are shown then.
    answer.set_leftextratotaltimes(isRunning(player, magicBox) ? extraPlaysLeft : 0);
    answer.set_nextextratimeprice(extraPlayPrice(activities));
    answer.set_isnextfree(activities.box().is_next_free());
    answer.set_playedtoday(activities.today().has_played_box());
    return answer;
}

/// The rarest prizes are featured.
void sendBox(Session& session) {
    const std::vector<Prize> prizes = prizesOf(magicBox);
    auto answer = describeBox<wire::RseLuckyMagicBoxGetInfo>(session.player());
    answer.set_magicboxprice(boxPrice);
    for (const Prize& prize : prizes) {
        // The featured items are indexes into the list of rewards. Its size before the prize is
        // added is the index that the prize is about to get.
        answer.add_showitems(answer.rewarditems_size());
        *answer.add_rewarditems() = prize.reward();
    }
    // Sorts the indexes and leaves the prizes in table order, which the reward index in playBox
    // refers to. Weights of 5, 1 and 3 turn 0, 1, 2 into 1, 2, 0, and equal weights keep their
    // order.
    std::ranges::stable_sort(*answer.mutable_showitems(), {}, [&](int card) { return prizes[card].weight; });
    answer.mutable_showitems()->Truncate(std::min(answer.showitems_size(), ActivitySize::boxFeatured));
    session.send(answer);
}

void sellBox(Session& session, bool wantsExtraReward) {
    Activities& activities = *session.player().mutable_activities();
    wire::RseLuckyMagicBoxBuy answer;
    answer.set_succ(static_cast<int>(
        activities.box().plays_left() > 0 ? Error::SoldOut : chargePlay(session, magicBox, {.credits = boxPrice})));
    if (answer.succ() == 0) {
        activities.mutable_box()->set_plays_left(playsInABox);
        // Lets the new box be played on the same day on which the last play of the former one was
        // used.
        activities.mutable_today()->clear_has_played_box();
        grantExtraReward(session, magicBox, wantsExtraReward);
    }
    answer.set_magicboxtotaltimes(playsInABox);
    answer.set_magicboxlefttimes(activities.box().plays_left());
    session.send(answer);
}

/// A free play goes first, then the day's play of the box. These two may be had even after the activity has ended.
Error useUpPlay(Session& session, bool wantsExtraReward) {
    Activities& activities = *session.player().mutable_activities();
    DaysPlays& today = *activities.mutable_today();
    // The mark is not cleared here, because playBox overwrites it after the draw.
    if (activities.box().is_next_free())
        return Error::None;
    if (activities.box().plays_left() > 0 && !today.has_played_box()) {
        activities.mutable_box()->set_plays_left(activities.box().plays_left() - 1);
        today.set_has_played_box(true);
        return Error::None;
    }
    if (today.extra_box_plays() >= extraPlaysInADay)
        return Error::UsedUpForToday;
    // The price depends on the day's count, so the charge must come before the count goes up.
    if (const Error error = chargePlay(session, magicBox, {.credits = extraPlayPrice(activities)});
        error != Error::None)
        return error;
    today.set_extra_box_plays(today.extra_box_plays() + 1);
    grantExtraReward(session, magicBox, wantsExtraReward);
    return Error::None;
}

void playBox(Session& session, bool wantsExtraReward) {
    wire::RseLuckyMagicBoxPlay answer;
    answer.set_succ(static_cast<int>(useUpPlay(session, wantsExtraReward)));
    if (answer.succ() == 0) {
        const std::vector<Prize> prizes = prizesOf(magicBox);
        const int card = drawByWeight(prizes, &Prize::weight);
        // Written after each draw: a play-again card makes the next play free and grants nothing
        // itself, while another prize ends the free play.
        session.player().mutable_activities()->mutable_box()->set_is_next_free(prizes[card].item == playAgainCard);
        if (prizes[card].item != playAgainCard)
            grantReward(session, prizes[card].reward());
        // This replaces the whole answer, so the reward index has to be set after it. It also has
        // to follow the update of the box, whose state it reports. The succ set above is 0 here,
        // so nothing is lost.
        answer = describeBox<wire::RseLuckyMagicBoxPlay>(session.player());
        answer.set_rewardindex(card);
    }
    session.send(answer);
}

void answerMagicBox(Session& session, const wire::RceLuckyMagicBox& request) {
    // A code that is not listed falls through the switch and gets no answer.
    switch (static_cast<MagicBoxOperation>(request.optcode())) {
    case MagicBoxOperation::kOptGetInfo:
        return sendBox(session);
    case MagicBoxOperation::kOptBuyBox:
        return sellBox(session, request.needextrareward());
    case MagicBoxOperation::kOptPlay:
        return playBox(session, request.needextrareward());
    }
}

} // namespace

void addWheelAnswers(Answers& answers) {
    answers.add(sendWheel, answerSpin, answerMagicBox);
}

} // namespace server
