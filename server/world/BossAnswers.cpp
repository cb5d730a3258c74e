// The world bosses' windows: the state of a round, the cooldown, and the rewards. See world/Siege.h.

#include "platform/foundation/Numbers.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/base/Buildings.h"
#include "server/players/Goods.h"
#include "server/world/Siege.h"
#include "world.pb.h"

namespace server {
namespace {

// The result of a claim or a request to end the cooldown that is turned down; 0 stands for
// success.
constexpr int bossRefusal = 1;

/// Nothing if the id is no boss's.
std::optional<Siege> presentSiege(Session& session, const std::string& npcId) {
    const BossKind* boss = findBoss(npcId);
    // The siege is put together for each request from the round at this moment, so nothing has to
    // be carried over from one round to the next.
    return boss ? std::optional(Siege(session.server(), session.player(), Round::at(*boss, unixTime()))) : std::nullopt;
}

std::int64_t cooldownLeft(const Player& player, const Round& round) {
    // A rest that is over, or was never set, would give a negative number, so 0 is the least.
    // `tryToEndCooldown` relies on that when it compares with 0.
    return std::max<std::int64_t>(assaultIn(player, round).rests_until() - unixTime(), 0);
}

// ---- Rewards. One that is not claimed waits through later rounds. ----

struct BossRewardRow {
    // The last place that the row covers. The rows must be in ascending order of it for the search
    // in `spoilsOfPlace`.
    int toRank = 0;
    Goods forDamage, forCentre; ///< the first may have one item
    int minutes = 0;            ///< see `raisedToProduction`, for each of the two

    static constexpr std::string_view table = "WorldBossRewards";
    static Columns<BossRewardRow> columns() {
        return {{"toRank", &BossRewardRow::toRank},
                {"damage", &BossRewardRow::forDamage},
                {"centre", &BossRewardRow::forCentre},
                {"minutes", &BossRewardRow::minutes}};
    }
};

constexpr int coinPurse = 30122, goldBars = 30123, supplyDrop = 30114, crossOfMerit = 30131;
const Goods forFirstTower{.items = {{coinPurse, 1}, {crossOfMerit, 2}}};
const Goods forLastBlow{.items = {{goldBars, 1}, {crossOfMerit, 5}}};
const Goods forTakingPart{.items = {{supplyDrop, 1}}};

/// The oldest round of this boss that is over and not yet paid.
std::optional<Siege> unpaidSiege(Session& session, const std::string& npcId) {
    // Goes through the records in their stored order and takes the first that fits. Rounds without
    // a battle earn nothing and are passed over, as are those already paid.
    for (const Assault& assault : session.player().conquests().assaults()) {
        if (Round::of(assault).boss.id() != npcId || assault.battles() == 0 || assault.is_paid())
            continue;
        // A round that is still open is skipped too, since its places can still change.
        if (Siege siege(session.server(), session.player(), Round::of(assault)); !siege.isOpen())
            return siege;
    }
    return std::nullopt;
}

// A place of 0 means none. The goods are kept in four parts because the window shows them in
// separate fields, while `payBossReward` grants them all.
struct Spoils {
    int place = 0, centrePlace = 0;
    Goods forDamage, forCentre, forFirstKill, other;
};

// Picks the first row that reaches down to the place: if the rows went up to 1, 3 and 10, place 4
// would get the row of 10. The column decides between the rewards for damage and for the centre;
// the minutes of the row apply to either. Place 0 is excluded because the search would give it the
// best row.
Goods spoilsOfPlace(const Player& player, int place, Goods BossRewardRow::*column) {
    const std::vector<BossRewardRow>& rows = table<BossRewardRow>().rows();
    const auto row = std::ranges::lower_bound(rows, place, {}, &BossRewardRow::toRank);
    return place > 0 && row != rows.end() ? raisedToProduction(player, (*row).*column, row->minutes) : Goods{};
}

// Worked out afresh from the siege and not stored. The window and the payment both call this, so
// they follow the same rules.
Spoils spoilsOf(const Player& player, const Siege& siege) {
    const Assault& assault = assaultIn(player, siege.round());
    Spoils spoils{.place = siege.placeOf(player.id(), BossRanking::WholeBase),
                  .centrePlace = siege.placeOf(player.id(), BossRanking::Centre)};
    spoils.forDamage = spoilsOfPlace(player, spoils.place, &BossRewardRow::forDamage);
    spoils.forCentre = spoilsOfPlace(player, spoils.centrePlace, &BossRewardRow::forCentre);
    if (assault.took_first_tower())
        spoils.forFirstKill = forFirstTower;
    // The last blow and taking part exclude each other. Whoever struck the last blow gets that
    // prize with or without a place; the prize for taking part goes to those without a place for
    // damage to the whole base.
    if (assault.has_took_centre_at())
        spoils.other = forLastBlow;
    else if (spoils.place == 0)
        spoils.other = forTakingPart;
    return spoils;
}

// Carries no items, which `describeSpoils` puts into fields of their own. The amounts are narrowed
// to the 32 bits of the message.
wire::RankReward rankRewardOf(const Goods& goods) {
    wire::RankReward reward;
    reward.set_lightpowerreaction(static_cast<std::int32_t>(goods.light));
    reward.set_admiralsoul(static_cast<std::int32_t>(goods.soul));
    reward.set_metal(static_cast<std::int32_t>(goods.metal));
    reward.set_oil(static_cast<std::int32_t>(goods.oil));
    return reward;
}

wire::BossRewardItem bossItemOf(Counted items) {
    wire::BossRewardItem item;
    item.set_itemid(items.id);
    item.set_itemcouont(items.count);
    return item;
}

void describeSpoils(const Player& player, const Siege& siege, wire::RseGetRewardInfo& answer) {
    const Assault& assault = assaultIn(player, siege.round());
    const Spoils spoils = spoilsOf(player, siege);
    answer.set_ret(static_cast<int>(siege.hasFallen() ? BossResult::Fallen : BossResult::HeldOut));
    answer.set_damage(std::to_string(assault.damage()));
    answer.set_rank(spoils.place);
    answer.set_centerdamage(static_cast<std::int32_t>(assault.centre_damage()));
    answer.set_centerrank(spoils.centrePlace);
    // Without a place the message is left out altogether, and does not appear as a reward of
    // zeros.
    if (spoils.place > 0)
        *answer.mutable_damagereward() = rankRewardOf(spoils.forDamage);
    if (spoils.centrePlace > 0)
        *answer.mutable_centerreward() = rankRewardOf(spoils.forCentre);
    // The card is a single field, which is why the reward for damage may have but one item: a
    // second would overwrite the first.
    for (const Counted& items : spoils.forDamage.items)
        *answer.mutable_card() = bossItemOf(items);
    for (const Counted& items : spoils.forFirstKill.items)
        *answer.add_firtkill() = bossItemOf(items);
    for (const Counted& items : spoils.other.items)
        *answer.add_otherreward() = bossItemOf(items);
}

void answerBossRewardInfo(Session& session, const wire::RceGetRewardInfo& request) {
    wire::RseGetRewardInfo answer;
    // If nothing is waiting to be claimed, the answer goes out empty.
    if (const std::optional<Siege> siege = unpaidSiege(session, request.npcid()))
        describeSpoils(session.player(), *siege, answer);
    session.send(answer);
}

// Pays one round per request. If several are waiting, the next request finds the next one, as the
// paid round is passed over from then on.
void payBossReward(Session& session, const wire::RceGetBossReward& request) {
    const std::optional<Siege> siege = unpaidSiege(session, request.npcid());
    if (siege) {
        const Spoils spoils = spoilsOf(session.player(), *siege);
        for (const Goods& goods : {spoils.forDamage, spoils.forCentre, spoils.forFirstKill, spoils.other})
            grant(session, goods);
        // This mark is what keeps the round from being paid twice. The record itself stays, until
        // `forgetOldRounds` removes it.
        joinRound(session.player(), siege->round()).set_is_paid(true);
    }
    wire::RseGetBossReward answer;
    answer.set_ret(siege ? 0 : bossRefusal);
    session.send(answer);
}

/// A round stays on record for a while after it is paid, since the places of those who claim later depend on it.
void forgetOldRounds(Server&, Player& player) {
    if (player.conquests().assaults().empty())
        return;
    const auto isOld = [](const Assault& assault) {
        // A record may go when nothing can be claimed from it any more and its round ended over
        // seven days ago. A round that was fought but not paid stays, however old it is.
        return (assault.is_paid() || assault.battles() == 0) &&
               Round::of(assault).end() < unixTime() - 7 * secondsInADay;
    };
    auto& assaults = *player.mutable_conquests()->mutable_assaults();
    // `remove_if` keeps the rest in their order, on which `unpaidSiege` depends to find the oldest
    // round first.
    assaults.erase(std::remove_if(assaults.begin(), assaults.end(), isOld), assaults.end());
}

// ---- The window ----

void describeRanking(const Player& player, const Siege& siege, BossRanking target, auto& answer) {
    // The list stops after ten, but the player's own place is looked up separately and is given
    // even if it is, say, 37.
    constexpr int topTen = 10;
    for (const Siege::Besieger& besieger : siege.ranking(target)) {
        if (answer.rankusers_size() == topTen)
            break;
        // The answer may be the whole window or the ranking alone; both messages name these fields
        // alike, and so the function is a template.
        auto& row = *answer.add_rankusers();
        row.set_username(besieger.name);
        row.set_damage(std::to_string(besieger.damage));
    }
    const Assault& assault = assaultIn(player, siege.round());
    answer.set_rank(siege.placeOf(player.id(), target));
    answer.set_selfdamage(std::to_string(target == BossRanking::Centre ? assault.centre_damage() : assault.damage()));
}

void describeWaiting(const Siege& siege, auto& answer) {
    // Serves the whole window and the separate list of those waiting, whose messages share these
    // fields.
    for (const Siege::Besieger& besieger : siege.waiting()) {
        auto& row = *answer.add_waitusers();
        row.set_username(besieger.name);
        row.set_cdtime(besieger.cooldown);
    }
}

BossRewardState bossRewardStateOf(Session& session, const Round& round) {
    // The search covers all the rounds of this boss on record, so a reward left over from an
    // earlier round shows as ready even if the player has not fought in the given one.
    if (unpaidSiege(session, round.boss.id()))
        return BossRewardState::Ready;
    return assaultIn(session.player(), round).is_paid() ? BossRewardState::Claimed : BossRewardState::None;
}

// For an id that is no boss's, the answer holds the id and nothing else. The narrower answers
// further down do the same, and each repeats a part of this window from the same helpers.
void answerBossState(Session& session, const wire::RceWorldBossActivity& request) {
    wire::RseWorldBossActivity answer;
    answer.set_npcid(request.npcid());
    if (const std::optional<Siege> siege = presentSiege(session, request.npcid())) {
        answer.set_bopen(siege->isOpen());
        answer.set_totalhp(std::to_string(Stronghold::of(siege->round().boss).totalHealth()));
        answer.set_lefthp(std::to_string(siege->healthLeft()));
        answer.set_firstkilltoweruser(siege->firstTowerBy());
        answer.set_destroycenteruser(siege->centreTakenBy());
        answer.set_cdtime(static_cast<std::int32_t>(cooldownLeft(session.player(), siege->round())));
        answer.set_reward(static_cast<int>(bossRewardStateOf(session, siege->round())));
        describeRanking(session.player(), *siege, BossRanking::WholeBase, answer);
        describeWaiting(*siege, answer);
    }
    session.send(answer);
}

void answerBossRanking(Session& session, const wire::RceUpdateHpInfo& request) {
    // A flag other than that of the centre counts as the whole base, although the answer repeats
    // the flag as it came.
    const bool isOfCentre = BossRanking{request.flag()} == BossRanking::Centre;
    wire::RseUpdateHpInfo answer;
    answer.set_npcid(request.npcid());
    answer.set_flag(request.flag());
    if (const std::optional<Siege> siege = presentSiege(session, request.npcid()))
        describeRanking(session.player(), *siege, isOfCentre ? BossRanking::Centre : BossRanking::WholeBase, answer);
    session.send(answer);
}

void answerBossWaiting(Session& session, const wire::RceUpdateWaitUsers& request) {
    wire::RseUpdateWaitUsers answer;
    answer.set_npcid(request.npcid());
    if (const std::optional<Siege> siege = presentSiege(session, request.npcid()))
        describeWaiting(*siege, answer);
    session.send(answer);
}

void answerBossHealth(Session& session, const wire::RceUpdateRemainHp& request) {
    wire::RseUpdateRemainHp answer;
    answer.set_npcid(request.npcid());
    if (const std::optional<Siege> siege = presentSiege(session, request.npcid()))
        answer.set_lefthp(std::to_string(siege->healthLeft()));
    session.send(answer);
}

/// A cooldown that has run out meanwhile costs nothing.
bool tryToEndCooldown(Session& session, const Round& round, int credits) {
    constexpr int clocksMayDiffer = 5;
    // Rounds the price to whole credits, so both limits below are compared in the unit that the
    // player pays in.
    const auto priceWith = [](std::int64_t seconds) {
        return platform::wholePart(bossCooldownPrice(bossCooldownPricePerMinute, seconds));
    };
    const std::int64_t left = cooldownLeft(session.player(), round);
    if (left == 0)
        return true;
    // The price falls as time passes, so anything from the price for 5 seconds less than is left
    // up to that of a full cooldown will do; with 120 seconds left, the lowest is the price for
    // 115. `charge` stands last, so that credits are taken only after the offer has been accepted.
    if (credits < priceWith(left - clocksMayDiffer) || credits > priceWith(bossCooldown) ||
        charge(session, {.credits = credits}) != Lack::Nothing)
        return false;
    // Clearing the moment lets `cooldownLeft` return 0 from here on. `joinRound` gives the record
    // for changing, whereas `assaultIn` serves for reading.
    joinRound(session.player(), round).clear_rests_until();
    return true;
}

void answerEndOfCooldown(Session& session, const wire::RceCancleCDTimes& request) {
    const std::optional<Siege> siege = presentSiege(session, request.npcid());
    wire::RseCancleCDTimes answer;
    // The order matters: the siege is looked into only if the boss exists, and credits can be
    // charged only while the round is open.
    answer.set_err(
        siege && siege->isOpen() && tryToEndCooldown(session, siege->round(), request.credit()) ? 0 : bossRefusal);
    session.send(answer);
}

// ---- The hub, and the clock ----

void offerBosses(const Player&, wire::RseGetPVEInfo& list) {
    for (const BossKind& boss : worldBosses) {
        const Round round = Round::at(boss, unixTime());
        wire::PVEInfo& info = *list.add_pveinfo();
        info.set_pveid(static_cast<int>(boss.activity));
        // Set first, because the end time below reads it back. While the fight is on, the end
        // given is that of the fight; afterwards it is that of the round.
        info.set_bclear(unixTime() >= round.endOfFight());
        info.set_starttime(static_cast<std::int32_t>(round.start()));
        info.set_endtime(static_cast<std::int32_t>(info.bclear() ? round.end() : round.endOfFight()));
        // The general fields serve another purpose for bosses: the total holds the health of the
        // centre, and the rank on the next line holds the price of the cooldown per minute.
        info.set_totalpass(Stronghold::of(boss).centre().health());
        info.set_currank(bossCooldownPricePerMinute);
    }
}

// Tells the player when a fight ends within the step of time that is about to pass.
void announceEndOfFight(Server& server, Player& player, std::int64_t seconds) {
    for (const BossKind& boss : worldBosses) {
        const std::int64_t end = Round::at(boss, player.clock()).endOfFight();
        // An end counts if it lies after the clock and no later than the clock plus the step. From
        // 100 with a step of 60, an end at 160 is announced now, while one at 100 belonged to the
        // step before. Steps that adjoin thus announce an end once.
        if (player.clock() >= end || player.clock() + seconds < end)
            continue;
        wire::RseBossEnd push;
        push.set_npcid(boss.id());
        server.push(player.id(), push);
    }
}

} // namespace

/// The last round of each boss is still to be paid.
void giveVeteranAssaults(Player& player) {
    for (const BossKind& boss : worldBosses) {
        // One less than the present number gives the round before, which is over. The paid mark is
        // left unset, so the reward can be claimed.
        Assault& assault = joinRound(player, {boss, Round::at(boss, unixTime()).number - 1});
        // Must not be 0, or `unpaidSiege` would pass the round over.
        assault.set_battles(3);
        assault.set_damage(161'480);
        assault.set_centre_damage(37'215);
        assault.set_took_first_tower(true);
    }
}

void addBossAnswers(Answers& answers) {
    answers.add(answerBossState, answerBossRanking, answerBossWaiting, answerBossHealth, answerEndOfCooldown,
                answerBossRewardInfo, payBossReward);
    answers.hook({.offerFights = offerBosses, .passTime = announceEndOfFight, .newDay = forgetOldRounds});
}

} // namespace server
