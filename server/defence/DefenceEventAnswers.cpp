// The defence event. The client fights each wave, and is believed about its end.

#include "base.pb.h"
#include "battle.pb.h"
#include "defence.pb.h"
#include "features/defence/rules/DefenceRules.h"
#include "features/world/rules/PveKinds.h"
#include "platform/foundation/Random.h"
#include "server/Time.h"
#include "server/answers/Answers.h"
#include "server/answers/Operations.h"
#include "server/army/Army.h"
#include "server/defence/Spoils.h"
#include "server/line/Session.h"
#include "server/players/Goods.h"
#include "server/store/TopUps.h"
#include "world.pb.h"

#include <algorithm>
#include <set>

namespace server {
namespace {

using defence::BonusKind;

// ---- The day ----

DefenceError tellOfDay(const DefenceOrder& order) {
    wire::DefenseActiveInfo& info = *order.answer.mutable_info();
    // The event runs for one server day, so its end is the start of the day plus the length of a
    // day.
    info.set_starttime(static_cast<std::int32_t>(startOfToday()));
    info.set_endtime(static_cast<std::int32_t>(startOfToday() + secondsInADay));
    info.set_yesterdaywave(yesterdaysRun(order.player).wave());
    info.set_yesterdaystar(yesterdaysRun(order.player).stars());
    info.set_yesterdayrank(yesterdaysPlace(order.session.server(), order.player));
    return DefenceError::None;
}

DefenceError tellYesterdaysRanking(const DefenceOrder& order) {
    *order.answer.mutable_yrank() = rankingOfYesterday(order.session.server(), order.player);
    return DefenceError::None;
}

void describeRun(const DefenceRun& run, wire::DefenseActiveCurInfo& info) {
    const auto bonus = [&](BonusKind kind) {
        // at() must not be asked for a missing key, so a kind without a bonus is reported as 0.
        return run.bonuses().contains(int(kind)) ? run.bonuses().at(int(kind)) : 0;
    };
    info.set_wave(run.wave());
    info.set_starall(run.stars());
    // Two totals are sent: stars earned and stars still to spend. With 27 earned and 15 spent,
    // starall is 27 and star is 12.
    info.set_star(run.stars() - run.stars_spent());
    info.set_buff(bonus(BonusKind::Health));
    info.set_buff2(bonus(BonusKind::Speed));
    info.set_buff3(bonus(BonusKind::Damage));
    info.set_buff4(bonus(BonusKind::Range));
    info.set_extraskill(run.reinforcements());
    info.set_rewardbuffflag(run.is_starting_bonus_taken());
}

/// A wave whose end was never told counts for nothing.
DefenceError enterRun(const DefenceOrder& order) {
    // After this, winWave and endWave refuse until beginWave has started a wave again. The wave
    // number and the stars are untouched.
    order.run.clear_running();
    describeRun(order.run, *order.answer.mutable_baseinfo()->mutable_curinfo());
    *order.answer.mutable_baseinfo()->mutable_rank() = rankingOfToday(order.session.server(), order.player);
    *order.answer.mutable_buffs() = order.run.bonus_offers();
    describeBoxes(order);

    // The discount is shown as open for the same day as the event, but here the times travel as
    // text.
    wire::TimeLimitDiscountPackageBaseInfo& discount = *order.answer.mutable_timelimitdiscpackbaseinfo();
    discount.set_open(true);
    discount.set_starttime(std::to_string(startOfToday()));
    discount.set_endtime(std::to_string(startOfToday() + secondsInADay));
    return DefenceError::None;
}

// ---- Bonuses ----

DefenceError grantStartingBonus(const DefenceOrder& order) {
    const int stars = yesterdaysRun(order.player).stars(), kind = order.request.value();
    if (order.run.is_starting_bonus_taken())
        return DefenceError::AlreadyTaken;
    // The run's current wave counts towards this as well as yesterday's result, so a bonus that
    // was due can lapse as today's run goes on.
    if (!defence::earnsStartingBonus(stars, yesterdaysPlace(order.session.server(), order.player), order.run.wave()))
        return DefenceError::NotDue;
    // The client names both the kind and the amount. The kind must be a real one before it becomes
    // a key in the map below, and the amount must equal the one worked out from yesterday's stars.
    if (!defence::isBonusKind(kind) || order.request.value2() != defence::startingBonusOf(stars))
        return DefenceError::BadChoice;
    // The flag is what prevents a second grant. The bonus is added to what the run already has of
    // that kind.
    order.run.set_is_starting_bonus_taken(true);
    (*order.run.mutable_bonuses())[kind] += order.request.value2();
    return DefenceError::None;
}

void offerBonuses(DefenceRun& run) {
    // Old offers go first, so an offer not bought by the next win lapses. After a wave that is no
    // checkpoint the list stays empty, which sellBonus reads as nothing due.
    run.clear_bonus_offers();
    if (defence::isCheckpoint(run.wave())) {
        for (const BonusKind kind : defence::drawBonusKinds(platform::Random::shared()))
            run.add_bonus_offers(static_cast<int>(kind));
    }
}

DefenceError sellBonus(const DefenceOrder& order) {
    DefenceRun& run = order.run;
    const int kind = order.request.value(), amount = order.request.value2();
    // The amount's place in bonusAmounts picks the offer. An amount that is not listed gives the
    // length of that table, which the test on the slot refuses as long as there are no more offers
    // than amounts.
    const auto slot = std::ranges::find(defence::bonusAmounts, amount) - defence::bonusAmounts.begin();
    if (run.bonus_offers().empty())
        return DefenceError::NotDue;
    // Each amount is on sale for one kind, the one drawn at the same position. With offers of
    // Range, Health and Speed, the third amount can be bought for Speed alone. The bound is tested
    // first, so the offer is read within the list.
    if (slot >= run.bonus_offers_size() || run.bonus_offers(int(slot)) != kind)
        return DefenceError::BadChoice;
    if (run.stars() - run.stars_spent() < defence::starsFor(amount))
        return DefenceError::TooFewStars;

    // Spending raises its own counter instead of lowering the stars, so the total earned stays
    // intact.
    run.set_stars_spent(run.stars_spent() + defence::starsFor(amount));
    (*run.mutable_bonuses())[kind] += amount;
    // One purchase uses up the whole checkpoint. The empty list also turns on flag1 in
    // sendDefenceAnswer.
    run.clear_bonus_offers();
    order.answer.set_value(kind);
    order.answer.set_value2(amount);
    return DefenceError::None;
}

// ---- A wave ----

DefenceError beginWave(const DefenceOrder& order) {
    const int difficulty = order.request.value();
    if (order.run.wave() >= lastDefenceWave)
        return DefenceError::LastWavePassed;
    // The gate must equal the number of waves already won. A request sent again after a win no
    // longer matches and is refused.
    if (order.request.gate() != order.run.wave())
        return DefenceError::OtherWave;
    // The difficulty is also the number of stars that winWave pays, so this range limits what a
    // wave can earn.
    if (difficulty < 1 || difficulty > defence::difficulties)
        return DefenceError::BadChoice;
    // The old record is dropped, not reused: it could still hold the fallen of an earlier attempt
    // and the mark that its cure was sold.
    order.run.clear_running();
    order.run.mutable_running()->set_difficulty(difficulty);
    order.answer.set_value(difficulty);
    return DefenceError::None;
}

defence::Reinforcements reinforcementsOf(const DefenceOrder& order) {
    // Both the price and the number left free depend on how many the run has used and on the extra
    // ones of the player's VIP level.
    return {.used = order.run.reinforcements(), .extra = vipPrivileges(order.player).defence_extra_count};
}

DefenceError sellReinforcement(const DefenceOrder& order) {
    if (!order.run.has_running())
        return DefenceError::NoWaveRunning;
    // The price is worked out before the count goes up, so it is that of the reinforcement being
    // bought. A failed charge leaves the count alone.
    if (charge(order.session, {.credits = reinforcementsOf(order).price()}) != Lack::Nothing)
        return DefenceError::TooFewCredits;
    order.run.set_reinforcements(order.run.reinforcements() + 1);
    return DefenceError::None;
}

DefenceError grantReinforcement(const DefenceOrder& order) {
    // A free reinforcement takes the same path as a bought one, so it also needs a running wave
    // and counts towards the number used. Once the free ones are gone this refuses, and the client
    // has to ask for a purchase.
    return reinforcementsOf(order).freeLeft() > 0 ? sellReinforcement(order) : DefenceError::NoFreeReinforcement;
}

/// Runs ahead of the army's own hook, which forgets them.
void noteFallenDefenders(Player& player, const wire::RceBaseBattleModify& report) {
    if (!todaysRun(player).has_running())
        return;
    // The type is noted and not the id, because reviveFallen grants new troops by type. A type is
    // added once for each soldier lost, so repeats carry the number. Ids that are no longer in the
    // army are skipped.
    for (const wire::Army& told : report.army()) {
        if (const Soldier* unit = findUnit(player, told.id()); unit && told.has_health() && told.health() <= 0)
            findTodaysRun(player)->mutable_running()->add_fallen(unit->type());
    }
}

/// A lost wave may be fought again.
DefenceError endWave(const DefenceOrder& order) {
    if (!order.run.has_running())
        return DefenceError::NoWaveRunning;
    // The gate is checked against the number of waves won, as at the start, so a late message
    // about another wave cannot end this one.
    if (order.request.gate() != order.run.wave())
        return DefenceError::OtherWave;
    // The fallen and the cure mark go with the record, so a cure has to be bought before the
    // wave's end is told.
    order.run.clear_running();
    return DefenceError::None;
}

DefenceError winWave(const DefenceOrder& order) {
    // The difficulty has to be read before endWave clears the running record. Without a running
    // wave it reads as the default, and endWave then refuses, so no stars are paid.
    const int stars = order.run.running().difficulty();
    if (const DefenceError error = endWave(order); error != DefenceError::None)
        return error;
    // The wave number must rise before the offers are drawn, since offerBonuses tests the new
    // number for a checkpoint. Winning at difficulty 3 adds 3 stars.
    order.run.set_wave(order.run.wave() + 1);
    order.run.set_stars(order.run.stars() + stars);
    offerBonuses(order.run);
    // The reward comes after the run has been updated, so it sees the wave count with this win
    // included.
    grantWaveReward(order);
    return DefenceError::None;
}

// ---- The request that carries all of these ----

/// By operation, from 1. Today's rewards are not for sale.
constexpr DefenceError (*defenceOperations[])(const DefenceOrder&) = {tellOfDay,
                                                                      enterRun,
                                                                      sellBonus,
                                                                      beginWave,
                                                                      winWave,
                                                                      endWave,
                                                                      grantStartingBonus,
                                                                      tellYesterdaysRanking,
                                                                      payRankGift,
                                                                      grantReinforcement,
                                                                      sellReinforcement,
                                                                      sellYesterday,
                                                                      nullptr,
                                                                      openWaveBox,
                                                                      listPackages,
                                                                      sellPackage};

DefenceError carryOutDefence(Session& session, const wire::RceDefenseActive& request, wire::RseDefenseActive& answer) {
    Player& player = session.player();
    // Operations are numbered from 1 and the table from 0: number 1 is tellOfDay, and number 13
    // lands on the empty entry. Adding an operation means keeping its position in the table equal
    // to its number.
    const int index = request.opid() - 1;
    // Number 0 gives -1, which the first test catches. The last test catches the empty entry,
    // which would otherwise be called as a null function.
    if (index < 0 || index >= std::ssize(defenceOperations) || !defenceOperations[index])
        return DefenceError::BadChoice;
    if (player.level() < leastDefenceLevel)
        return DefenceError::LevelTooLow;
    // Whoever has not opened today's event speaks of that of another day.
    const bool opens = DefenceProtocol{request.opid()} == DefenceProtocol::DEFENCE_OPEN_WINDOW;
    // Opening the window is the one operation here that creates today's run. After midnight the
    // others find none and get Over, until the client opens the event again.
    DefenceRun* run = opens ? &openTodaysRun(player) : findTodaysRun(player);
    return run ? defenceOperations[index]({session, player, *run, request, answer}) : DefenceError::Over;
}

void sendDefenceAnswer(Session& session, const wire::RceDefenseActive& request) {
    wire::RseDefenseActive answer;
    answer.set_opid(request.opid());
    answer.set_err(static_cast<int>(carryOutDefence(session, request, answer)));
    // The run is looked up after the operation, so both flags show the state it left behind,
    // including a run that was only just created.
    const DefenceRun& run = todaysRun(session.player());
    // This is true at a checkpoint whose offers are gone, as they are after sellBonus.
    answer.set_flag1(defence::isCheckpoint(run.wave()) && run.bonus_offers().empty());
    answer.set_flag2(run.is_bought_back());
    session.send(answer);
}

/// The client never asks for the gift of yesterday's place: it follows the day's first opening.
void answerDefence(Session& session, const wire::RceDefenseActive& request) {
    // The opening must be answered first: it creates the run that the gift's own request then
    // looks up.
    sendDefenceAnswer(session, request);
    if (DefenceProtocol{request.opid()} != DefenceProtocol::DEFENCE_OPEN_WINDOW || !isRankGiftDue(session))
        return;
    // The gift goes through a request made up here, so it passes the usual level and table checks,
    // and the client gets a second answer bearing the gift's operation number.
    wire::RceDefenseActive forGift;
    forGift.set_opid(static_cast<int>(DefenceProtocol::DEFENCE_GET_YES_RANK_GIFT));
    sendDefenceAnswer(session, forGift);
}

// ---- Cures ----

void healDefenders(Session& session) {
    healArmy(session.player());
    wire::RseBuildingUpdate update;
    update.set_type(CommunicateTypeList::BUILDINGUPDATE_UNITS_HEALED);
    // The cure's answer carries just a result, so the healed units have to be announced in an
    // update of their own.
    pushUpdate(session.server(), session.player(), update);
}

bool hasWounded(const Player& player) {
    return std::ranges::any_of(player.army().units(), &Soldier::has_wounds);
}

void reviveFallen(Session& session, const RunningWave& wave) {
    // The set gives each type once and the count says how many to grant. Fallen types 7, 7 and 9
    // grant two of type 7 and one of type 9.
    for (const int type : std::set(wave.fallen().begin(), wave.fallen().end()))
        grantTroops(session.server(), session.player(), type, int(std::ranges::count(wave.fallen(), type)));
}

/// One for each wave.
CureResult sellCure(Session& session, Cure cure) {
    const DefenceRun& run = todaysRun(session.player());
    // A cure that would change nothing is not sold. A cure number that is neither Heal nor Revive
    // makes both halves false, so it is refused before a charge.
    const bool isOfUse = (cure == Cure::Heal && hasWounded(session.player())) ||
                         (cure == Cure::Revive && !run.running().fallen().empty());
    if (!run.has_running() || run.running().is_cured() || !isOfUse)
        return CureResult::NotNow;
    // The price depends on the number of waves won as well as on the cure.
    if (charge(session, {.credits = defence::priceOf(cure, run.wave())}) != Lack::Nothing)
        return CureResult::TooFewCredits;

    // The mark is set after payment, so a failed charge leaves the cure open to another try. It
    // lives in the running record, so the next wave starts without it.
    findTodaysRun(session.player())->mutable_running()->set_is_cured(true);
    if (cure == Cure::Heal)
        healDefenders(session);
    else
        reviveFallen(session, run.running());
    return CureResult::Done;
}

void answerCure(Session& session, const wire::RceRecoverDefenseArmy& request) {
    wire::RseRecoverDefenseArmy answer;
    answer.set_ret(static_cast<int>(sellCure(session, Cure{request.type()})));
    session.send(answer);
}

// ---- What the rest of the game hears of it ----

void describeDefenceEvent(const Load&, wire::RseLoad& answer) {
    // The client is told the same least level that carryOutDefence enforces.
    answer.set_defenceneedminlv(leastDefenceLevel);
}

void offerDefence(const Player& player, wire::RseGetPVEInfo& list) {
    wire::PVEInfo& card = *list.add_pveinfo();
    card.set_pveid(static_cast<int>(PveActivity::Defence));
    card.set_starttime(static_cast<std::int32_t>(startOfToday()));
    card.set_endtime(static_cast<std::int32_t>(startOfToday() + secondsInADay));
    // The number of waves won today is the progress shown on the card. The card is added whatever
    // the player's level.
    card.set_curpass(todaysRun(player).wave());
}

} // namespace

void addDefenceEventAnswers(Answers& answers) {
    answers.add(answerDefence, answerCure);
    answers.hook({.load = describeDefenceEvent, .report = noteFallenDefenders, .offerFights = offerDefence});
}

/// Yesterday won a place, and today's run stands at its second checkpoint.
void giveVeteranDefenceRuns(Player& player) {
    DefenceRun& yesterday = *player.add_defence_runs();
    // Days are counted as whole numbers, so one less than today's is yesterday.
    yesterday.set_day(dayOf(unixTime()) - 1);
    yesterday.set_wave(31);
    yesterday.set_stars(74);

    DefenceRun& today = openTodaysRun(player);
    // With the gift marked as paid, opening the event does not count it as still owed.
    today.set_is_rank_gift_paid(true);
    today.set_wave(10);
    today.set_stars(27);
    // This leaves 27 - 15 = 12 stars to spend on the offers below.
    today.set_stars_spent(15);
    (*today.mutable_bonuses())[static_cast<int>(BonusKind::Damage)] = 30;
    today.add_opened_boxes(5);
    // The order matters, because sellBonus ties each offer to the amount at the same position.
    for (const BonusKind kind : {BonusKind::Range, BonusKind::Health, BonusKind::Speed})
        today.add_bonus_offers(static_cast<int>(kind));
}

} // namespace server
