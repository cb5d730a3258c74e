#pragma once

#include "features/activities/rules/ActivityRules.h"
#include "server/answers/Errors.h"
#include "server/players/Goods.h"
#include "shared.pb.h"

// What the timed activities hand out, and how a play is paid for.
namespace server {

/// An activity's prizes come in numbered sets: the grades of cards, the days of the roll call, the calendar's tiers.
struct Prize {
    ActivityType activity{};
    int set = 0;
    int item = 0;
    int count = 0; ///< of a scratch sheet, which names no item, the credits
    int weight = 1;

    wire::LuckyReward reward() const;

    static constexpr std::string_view table = "LuckyPrizes";
    static Columns<Prize> columns() {
        return {{"type", &Prize::activity},
                {"set", &Prize::set},
                {"item", &Prize::item},
                {"count", &Prize::count},
                {"weight", &Prize::weight}};
    }
};

/// In the table's order.
std::vector<Prize> prizesOf(ActivityType activity, int set = 1);
/// So many different ones, each by its weight.
std::vector<Prize> drawPrizes(int count, ActivityType activity, int set = 1);

/// Refuses while the activity does not run, and if the player cannot pay.
[[nodiscard]] Error chargePlay(Session& session, ActivityType activity, const Goods& price);
void grantReward(Session& session, const wire::LuckyReward& reward);
/// What every play of the activity brings on top, if the request asks for it.
std::optional<wire::LuckyReward> grantExtraReward(Session& session, ActivityType activity, bool isWanted);

} // namespace server
