// The gem trial: stamina, the three bases, and what razing one of them brings.

#include "battle.pb.h"
#include "features/world/rules/PveKinds.h"
#include "server/Chance.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/attacks/Attack.h"
#include "server/ranks/Casket.h"
#include "server/ranks/GemTrial.h"
#include "server/ranks/TrialBases.h"
#include "world.pb.h"

namespace server {
namespace {

/// One difficulty.
struct TrialRow {
    int baseId = 0;
    int stamina = 0;
    Goods prize;
    // All gems drawn for one prize have this level; only their type varies.
    int gemLevel = 0;
    // Both ends are included in the draw.
    int fewestGems = 0, mostGems = 0;
    Goods bonuses; ///< one of its items may come on top
    int bonusPercent = 0;

    static constexpr std::string_view table = "GemTrials";
    static Columns<TrialRow> columns() {
        return {{"base", &TrialRow::baseId},          {"costPhysical", &TrialRow::stamina},
                {"prize", &TrialRow::prize},          {"gemLv", &TrialRow::gemLevel},
                {"gemCntLow", &TrialRow::fewestGems}, {"gemCntHigh", &TrialRow::mostGems},
                {"bonuses", &TrialRow::bonuses},      {"chance", &TrialRow::bonusPercent}};
    }
};

/// Null for any other base.
const TrialRow* trialAt(std::int64_t baseId) {
    // The id is narrowed to int only after it is known to be a trial base, so a large id of
    // another kind cannot be cut down into a matching one.
    return isTrialBase(baseId) ? table<TrialRow>().find(&TrialRow::baseId, static_cast<int>(baseId)) : nullptr;
}

bool isAdmittedToTrials(const Player& player) {
    return player.level() >= gemSetting("TrialLevel");
}

// ---- Stamina: each day fills it up, and what was bought beyond that is kept ----

int staminaOf(const Player& player) {
    // The casket stores what was spent, not what is left, so a player without a casket has the
    // full daily amount. A negative figure is a surplus: with 100 a day and -20 spent, 120 are
    // left.
    return gemSetting("DailyPhysical") - player.casket().stamina_spent();
}

// A negative amount adds stamina; buyStamina relies on this.
void spendStamina(Player& player, int amount) {
    player.mutable_casket()->set_stamina_spent(player.casket().stamina_spent() + amount);
}

void restoreStamina(Server&, Player& player) {
    // Asking for the mutable casket would create an empty one for a player who has none.
    if (!player.has_casket())
        return;
    // Spending is forgiven and a surplus stays: 30 spent becomes 0, while -20 remains -20.
    player.mutable_casket()->set_stamina_spent(std::min(player.casket().stamina_spent(), 0));
    player.mutable_casket()->clear_stamina_purchases();
}

// ---- The battle ----

void offerTrial(const Player& player, wire::RseGetPVEInfo& list) {
    if (isAdmittedToTrials(player))
        list.add_pveinfo()->set_pveid(static_cast<int>(PveActivity::TrialCamp));
}

std::optional<Player> trialBase(Server&, const Player& viewer, std::int64_t baseId) {
    const TrialRow* trial = trialAt(baseId);
    // A base that is unknown, closed to this player or too dear is not handed out. Nothing is
    // deducted here; payForTrial does that later.
    if (!trial || !isAdmittedToTrials(viewer) || staminaOf(viewer) < trial->stamina)
        return std::nullopt;
    // The generator counts bases from 0, the table by their full id.
    return makeTrialBase(trial->baseId - firstTrialBase);
}

/// Once for each attack.
void payForTrial(Player& player, const TrialRow& trial) {
    // The flag lets both noteTroopsSent and settleTrial call this for the same attack while the
    // stamina is taken once. It stays set until settleTrial clears it.
    if (!player.casket().is_trial_paid())
        spendStamina(player, trial.stamina);
    player.mutable_casket()->set_is_trial_paid(true);
}

/// A base is loaded once, but may be attacked again without a new load.
std::optional<AttackRefusal> checkStamina(Session& session, const wire::RceAttack&) {
    // For any other host the row is null and the fight goes ahead unhindered by this check.
    const TrialRow* trial = trialAt(session.hostId());
    if (trial && staminaOf(session.player()) < trial->stamina)
        return AttackRefusal::NoSuchFight;
    return std::nullopt;
}

/// Looking at a trial is free: it is paid for when the first troops go in.
void noteTroopsSent(Session& session, const wire::RceSendArmy&) {
    // Troops sent while no battle is running cost nothing.
    if (const TrialRow* trial = trialAt(session.hostId()); trial && session.player().war().has_running())
        payForTrial(session.player(), *trial);
}

Goods drawTrialPrize(const TrialRow& trial) {
    platform::Random& random = platform::Random::shared();
    std::map<int, int> gems;
    // The range needs the +1 because the draw stays below its bound: for 2 to 4 gems it is 2 plus
    // a number from 0 to 2. The count is drawn once, before the loop, and the type anew for each
    // gem.
    for (int left = trial.fewestGems + random.below(trial.mostGems - trial.fewestGems + 1); left > 0; --left)
        ++gems[Gem{gemTypes[random.below(std::size(gemTypes))], trial.gemLevel}.itemId()];

    Goods prize = trial.prize;
    for (const auto& [item, count] : gems)
        prize.items.push_back({item, count});
    // Two draws: whether there is a bonus at all, then which one, each entry being equally likely.
    // An empty list is ruled out first, since there would be nothing to pick from.
    if (const auto& bonuses = trial.bonuses.items; !bonuses.empty() && happens(trial.bonusPercent))
        prize.items.push_back(bonuses[random.below(int(bonuses.size()))]);
    return prize;
}

/// Only a base of which nothing is left counts as won.
void settleTrial(Server& server, const Outcome& outcome, wire::RseAttack& answer) {
    constexpr int gemTrialResult = 16, razed = 100;
    // The id is looked up only for computer bases, so a player's base with a like number is not
    // taken for a trial.
    const TrialRow* trial = outcome.isComputerBase ? trialAt(outcome.baseId) : nullptr;
    if (!trial)
        return;
    // Covers an attack that did damage without having been paid for when troops were sent. If it
    // was, the flag makes this a no-op.
    if (outcome.damage > 0)
        payForTrial(outcome.attacker, *trial);
    // Has to follow the payment above. Cleared earlier, it would charge the same attack twice;
    // left set, it would make the next attack free.
    outcome.attacker.mutable_casket()->clear_is_trial_paid();
    answer.set_battletype(gemTrialResult);
    // The battle type is set by now, so a trial that was not won is still shown as one, without a
    // prize.
    if (outcome.damage < razed)
        return;

    // Drawn once and kept, so that what is granted and what the answer lists are the same gems.
    const Goods prize = drawTrialPrize(*trial);
    grant(server, outcome.attacker, prize, Tell::InAnswer);
    answer.set_metal(static_cast<std::int32_t>(prize.metal));
    answer.set_oil(static_cast<std::int32_t>(prize.oil));
    for (const auto& [id, count] : prize.items) {
        wire::ItemInfo& item = *answer.add_items();
        item.set_itemid(id);
        item.set_itemcnt(count);
    }
}

} // namespace

GemResult describeTrials(Session& session, wire::RseGemOp& answer) {
    if (!isAdmittedToTrials(session.player()))
        return GemResult::TrialClosed;
    wire::GemOp_OpenTrialFieldMainUI& view = *answer.mutable_opentrialfieldmainui();
    view.set_physical(staminaOf(session.player()));
    // The difficulties appear in the order of the table's rows.
    for (const TrialRow& trial : table<TrialRow>().rows()) {
        wire::GemOp_DifficultyInfo& info = *view.add_difficultyinfo();
        info.set_costphysical(trial.stamina);
        info.set_metal(static_cast<std::int32_t>(trial.prize.metal));
        info.set_oil(static_cast<std::int32_t>(trial.prize.oil));
        info.set_gemlv(trial.gemLevel);
        info.set_gemcntlow(trial.fewestGems);
        info.set_gemcnthigh(trial.mostGems);
        // Only the ids of possible bonuses are sent, without their counts.
        for (const Counted& bonus : trial.bonuses.items)
            info.add_iteminfo()->set_itemid(bonus.id);
    }
    return GemResult::Done;
}

GemResult buyStamina(Session& session, wire::RseGemOp& answer) {
    Player& player = session.player();
    // The count of purchases is cleared by restoreStamina, so the limit holds for a day. It is
    // tested before the credits are charged.
    if (player.casket().stamina_purchases() >= gemSetting("BuyLimit"))
        return GemResult::BoughtEnough;
    if (charge(session, {.credits = gemSetting("CostCredit")}) != Lack::Nothing)
        return GemResult::NoCredits;
    player.mutable_casket()->set_stamina_purchases(player.casket().stamina_purchases() + 1);
    // Negative spending, which may push the stored figure below zero; that part then outlasts the
    // next refill.
    spendStamina(player, -gemSetting("GetPhysical"));
    answer.set_physical(staminaOf(player));
    return GemResult::Done;
}

// describeTrials and buyStamina are not added here, because they are operations of the gem request
// and are called from carryOutGemOp.
void addGemTrialAnswers(Answers& answers) {
    answers.add(noteTroopsSent);
    answers.hook({.computerBase = trialBase,
                  .beginFight = checkStamina,
                  .attackEnded = settleTrial,
                  .offerFights = offerTrial,
                  .newDay = restoreStamina});
}

} // namespace server
