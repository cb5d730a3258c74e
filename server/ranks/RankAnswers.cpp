// The military rank: its record, promotions and feasts, and the exploit and reputation that battles earn.

#include "base.pb.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/attacks/Attack.h"
#include "server/ranks/Career.h"
#include "server/store/TopUps.h"
#include "server/world/Standing.h"

namespace server {
namespace {

// ---- The record ----

int feastsHeldLately(const Career& career) {
    // The period runs from its first feast, not from midnight. Once it is over the stored count
    // stays as it is and merely reads as 0, so callers should come here rather than take
    // feasts_held directly. A feast exactly feastPeriod after the first already belongs to a new
    // period.
    return unixTime() < career.feasts_began() + feastPeriod ? career.feasts_held() : 0;
}

// Serves both the load answer and the request for the record, and changes nothing in the player.
wire::Prestige describeCareer(const Player& player) {
    const Career& career = player.career();
    wire::Prestige record;
    record.set_prestige(static_cast<std::int32_t>(player.prestige()));
    record.set_armymoney(static_cast<std::int32_t>(player.exploit()));
    record.set_armyrank(career.rank());
    record.set_starttime(static_cast<std::int32_t>(player.created()));
    *record.mutable_history() = career.promotions();
    record.set_armymoneynum(career.rolls_today());
    record.set_feasttime(static_cast<std::int32_t>(career.feasts_began()));
    // After the period has lapsed this is 0, while the time sent beside it is still the start of
    // the old one.
    record.set_feasttimes(feastsHeldLately(career));
    for (const SkillSlot& slot : career.slots()) {
        // The marshal skill has its own field, with the combination beside it; all other slots go
        // into the list, each with its number.
        if (slot.number() == marshalSlot) {
            record.mutable_marshalskill()->set_skillid(slot.skill());
            record.mutable_marshalskill()->set_coneffectid(career.combination());
        } else {
            wire::PrestigeSkill& skill = *record.add_prestigeskill();
            skill.set_grid(slot.number());
            skill.set_skillid(slot.skill());
        }
    }
    return record;
}

/// Yesterday's rolls count until the record is asked for again, so that a window that is open at midnight stays true.
void forgetOldRolls(Career& career) {
    const std::int64_t today = dayOf(unixTime());
    // rollSkill prices rank skills by this count, so clearing it also brings the next roll back to
    // the first price.
    if (career.rolls_day() != today)
        career.clear_rolls_today();
    career.set_rolls_day(today);
}

void sendCareer(Session& session, const wire::RceGetPrestige&) {
    // Must run before the record is described, or the answer would show the old count of rolls.
    forgetOldRolls(*session.player().mutable_career());
    wire::RseGetPrestige answer;
    *answer.mutable_prestigeinfo() = describeCareer(session.player());
    session.send(answer);
}

void describeOwnersCareer(const Load& load, wire::RseLoad& answer) {
    *answer.mutable_armyprestige() = describeCareer(load.owner);
}

void tellRank(const Player& player, Standing& standing) {
    standing.militaryRank = rankOf(player);
}

// ---- Promotions ----

void raiseRank(Player& player, std::int64_t moment) {
    // Takes the moment as an argument so that giveVeteranRank can date promotions in the past. The
    // history entry names the rank reached, not the one left.
    Career& career = *player.mutable_career();
    career.set_rank(career.rank() + 1);
    wire::PrestigeHistory& promotion = *career.add_promotions();
    promotion.set_militaryrank(career.rank());
    promotion.set_time(static_cast<std::int32_t>(moment));
}

RankError promote(Session& session, PromotionPayment payment) {
    Player& player = session.player();
    // The table itself sets the limit: when it has no row for the next rank, the player is at the
    // top.
    const RankRow* next = table<RankRow>().find(&RankRow::id, rankOf(player) + 1);
    if (!next)
        return RankError::TopRank;
    // Only two refusals are answered from this verdict. Any other falls through to payForRank,
    // whose own error then tells what is lacking.
    const PromotionRefusal refusal =
        whyNotPromote(*next, payment, {player.prestige(), player.exploit(), player.credits()});
    if (refusal == PromotionRefusal::NotOffered)
        return RankError::BadRequest;
    if (refusal == PromotionRefusal::Reputation)
        return RankError::NoReputation;
    // Only the chosen currency is charged. Reputation is a condition and is not spent.
    const Goods price =
        payment == PromotionPayment::Exploit ? Goods{.exploit = next->exploit} : Goods{.credits = next->credit};
    if (const RankError error = payForRank(session, price); error != RankError::None)
        return error;
    // Raised only after the payment went through.
    raiseRank(player, unixTime());
    return RankError::None;
}

void answerPromotion(Session& session, const wire::RcePrestigeRankUp& request) {
    wire::RsePrestigeRankUp answer;
    answer.set_err(static_cast<int>(promote(session, PromotionPayment{request.flag()})));
    // Read after the attempt: the new rank on success, the unchanged one after a refusal.
    answer.set_rank(rankOf(session.player()));
    session.send(answer);
}

// ---- Feasts ----

Goods priceOfFeast(const FeastRow& feast) {
    switch (feast.costType) {
    case FeastRow::Cost::Metal:
        return {.metal = feast.costCount};
    case FeastRow::Cost::Oil:
        return {.oil = feast.costCount};
    // Every cost type other than metal and oil is paid in credits.
    default:
        return {.credits = feast.costCount};
    }
}

RankError holdFeast(Session& session, const FeastRow& feast) {
    Player& player = session.player();
    // Kept from before the change, since both the test for a new period and the new count build on
    // it.
    const int held = feastsHeldLately(player.career());
    if (held >= feastsPerPeriod(vipPrivileges(player)))
        return RankError::NoFeastLeft;
    if (const RankError error = payForRank(session, priceOfFeast(feast)); error != RankError::None)
        return error;
    // Zero means either no feast yet or a lapsed period. In both cases this feast starts a new
    // one, and a leftover count of, say, 5 is overwritten with 1 below.
    if (held == 0)
        player.mutable_career()->set_feasts_began(unixTime());
    player.mutable_career()->set_feasts_held(held + 1);
    grant(session, {.prestige = feast.reputation});
    return RankError::None;
}

void answerFeast(Session& session, const wire::RcePrestigeFeast& request) {
    // The row is null for an unknown feast. That becomes BadRequest, so the row is read further
    // down only when it exists.
    const FeastRow* feast = table<FeastRow>().find(&FeastRow::id, request.flag());
    wire::RsePrestigeFeast answer;
    answer.set_err(static_cast<int>(feast ? holdFeast(session, *feast) : RankError::BadRequest));
    // Relies on RankError::None being 0.
    if (answer.err() == 0) {
        const Career& career = session.player().career();
        answer.set_time(static_cast<std::int32_t>(career.feasts_began()));
        answer.set_feasttimes(career.feasts_held());
        answer.set_money(feast->reputation);
    }
    session.send(answer);
}

// ---- Battles ----

/// A base that has fallen earns by the damage done and by the attacker's level; one of the computer's earns half. Merit
/// rises ever faster with the level, since what it buys soon costs thousands.
void honourAttacker(Server& server, const Outcome& outcome, wire::RseAttack&) {
    if (!outcome.hasFallen)
        return;
    const std::int64_t level = outcome.attacker.level();
    // Below level 12 merit grows with the square of the level, from there on with the cube. Level
    // 6 gives 40 + 36 * 12 / 6 = 112, level 12 gives 328 and level 30 gives 4540.
    const std::int64_t merit = 40 + level * level * std::max<std::int64_t>(level, 12) / 6;
    // Whole-number division: 75 destroyed at a computer base counts as 37.
    const int percent = outcome.destroyed / (outcome.isComputerBase ? 2 : 1);
    // Multiplied before dividing by 100, since a percentage below 100 would otherwise become 0. At
    // level 12 a computer base destroyed to 100 counts 50 and brings 164 exploit and 34
    // reputation.
    const Goods honours{.exploit = merit * percent / 100, .prestige = (20 + 4 * level) * percent / 100};
    grant(server, outcome.attacker, honours, Tell::InAnswer);
}

} // namespace

void addRankAnswers(Answers& answers) {
    answers.add(sendCareer, answerPromotion, answerFeast);
    answers.hook({.load = describeOwnersCareer, .attackEnded = honourAttacker, .standing = tellRank});
}

/// High enough for the marshal skill, with the means for the next rank and a slot still to be opened.
void giveVeteranRank(Player& player) {
    constexpr std::int64_t secondsPerRankSquared = 41'000;
    constexpr int skills[] = {111, 122, 183, 82}, marshalSkill = 10, combination = 9;
    // The moment is worked out from the rank before the raise, and its square spreads the
    // promotions ever further apart: leaving rank 1 falls 41,000 seconds after the account began,
    // rank 2 at 164,000, rank 3 at 369,000.
    while (rankOf(player) < rankOfMarshalSlot)
        raiseRank(player, player.created() + rankOf(player) * rankOf(player) * secondsPerRankSquared);
    // The skills fill slots 1 to 4 in the order listed.
    for (int slot = 1; const int skill : skills)
        addSlot(player, slot++, skill);
    addSlot(player, marshalSlot, marshalSkill);
    player.mutable_career()->set_combination(combination);
}

} // namespace server
