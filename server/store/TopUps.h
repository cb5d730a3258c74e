#pragma once

// Credits for money, and what they earn: VIP levels, the first top-up's gift, the rewards of a single top-up.

#include "features/store/rules/VipLevels.h"
#include "server/answers/Errors.h"
#include "server/players/Goods.h"

namespace wire {
class RseVipGet;
}

namespace server {

/// One row of what the VIP club offers at each level from 1 on.
struct VipOffer {
    int level = 0;
    std::int64_t creditsNeeded = 0; ///< bought in all
    Goods weeklyGift;
    Goods good; ///< is sold once to each player
    int price = 0;
    int listPrice = 0;
    int label = 0;
    int box = 1;

    static constexpr std::string_view table = "VipOffers";
    static Columns<VipOffer> columns() {
        return {{"level", &VipOffer::level}, {"need", &VipOffer::creditsNeeded}, {"gift", &VipOffer::weeklyGift},
                {"good", &VipOffer::good},   {"price", &VipOffer::price},        {"showprice", &VipOffer::listPrice},
                {"state", &VipOffer::label}, {"color", &VipOffer::box}};
    }
};

/// One row, by rising size, of what a single top-up brings beside its credits.
struct TopUpReward {
    int credits = 0;
    Goods reward;

    static constexpr std::string_view table = "TopUpRewards";
    static Columns<TopUpReward> columns() {
        return {{"credit", &TopUpReward::credits}, {"reward", &TopUpReward::reward}};
    }
};

int vipLevelOf(const Player& player);
VipLevel vipPrivileges(const Player& player);
/// The level, the way to the next, and the gifts and goods that are still ahead.
wire::RseVipGet describeVip(const Player& player);

/// Once, whichever of its two windows asks for it.
Error grantFirstTopUpGift(Session& session);

/// A pack that was paid for. Its bonus does not count towards the VIP level.
struct CreditPack {
    int credits = 0;
    int bonus = 0;
};
/// Gives the pack and all that it earns, and tells the client.
void creditTopUp(Session& session, const CreditPack& pack);

} // namespace server
