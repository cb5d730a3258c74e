// The lucky roll, the two card draws and the eggs.

#include "player.pb.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/activities/Calendar.h"
#include "server/activities/Prizes.h"

namespace server {
namespace {

// ---- The lucky roll: each of a week's plays costs more, and wins more than it costs more often than not ----

struct RollPrize {
    int id = 0;
    // Counts from 1 within the week. The rows that share a number are the possible outcomes of
    // that play.
    int play = 0;
    // `answerRoll` charges the price of a play's first row, so the rows of one play need the same
    // price.
    int price = 0;
    int credits = 0;
    // Counts only against the other rows of the same play.
    int weight = 0;

    static constexpr std::string_view table = "LuckyGambling";
    static Columns<RollPrize> columns() {
        return {{"id", &RollPrize::id},
                {"time", &RollPrize::play},
                {"creditNeed", &RollPrize::price},
                {"creditReward", &RollPrize::credits},
                {"weight", &RollPrize::weight}};
    }
};

void sendRollPrizes(Session& session, const wire::RceLuckyGamblingConfig&) {
    wire::RseLuckyGamblingConfig answer;
    for (const RollPrize& prize : table<RollPrize>().rows()) {
        wire::RseLuckyGamblingConfigItem& item = *answer.add_items();
        item.set_id(prize.id);
        item.set_time(prize.play);
        item.set_creditneed(prize.price);
        item.set_creditreward(prize.credits);
        item.set_weight(prize.weight);
    }
    session.send(answer);
}

void answerRoll(Session& session, const wire::RceLuckyGambling& request) {
    constexpr auto roll = ActivityType::ACTIVITY_TYPE_LUCKY;
    WeeksPlays& plays = *session.player().mutable_activities()->mutable_this_week();
    std::vector<RollPrize> prizes = table<RollPrize>().rows();
    // Leaves the outcomes of the next play: after two rolls, the rows with play 3. When the table
    // has none, the roll is refused, so the table itself sets how many rolls a week allows.
    std::erase_if(prizes, [&](const RollPrize& prize) { return prize.play != plays.rolls() + 1; });

    wire::RseLuckyGambling answer;
    // The test for prizes comes before the charge, since `front()` needs a row and a refused roll
    // must cost nothing.
    answer.set_succ(!prizes.empty() && chargePlay(session, roll, {.credits = prizes.front().price}) == Error::None);
    if (answer.succ()) {
        const RollPrize& won = prizes[drawByWeight(prizes, &RollPrize::weight)];
        // The row won belongs to the next play, so this moves the count on by exactly one.
        plays.set_rolls(won.play);
        grant(session, {.credits = won.credits});
        grantExtraReward(session, roll, request.needextrareward());
        answer.set_rewardid(won.id);
    }
    answer.set_times(plays.rolls());
    session.send(answer);
}

// ---- Three cards. A set keeps the price that was last told, since the client keeps it too. ----

constexpr const char* cardGrades[] = {"Bronze", "Silver", "Gold"};
constexpr int cardDrawPrice = 20, newCardsPrice = 10, percentToRiseAGrade = 40;

// Grades count from 0 here and from 1 in the prize table, hence the `+ 1`. The old cards are
// cleared first, as the new ones are appended.
void dealCards(CardSet& set, int grade) {
    set.set_grade(grade);
    set.clear_cards();
    for (const Prize& prize : drawPrizes(ActivitySize::cards, ActivityType::ACTIVITY_TYPE_CARD, grade + 1))
        *set.add_cards() = prize.reward();
}

/// The first draw of a day is free, also from a set that was dealt the day before.
CardSet& offerCards(Activities& activities) {
    // A player without a set gets a bronze one. The price is set anew at each offer and stored,
    // because `answerCardDraw` charges the stored one.
    if (!activities.has_cards())
        dealCards(*activities.mutable_cards(), 0);
    activities.mutable_cards()->set_price(activities.today().had_free_cards() ? cardDrawPrice : 0);
    return *activities.mutable_cards();
}

wire::RseLuckyCardGetInfo describeCards(const CardSet& set) {
    wire::RseLuckyCardGetInfo info;
    info.set_succ(true);
    info.set_refreshneedcredit(newCardsPrice);
    info.set_drawneedcredit(set.price());
    info.set_drawtimes(0);
    info.set_cardsquality(cardGrades[std::min<std::size_t>(set.grade(), std::size(cardGrades) - 1)]);
    *info.mutable_cards() = set.cards();
    return info;
}

void sendCards(Session& session, const wire::RceLuckyCardGetInfo& request) {
    CardSet& set = offerCards(*session.player().mutable_activities());
    // The charge is tried only when new cards are asked for. If it fails, the old set goes out
    // again with `succ` false.
    const bool isPaid = request.refresh() && chargePlay(session, ActivityType::ACTIVITY_TYPE_CARD,
                                                        {.credits = newCardsPrice}) == Error::None;
    if (isPaid)
        dealCards(set, set.grade() + (set.grade() + 1 < std::ssize(cardGrades) && happens(percentToRiseAGrade)));
    wire::RseLuckyCardGetInfo answer = describeCards(set);
    answer.set_succ(isPaid || !request.refresh());
    session.send(answer);
}

void answerCardDraw(Session& session, const wire::RceLuckyCardDraw& request) {
    constexpr auto cards = ActivityType::ACTIVITY_TYPE_CARD;
    Activities& activities = *session.player().mutable_activities();
    // A copy, since the stored set is cleared below while its price and cards are still in use. A
    // set that is there is not offered again, which would change the price the client was told.
    const CardSet set = activities.has_cards() ? activities.cards() : offerCards(activities);
    wire::RseLuckyCardDraw answer;
    answer.set_succ(chargePlay(session, cards, {.credits = set.price()}) == Error::None);
    if (answer.succ()) {
        const int won = platform::Random::shared().below(set.cards_size());
        grantReward(session, set.cards(won));
        grantExtraReward(session, cards, request.needextrareward());
        // Only a draw at price 0 uses up the free one of the day. This has to come before
        // `offerCards` below, which then prices the next set at 20.
        if (set.price() == 0)
            activities.mutable_today()->set_had_free_cards(true);
        activities.clear_cards();
        // The client's card ids count from 1 here, the cards of the set from 0.
        answer.set_cardid(won + 1);
        *answer.mutable_info() = describeCards(offerCards(activities));
    }
    session.send(answer);
}

// ---- Four cards for metal and oil. They too cost what was last told, though the price rises with the level. ----

constexpr int resourceDrawsInAWeek = 10;

// Stores the price as well as telling it, so that a later draw can charge the same. At level 10 a
// draw costs 6000 metal and 6000 oil.
wire::RseLuckyResourceGetInfo offerResourceDraws(Player& player) {
    constexpr int pricePerLevel = 600;
    Activities& activities = *player.mutable_activities();
    activities.set_resource_price(pricePerLevel * player.level());
    wire::RseLuckyResourceGetInfo info;
    info.set_succ(true);
    info.set_drawneedmetal(activities.resource_price());
    info.set_drawneedoil(activities.resource_price());
    info.set_alreadydrawtimes(activities.this_week().resource_draws());
    info.set_maxtimes(resourceDrawsInAWeek);
    return info;
}

void sendResourceDraws(Session& session, const wire::RceLuckyResourceGetInfo&) {
    session.send(offerResourceDraws(session.player()));
}

void answerResourceDraw(Session& session, const wire::RceLuckyResourceDraw&) {
    constexpr auto cards = ActivityType::ACTIVITY_TYPE_RES_CARD;
    Activities& activities = *session.player().mutable_activities();
    // A player who rose a level since the last offer still pays the old price. Only where none was
    // ever told is one made now.
    const int price = activities.has_resource_price() ? activities.resource_price()
                                                      : offerResourceDraws(session.player()).drawneedmetal();
    const int draws = activities.this_week().resource_draws();
    wire::RseLuckyResourceDraw answer;
    // The week's limit is tested before the charge, so an eleventh draw takes no metal or oil.
    answer.set_succ(draws < resourceDrawsInAWeek &&
                    chargePlay(session, cards, {.metal = price, .oil = price}) == Error::None);
    if (answer.succ()) {
        for (const Prize& prize : drawPrizes(ActivitySize::resourceCards, cards))
            *answer.add_cards() = prize.reward();
        // Picks among the cards already in the answer, so it must follow the loop. This id counts
        // from 0.
        answer.set_cardid(platform::Random::shared().below(answer.cards_size()));
        grantReward(session, answer.cards(answer.cardid()));
        // The count goes up before the new offer is made, so `alreadydrawtimes` includes this
        // draw. The offer also sets the price for the next one.
        activities.mutable_this_week()->set_resource_draws(draws + 1);
        *answer.mutable_info() = offerResourceDraws(session.player());
    }
    session.send(answer);
}

// ---- Six eggs, of which one holds the big reward. The fewer are left, the more a smash costs. ----

constexpr int smallEggPrizes = 1, bigEggPrizes = 2;

Nest& nestOf(Player& player) {
    Nest& nest = *player.mutable_activities()->mutable_nest();
    // An empty list means that there is no nest yet. One with all eggs smashed still has its six
    // entries, so it stays until `answerNewNest` clears it. The big reward is drawn now, since the
    // client shows it before it is won.
    if (nest.whole().empty()) {
        nest.mutable_whole()->Resize(ActivitySize::eggs, true);
        nest.set_big_egg(platform::Random::shared().below(ActivitySize::eggs));
        *nest.mutable_big_reward() = drawPrizes(1, ActivityType::ACTIVITY_TYPE_KNOCK_EGG, bigEggPrizes).at(0).reward();
    }
    return nest;
}

wire::LuckyEggInfo describeNest(const Nest& nest) {
    constexpr int firstPrice = 20, priceStep = 5;
    const int whole = static_cast<int>(std::ranges::count(nest.whole(), true));
    const bool holdsBigReward = nest.whole(nest.big_egg());
    wire::LuckyEggInfo info;
    *info.mutable_eggs() = nest.whole();
    *info.mutable_bigreward() = nest.big_reward();
    // Six whole eggs make the first smash cost 20; with four left it is 30, and the last egg costs
    // 45.
    info.set_smashcost(firstPrice + priceStep * (ActivitySize::eggs - whole));
    // While the big egg is whole, `whole` is at least 1, so the division holds. Six eggs give 16
    // percent, the last one 100.
    info.set_probability(holdsBigReward ? 100 / whole : 0);
    return info;
}

void sendNest(Session& session, const wire::RceLuckyEggGetInfo&) {
    wire::RseLuckyEggGetInfo answer;
    // In the egg messages `succ` is an error code, where 0 means success; the card messages use
    // true and false.
    answer.set_succ(0);
    *answer.mutable_info() = describeNest(nestOf(session.player()));
    session.send(answer);
}

void answerNewNest(Session& session, const wire::RceLuckyEggReset&) {
    wire::RseLuckyEggReset answer;
    answer.set_succ(static_cast<int>(chargePlay(session, ActivityType::ACTIVITY_TYPE_KNOCK_EGG, {})));
    // With the nest cleared, `nestOf` below lays a new one. After a refusal it returns the old
    // nest, and the client is told of that.
    if (answer.succ() == 0)
        session.player().mutable_activities()->clear_nest();
    *answer.mutable_info() = describeNest(nestOf(session.player()));
    session.send(answer);
}

void answerSmash(Session& session, const wire::RceLuckyEggSmash& request) {
    constexpr auto eggs = ActivityType::ACTIVITY_TYPE_KNOCK_EGG;
    Nest& nest = nestOf(session.player());
    const int egg = request.eggindex();
    // The index comes from the request, so its range is tested before the egg is looked up. An egg
    // already smashed is refused without a charge.
    const bool isWhole = egg >= 0 && egg < nest.whole_size() && nest.whole(egg);
    wire::RseLuckyEggSmash answer;
    answer.set_succ(static_cast<int>(isWhole ? chargePlay(session, eggs, {.credits = describeNest(nest).smashcost()})
                                             : Error::AlreadyDrawn));
    if (answer.succ() == 0) {
        // The egg is marked only after the charge, whose price depends on how many were whole. The
        // nest described below then tells the price of the next smash.
        nest.set_whole(egg, false);
        *answer.mutable_reward() =
            egg == nest.big_egg() ? nest.big_reward() : drawPrizes(1, eggs, smallEggPrizes).at(0).reward();
        grantReward(session, answer.reward());
        if (const auto extra = grantExtraReward(session, eggs, request.needextrareward()))
            *answer.mutable_reward1() = *extra;
        *answer.mutable_info() = describeNest(nest);
    }
    session.send(answer);
}

} // namespace

void addDrawAnswers(Answers& answers) {
    answers.add(sendRollPrizes, answerRoll, sendCards, answerCardDraw, sendResourceDraws, answerResourceDraw);
    answers.add(sendNest, answerNewNest, answerSmash);
}

} // namespace server
