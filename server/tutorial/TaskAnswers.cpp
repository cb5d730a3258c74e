// The targets of a player's first week, and the awards for staying online.
#include "features/world/rules/Campaign.h"
#include "player.pb.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/answers/Errors.h"
#include "server/answers/Operations.h"
#include "server/army/Army.h"
#include "server/attacks/Attack.h"
#include "server/players/Goods.h"
#include "server/store/Bag.h"
#include "server/tutorial/Targets.h"

namespace server {
namespace {

// ---- Targets ----

void answerTargets(Session& session, const wire::RceNewTask&) {
    const int today = dayOfService(session.player());
    wire::RseNewTask answer;
    answer.set_day(today);
    // Sends each day up to the present one and stops where the programme ends, while the day set
    // above goes on counting.
    for (int day = 1; day <= today && targetConfig().day(day); ++day)
        *answer.add_newtaskinfo() = targetsOf(session.player(), day).progress->toWire(day);
    session.send(answer);
}

/// Soldiers wait in the bag, each as the item that sends him: one day's would more than fill the housing, and nobody
/// could be trained.
Goods goodsOfTarget(const FreshTargetReward& reward) {
    Goods goods{.metal = reward.metal, .oil = reward.oil, .credits = reward.credits};
    // A reward without soldiers adds no item, so the bag gets no empty entry.
    if (reward.hasSoldiers())
        goods.items.push_back({itemThatSends(reward.soldierId), reward.soldierMount});
    return goods;
}

/// Whoever is playing when the week ends still sees the targets, and may finish with them.
int lastDayToFinish() {
    // One day more than the programme has: with seven days of targets, rewards can be fetched up
    // to the end of day 8.
    return static_cast<int>(targetConfig().day_target.size()) + 1;
}

bool grantTargetReward(Session& session, const wire::RceFinishNewTask& request) {
    Player& player = session.player();
    const int row = request.taskid();
    // Two separate limits: how late the player may still finish, and whether the programme has the
    // requested day at all.
    if (dayOfService(player) > lastDayToFinish() || !targetConfig().day(request.day()))
        return false;
    TargetDay day = targetsOf(player, request.day());
    // The range has to be tested first, since the row comes from the client and stateOf would
    // otherwise be asked about one that does not exist. Row 0 is accepted here, though
    // countForTargets never counts for it.
    if (row < 0 || row >= day.rowCount() ||
        day.stateOf(row) != (request.usecash() ? TargetState::Overdue : TargetState::Reached))
        return false;
    // The price is read only once the target is known to be overdue. As the last check, the charge
    // cannot be followed by a refusal.
    if (request.usecash() && charge(session, {.credits = *day.priceOf(row)}) != Lack::Nothing)
        return false;

    day.take(row);
    // take() changed only the day built by targetsOf; this stores it, and so keeps the same target
    // from being rewarded again.
    keepProgress(player, day.day, *day.progress);
    grant(session, goodsOfTarget(day.rewardOf(row)));
    return true;
}

void answerFinishedTarget(Session& session, const wire::RceFinishNewTask& request) {
    wire::RseFinishNewTask answer;
    answer.set_day(request.day());
    answer.set_taskid(request.taskid());
    answer.set_success(grantTargetReward(session, request));
    session.send(answer);
}

void countBattleForTargets(Server&, const Outcome& outcome, wire::RseAttack&) {
    // An attack that did no damage counts for no target.
    if (outcome.damage == 0)
        return;
    if (!outcome.isComputerBase)
        countForTargets(outcome.attacker, TargetType::AttacksOnPlayers);
    else if (outcome.baseId <= campaignStages)
        countForTargets(outcome.attacker, TargetType::CampaignBattles);
}

// ---- The awards for staying online: a chain that begins anew each day ----

struct OnlineAward {
    // Measured from the previous award, not from the start of the day, because the counter returns
    // to 0 with each award taken. In a chain of 60 and 300, the second takes 300 seconds more
    // after the first is drawn.
    int seconds = 0;
    Goods reward; ///< items only

    static constexpr std::string_view table = "OnlineAwards";
    static Columns<OnlineAward> columns() {
        return {{"seconds", &OnlineAward::seconds}, {"reward", &OnlineAward::reward}};
    }
};

/// Null when the day's last is taken.
const OnlineAward* nextOnlineAward(const Player& player) {
    const std::vector<OnlineAward>& chain = table<OnlineAward>().rows();
    // The number taken doubles as the index of the next row: after two awards, index 2 is the
    // third. The order of the table's rows is therefore the order of the chain.
    const auto taken = static_cast<std::size_t>(player.tasks().online_awards().taken());
    return taken < chain.size() ? &chain[taken] : nullptr;
}

std::int64_t secondsUntil(const OnlineAward& award, const Player& player) {
    // Time beyond the award's need gives 0, not a negative countdown.
    return std::max<std::int64_t>(award.seconds - player.tasks().online_awards().seconds_online(), 0);
}

wire::LuckyOnlineInfo describeOnlineAward(const OnlineAward& award, const Player& player) {
    wire::LuckyOnlineInfo info;
    info.set_countdown(static_cast<int>(secondsUntil(award, player)));
    for (const auto [id, count] : award.reward.items) {
        wire::LuckyReward& item = *info.add_rewards();
        item.set_cardid(id);
        item.set_cardnum(count);
    }
    return info;
}

/// The new day's chain begins with a load and not at midnight, so that the award which the client shows is the one
/// that it gets.
void offerOnlineAward(const Load& load, wire::RseLoad& answer) {
    OnlineAwards& awards = *load.viewer.mutable_tasks()->mutable_online_awards();
    if (const std::int64_t today = dayOf(unixTime()); awards.day() != today) {
        // Clearing drops both the number taken and the seconds counted, so whatever was left of
        // the earlier day's chain is lost. Further loads on the same day leave the progress alone.
        awards.Clear();
        awards.set_day(today);
    }
    // Once the chain is used up the field stays unset.
    if (const OnlineAward* award = nextOnlineAward(load.viewer))
        *answer.mutable_luckyonline() = describeOnlineAward(*award, load.viewer);
}

void countTimeOnline(Server& server, Player& player, std::int64_t seconds) {
    // An open session is not enough: while the player's clock is still behind the last login, the
    // time that passes is not counted as time online.
    const bool isOnline = server.sessionOf(player.id()) && player.clock() >= player.last_login();
    // After the day's last award there is nothing left to count for.
    if (!isOnline || !nextOnlineAward(player))
        return;
    OnlineAwards& awards = *player.mutable_tasks()->mutable_online_awards();
    awards.set_seconds_online(awards.seconds_online() + seconds);
}

Error grantOnlineAward(Session& session) {
    Player& player = session.player();
    const OnlineAward* award = nextOnlineAward(player);
    if (!award)
        return Error::UsedUpForToday;
    // The server's count may fall short of the client's countdown by up to leewaySeconds without
    // the award being refused.
    if (secondsUntil(*award, player) > leewaySeconds)
        return Error::NotReady;

    OnlineAwards& awards = *player.mutable_tasks()->mutable_online_awards();
    awards.set_taken(awards.taken() + 1);
    // Surplus time is not carried over: 400 seconds spent on an award of 300 still start the next
    // one from 0. The award pointer stays valid through these changes, as it points into the table
    // and not into the player.
    awards.clear_seconds_online();
    grant(session, award->reward);
    return Error::None;
}

void answerOnlineAward(Session& session, const wire::RceLuckyOnlineAward&) {
    wire::RseLuckyOnlineAward answer;
    answer.set_succ(static_cast<int>(grantOnlineAward(session)));
    // Looked up after the grant: a success shows the following award with its full countdown, a
    // refusal the same one with the time that remains, and the end of the chain none.
    if (const OnlineAward* next = nextOnlineAward(session.player()))
        *answer.mutable_nextreward() = describeOnlineAward(*next, session.player());
    session.send(answer);
}

} // namespace

void addTaskAnswers(Answers& answers) {
    answers.add(answerTargets, answerFinishedTarget, answerOnlineAward);
    answers.hook({.load = offerOnlineAward, .attackEnded = countBattleForTargets, .passTime = countTimeOnline});
}

} // namespace server
