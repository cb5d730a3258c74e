/*
 * Turns a paid credit pack into a balance, a VIP level and the rewards that hang on both. No VIP
 * level is stored here: it is derived from the total of credits bought and the VipOffer table, so
 * raising that total is what promotes a player. creditTopUp drives the whole sequence and tells
 * the client at each step. The other public functions read the same player record to describe the
 * club, look up privileges or hand out the gift of the first top-up, which depends on the record
 * that creditTopUp leaves behind.
 */
#include "server/store/TopUps.h"

#include "player.pb.h"
#include "server/Server.h"
#include "server/Tables.h"
#include "server/Time.h"
#include "server/activities/Prizes.h"
#include "session.pb.h"

namespace server {
namespace {

// Lists only the items. Metal and oil have to be sent separately, as describeGood does.
void listCards(const Goods& goods, google::protobuf::RepeatedPtrField<wire::LuckyReward>& cards) {
    for (const auto& [id, count] : goods.items) {
        wire::LuckyReward& card = *cards.Add();
        card.set_cardid(id);
        card.set_cardnum(count);
    }
}

wire::VipGood describeGood(const VipOffer& offer) {
    wire::VipGood good;
    good.set_needviplevel(offer.level);
    good.set_price(offer.price);
    good.set_showprice(offer.listPrice);
    good.set_state(offer.label);
    good.set_color(offer.box);
    good.set_rewardmetal(static_cast<std::int32_t>(offer.good.metal));
    good.set_rewardoil(static_cast<std::int32_t>(offer.good.oil));
    listCards(offer.good, *good.mutable_cards());
    return good;
}

void pushTotalBought(Session& session) {
    wire::RseCredit total;
    total.set_logcredits(session.player().credits_bought());
    session.send(total);
}

/// The client takes each `RsePay` for a first top-up whose reward is ready, so no later one is announced by it.
void noteFirstTopUp(Session& session, int credits) {
    // Asking for the mutable record creates it, and its mere presence is what has_first_top_up()
    // tests from now on.
    FirstTopUp& first = *session.player().mutable_vip()->mutable_first_top_up();
    first.set_time(unixTime());
    first.set_credits(credits);
    wire::RsePay notice;
    notice.set_credit(credits);
    session.send(notice);
}

/// The gift of a new level can be drawn at once.
void promote(Session& session) {
    // Back at its default, the time of the next gift no longer holds up drawWeeklyGift, even if
    // the lower level's gift was drawn an hour ago.
    session.player().mutable_vip()->clear_next_gift();
    wire::RseVipLevel promotion;
    promotion.set_viplevel(vipLevelOf(session.player()));
    session.send(promotion);
}

void grantSingleReward(Session& session, int credits) {
    const TopUpReward* reached = nullptr;
    // The last row that is reached wins, which relies on the rows rising in size. With rows of
    // 100, 500 and 1000, a top-up of 700 brings the reward of 500 alone, not that of 100 as well.
    for (const TopUpReward& tier : table<TopUpReward>().rows()) {
        if (tier.credits <= credits)
            reached = &tier;
    }
    if (!reached)
        return;
    grant(session, reached->reward);
    session.send(wire::RseSingleRechargeReq());
}

} // namespace

int vipLevelOf(const Player& player) {
    // The level is the number of rows whose need is met, so needs must rise with the levels. With
    // needs of 100, 500 and 2000, a total of 600 gives level 2, and a total of 99 gives 0.
    const auto isReached = [&](const VipOffer& offer) { return offer.creditsNeeded <= player.credits_bought(); };
    return static_cast<int>(std::ranges::count_if(table<VipOffer>().rows(), isReached));
}

VipLevel vipPrivileges(const Player& player) {
    const VipLevel* row = table<VipLevel>().find(&VipLevel::level, vipLevelOf(player));
    return row ? *row : VipLevel{};
}

wire::RseVipGet describeVip(const Player& player) {
    const int level = vipLevelOf(player);
    const VipOffer* next = table<VipOffer>().find(&VipOffer::level, level + 1);
    wire::RseVipGet info;
    info.set_succ(0);
    info.set_viplevel(level);
    info.set_nexttime(static_cast<std::int32_t>(player.vip().next_gift()));
    info.set_haspayed(static_cast<std::int32_t>(std::min(player.credits_bought(), greatestBalance)));
    // At the top level there is no next row, so the need is sent as equal to the total.
    info.set_nextlevelneed(next ? static_cast<std::int32_t>(next->creditsNeeded) : info.haspayed());
    for (const VipOffer& offer : table<VipOffer>().rows()) {
        // The present level's gift is included, since it is drawn anew each week. At level 3 the
        // gifts of levels 1 and 2 are left out.
        if (offer.level >= level)
            listCards(offer.weeklyGift, *info.add_rewards()->mutable_cards());
        // Goods are listed whatever the player's level, until they are bought.
        if (std::ranges::count(player.vip().goods_bought(), offer.level) == 0)
            *info.add_goods() = describeGood(offer);
    }
    return info;
}

Error grantFirstTopUpGift(Session& session) {
    if (!session.player().vip().has_first_top_up())
        return Error::NotReady;
    // Must come after the check above: the mutable access would itself create the record and make
    // the player look like one who has topped up.
    FirstTopUp& first = *session.player().mutable_vip()->mutable_first_top_up();
    if (first.is_gift_taken())
        return Error::AlreadyDrawn;
    first.set_is_gift_taken(true);
    for (const Prize& prize : prizesOf(ActivityType::ACTIVITY_TYPE_FIRST_PAY))
        grantReward(session, prize.reward());
    return Error::None;
}

void creditTopUp(Session& session, const CreditPack& pack) {
    Player& player = session.player();
    // Has to be read before the total grows, or the promotion below could not be noticed.
    const int levelBefore = vipLevelOf(player);
    // A pack of 500 with a bonus of 50 adds 500 here and 550 to the balance.
    player.set_credits_bought(player.credits_bought() + pack.credits);
    grant(session, {.credits = pack.credits + pack.bonus});
    pushTotalBought(session);

    if (!player.vip().has_first_top_up())
        noteFirstTopUp(session, pack.credits);
    // A pack that lifts the player by several levels sends one notice, with the final level.
    if (vipLevelOf(player) > levelBefore)
        promote(session);
    grantSingleReward(session, pack.credits);
    session.server().answers().run(&Hooks::toppedUp, session, pack.credits);
    // Unasked, so that an open top-up window shows the progress.
    session.send(describeVip(player));
}

} // namespace server
