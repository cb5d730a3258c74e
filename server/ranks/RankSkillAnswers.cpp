// Rank skills and the marshal skill: opening a slot, its pool of the day, a roll from that, and taking what was rolled.

#include "server/Chance.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/ranks/Career.h"

namespace server {
namespace {

// ---- Chance ----

/// The better a rank skill, the rarer it is, in pools and in rolls. Marshal skills are all alike.
int weightOfSkill(int slot, int skill) {
    // Marshal skills skip the lookup, because an id in their own table might also occur among the
    // rank skills. Without a row the weight is 1, and a quality below 1 is raised to 1 so that no
    // skill has a weight of zero.
    const RankSkillRow* row = slot == marshalSlot ? nullptr : table<RankSkillRow>().find(&RankSkillRow::id, skill);
    return row ? std::max(row->quality, 1) : 1;
}

/// There must be at least one.
int drawSkill(int slot, const auto& skills) {
    // Works on a plain vector as well as on a slot's stored pool; the draw by weight yields an
    // index into whichever it was given.
    return skills[drawByWeight(skills, [slot](int skill) { return weightOfSkill(slot, skill); })];
}

std::vector<int> skillsWithinReach(const Player& player, int slot) {
    std::vector<int> skills;
    // Rank limits apply to rank skills alone. For the marshal slot the whole table is on offer.
    if (slot == marshalSlot) {
        for (const MarshalSkillRow& skill : table<MarshalSkillRow>().rows())
            skills.push_back(skill.id);
    } else {
        for (const RankSkillRow& skill : table<RankSkillRow>().rows())
            if (skill.level_limit <= rankOf(player))
                skills.push_back(skill.id);
    }
    // Stops here instead of passing an empty list to drawSkill, which needs at least one entry.
    if (skills.empty())
        throw std::runtime_error("server: the tables have no skill for slot " + std::to_string(slot));
    return skills;
}

void drawPool(const Player& player, SkillSlot& slot) {
    // A working copy from which each drawn skill is removed, so a pool holds no skill twice. If
    // fewer skills are within reach than a pool has room for, the pool is simply shorter.
    std::vector<int> left = skillsWithinReach(player, slot.number());
    slot.clear_pool();
    // A skill that was rolled but not taken belongs to the old pool and is lost with it.
    slot.clear_rolled();
    while (slot.pool_size() < skillsInAPool && !left.empty()) {
        slot.add_pool(drawSkill(slot.number(), left));
        std::erase(left, *slot.pool().rbegin());
    }
}

/// Never the one that the player has.
void drawCombination(Player& player) {
    // The current combination is left out before drawing, so one draw is enough and the result is
    // sure to differ.
    std::vector<int> others;
    for (const CombinationRow& combination : table<CombinationRow>().rows()) {
        if (combination.id != player.career().combination())
            others.push_back(combination.id);
    }
    player.mutable_career()->set_combination(others.at(platform::Random::shared().below(int(others.size()))));
}

// ---- What both kinds of slot do ----

Goods goodsOf(RankPrice price) {
    // Any currency other than exploit is charged as credits.
    return price.currency == RankCurrency::Exploit ? Goods{.exploit = price.amount} : Goods{.credits = price.amount};
}

bool isRankSkillSlot(int number) {
    return number >= 1 && number <= rankSkillSlots;
}

RankError openSlot(Session& session, int number) {
    Player& player = session.player();
    const bool isMarshals = number == marshalSlot;
    // A slot that is already open is refused, so it cannot be paid for twice or have its skill
    // replaced this way.
    if (findSlot(player, number))
        return RankError::BadRequest;
    // The marshal slot asks for a rank, the others for a number within what the rank allows: a
    // skillCount of 3 admits slots 1 to 3. Whether the lower slots are open is not asked.
    if (isMarshals ? rankOf(player) < rankOfMarshalSlot : number > rankPrivileges(player).skillCount)
        return RankError::RankTooLow;
    // The slot number is the index into the exploit prices, so callers must have checked its
    // range.
    const Goods price =
        isMarshals ? Goods{.credits = marshalSlotCredits} : Goods{.exploit = OPEN_SKILL_CONST_EXPLOIT[number]};
    if (const RankError error = payForRank(session, price); error != RankError::None)
        return error;
    // A slot gets a first skill the moment it opens. Its pool is not drawn here but on the first
    // request for it.
    addSlot(player, number, drawSkill(number, skillsWithinReach(player, number)));
    if (isMarshals)
        drawCombination(player);
    return RankError::None;
}

/// False if the slot's pool is of today already.
bool startNewDayIfDue(SkillSlot& slot) {
    // Starts the day for this slot only: its rolls and resets go back to zero. Drawing a new pool
    // is left to the caller, and the career's own count of rolls is not touched.
    const auto today = dayOf(unixTime());
    if (slot.pool_day() == today)
        return false;
    slot.set_pool_day(today);
    slot.clear_rolls();
    slot.clear_resets();
    return true;
}

/// Yesterday's pool lasts until it is asked for again, so that a window that is open at midnight stays true.
RankError offerPool(Session& session, SkillSlot& slot, PoolOrder order) {
    // Fetching is free, and draws only on the first fetch of a day; later ones leave the pool and
    // any rolled skill alone.
    if (order == PoolOrder::Fetch) {
        if (startNewDayIfDue(slot))
            drawPool(session.player(), slot);
        return RankError::None;
    }
    if (order != PoolOrder::Reset)
        return RankError::BadRequest;
    // Priced by the resets stored so far, before a new day clears them. After 3 resets yesterday,
    // the first one today still costs what follows 3.
    const RankPrice price = slot.number() == marshalSlot ? priceAfter(slot.resets(), table<MarshalPoolPrice>())
                                                         : priceAfter(slot.resets(), table<SkillPoolPrice>());
    if (const RankError error = payForRank(session, goodsOf(price)); error != RankError::None)
        return error;
    // Marks the pool as today's. Without this the next fetch would count as the first of the day
    // and replace the pool just paid for. It must precede the increment, so that this reset is
    // counted in the new day.
    startNewDayIfDue(slot);
    slot.set_resets(slot.resets() + 1);
    drawPool(session.player(), slot);
    return RankError::None;
}

RankError rollSkill(Session& session, SkillSlot& slot, RankCurrency offered) {
    Career& career = *session.player().mutable_career();
    const bool isMarshals = slot.number() == marshalSlot;
    // Rank skills share one count across all their slots: after two rolls in slot 1 and one in
    // slot 2, the next is priced after 3 whichever slot it is for. The marshal skill goes by the
    // rolls of its own slot.
    const RankPrice price = isMarshals ? priceAfter(slot.rolls(), table<MarshalRollPrice>())
                                       : priceAfter(career.rolls_today(), table<SkillRollPrice>());
    // The request must name the currency that is due now. If the price has moved to the other
    // currency since the player last looked, the roll is refused rather than charged in something
    // not agreed to.
    if (slot.pool().empty() || offered != price.currency)
        return RankError::BadRequest;
    if (const RankError error = payForRank(session, goodsOf(price)); error != RankError::None)
        return error;
    slot.set_rolls(slot.rolls() + 1);
    // Adds 1 for a rank skill and 0 for the marshal skill.
    career.set_rolls_today(career.rolls_today() + !isMarshals);
    // Drawn from the stored pool, which stays whole, so the same skill can come up again. An
    // earlier roll that was not taken is overwritten.
    slot.set_rolled(drawSkill(slot.number(), slot.pool()));
    return RankError::None;
}

RankError takeRolledSkill(Player& player, SkillSlot& slot) {
    if (!slot.has_rolled())
        return RankError::NothingRolled;
    slot.set_skill(slot.rolled());
    // Cleared so that the same roll cannot be taken a second time.
    slot.clear_rolled();
    // With a new marshal skill comes a new combination, at no extra charge.
    if (slot.number() == marshalSlot)
        drawCombination(player);
    return RankError::None;
}

/// Fills all of the answer but its `err`, and after a refusal with the pool as it is. A slot that is not open is null.
RankError carryOutPoolOrder(Session& session, SkillSlot* slot, const auto& request, auto& answer) {
    // The request and answer types differ for rank and marshal skills but share these field names,
    // so one template serves both. The caller sets err, since the two kinds use different codes.
    answer.set_opid(request.opid());
    answer.set_bagid(request.bagid());
    // Carried out before the pool is copied, so the answer shows the pool and the resets as they
    // are after the order.
    const RankError error = slot ? offerPool(session, *slot, PoolOrder{request.opid()}) : RankError::BadRequest;
    if (slot) {
        *answer.mutable_skillid() = slot->pool();
        answer.set_resetnum(slot->resets());
        // Seconds until the next day begins. At the very start of a day this is a full day, not 0.
        answer.set_time(static_cast<std::int32_t>(secondsInADay - unixTime() % secondsInADay));
    }
    return error;
}

RankError carryOutRollOrder(Session& session, SkillSlot* slot, const auto& request, auto& answer) {
    answer.set_flag(request.flag());
    answer.set_bag(request.bag());
    const RollOrder order{request.flag()};
    // Both the slot and the order are checked here, so past this point anything but Roll is Take.
    if (!slot || (order != RollOrder::Roll && order != RollOrder::Take))
        return RankError::BadRequest;
    // The subflag names a currency and is read for a roll only.
    const RankError error = order == RollOrder::Roll ? rollSkill(session, *slot, RankCurrency{request.subflag()})
                                                     : takeRolledSkill(session.player(), *slot);
    // After a roll this is the skill on offer, after a take the one now held. A refusal leaves the
    // field unset.
    if (error == RankError::None)
        answer.set_skill(order == RollOrder::Roll ? slot->rolled() : slot->skill());
    return error;
}

// ---- Rank skills ----

SkillSlot* findRankSkillSlot(Session& session, int number) {
    // A number out of range gives null just like a slot that is not open, and the shared methods
    // answer both with BadRequest.
    return isRankSkillSlot(number) ? findSlot(session.player(), number) : nullptr;
}

void answerOpenSlot(Session& session, const wire::RceOpenBag& request) {
    // The range check also guards the price lookup in openSlot, which indexes an array by this
    // number.
    const RankError error = isRankSkillSlot(request.bag()) ? openSlot(session, request.bag()) : RankError::BadRequest;
    wire::RseOpenBag answer;
    answer.set_err(static_cast<int>(error));
    answer.set_bag(request.bag());
    // The slot is looked up again because openSlot returns only an error; after a success it
    // exists.
    if (error == RankError::None)
        answer.set_skill(findSlot(session.player(), request.bag())->skill());
    session.send(answer);
}

void answerSkillPool(Session& session, const wire::RceGetPrestigeSkillList& request) {
    wire::RseGetPrestigeSkillList answer;
    const RankError error = carryOutPoolOrder(session, findRankSkillSlot(session, request.bagid()), request, answer);
    answer.set_err(static_cast<int>(error));
    session.send(answer);
}

void answerSkillRoll(Session& session, const wire::RceGetPrestigeSkill& request) {
    wire::RseGetPrestigeSkill answer;
    const RankError error = carryOutRollOrder(session, findRankSkillSlot(session, request.bag()), request, answer);
    answer.set_err(static_cast<int>(error));
    session.send(answer);
}

// ---- The marshal skill ----

int marshalCodeOf(RankError error) {
    // The marshal requests have their own error codes. Errors without a counterpart there,
    // NothingRolled among them, are reported as BadRequest.
    switch (error) {
    case RankError::None:
        return static_cast<int>(MarshalRefusal::None);
    case RankError::NoExploit:
        return static_cast<int>(MarshalRefusal::NoExploit);
    case RankError::NoCredits:
        return static_cast<int>(MarshalRefusal::NoCredits);
    case RankError::RankTooLow:
        return static_cast<int>(MarshalRefusal::RankTooLow);
    default:
        return static_cast<int>(MarshalRefusal::BadRequest);
    }
}

SkillSlot* findMarshalSlot(Session& session, int number = marshalSlot) {
    // Requests that carry a slot number pass it in, and a wrong number yields null. The default is
    // for those that have none to check.
    return number == marshalSlot ? findSlot(session.player(), number) : nullptr;
}

void answerOpenMarshalSlot(Session& session, const wire::RceOpenMarshalSkill& request) {
    wire::RseOpenMarshalSkill answer;
    answer.set_err(
        marshalCodeOf(request.bag() == marshalSlot ? openSlot(session, marshalSlot) : RankError::BadRequest));
    // Success is read from the translated code, which relies on MarshalRefusal::None being 0.
    if (answer.err() == 0) {
        answer.set_skill(findMarshalSlot(session)->skill());
        answer.set_comeffect(session.player().career().combination());
    }
    session.send(answer);
}

void answerMarshalPool(Session& session, const wire::RceGetMarshalSkillList& request) {
    SkillSlot* slot = findMarshalSlot(session, request.bagid());
    wire::RseGetMarshalSkillList answer;
    answer.set_err(marshalCodeOf(carryOutPoolOrder(session, slot, request, answer)));
    // Read after the order, which may have cleared the rolls for a new day.
    if (slot)
        answer.set_extractnum(slot->rolls());
    session.send(answer);
}

void answerMarshalRoll(Session& session, const wire::RceExtractReplaceSkill& request) {
    wire::RseExtractReplaceSkill answer;
    answer.set_err(marshalCodeOf(carryOutRollOrder(session, findMarshalSlot(session, request.bag()), request, answer)));
    // Read after the order, because taking a marshal skill draws a new combination. After any
    // other order it is the current one.
    answer.set_effectid(session.player().career().combination());
    session.send(answer);
}

RankError resetCombination(Session& session, const wire::RceResetComEffect& request) {
    const SkillSlot* slot = findMarshalSlot(session);
    const RankCurrency currency{request.subflag()};
    const bool isForExploit = currency == RankCurrency::Exploit;
    // The request must name the marshal skill now held, so an order from an outdated window is
    // refused before anything is paid. Unlike a roll, the player may choose either currency, and
    // any third value is turned away.
    if (!slot || slot->skill() != request.skill() || (!isForExploit && currency != RankCurrency::Credits))
        return RankError::BadRequest;
    // The amount is fixed for each currency and does not rise with repeated resets.
    const RankPrice price{currency, isForExploit ? combinationExploit : combinationCredits};
    if (const RankError error = payForRank(session, goodsOf(price)); error != RankError::None)
        return error;
    drawCombination(session.player());
    return RankError::None;
}

void answerCombination(Session& session, const wire::RceResetComEffect& request) {
    wire::RseResetComEffect answer;
    answer.set_err(marshalCodeOf(resetCombination(session, request)));
    answer.set_skill(request.skill());
    // The newly drawn combination, or the old one if the reset was refused.
    answer.set_comeffect(session.player().career().combination());
    session.send(answer);
}

} // namespace

void addRankSkillAnswers(Answers& answers) {
    answers.add(answerOpenSlot, answerSkillPool, answerSkillRoll);
    answers.add(answerOpenMarshalSlot, answerMarshalPool, answerMarshalRoll, answerCombination);
}

} // namespace server
