#pragma once

// The ladder of ranks, and the feasts that help to climb it.

#include "buildings/rules/BuildingType.h"
#include "core/rules/Table.h"
#include "features/store/rules/VipLevels.h"

constexpr int lowestRank = 1;

/// One rank. Its id is its level.
struct RankRow {
    int id = 0;
    std::string url;    ///< its badge
    int reputation = 0; ///< must be held to reach it, and is not spent
    int exploit = 0;    ///< one price of the promotion to it
    int credit = 0;     ///< the other; 0 if credits do not buy it
    int skillCount = 0; ///< slots for rank skills
    int count1 = 0;     ///< decoy mortar towers that may stand
    int count2 = 0;     ///< decoy gun turrets
    int capacity_0 = 0; ///< housing for ground units
    int capacity_1 = 0; ///< housing for aircraft
    int capacity_2 = 0; ///< troops in one attack

    int getCapacityBuf(CapacityKind kind) const;
    /// How many of a type of the rank shop may stand.
    int limitOf(BuildingType type) const;

    static constexpr std::string_view table = "MilitaryRankData";
    static Columns<RankRow> columns();
};

/// `flag` of a promotion's request.
enum class PromotionPayment { Exploit = 1, Credits = 2 };
enum class PromotionRefusal { None, NotOffered, Reputation, Exploit, Credits };

/// What a player brings to a promotion.
struct PromotionMeans {
    std::int64_t reputation = 0;
    std::int64_t exploit = 0;
    std::int64_t credits = 0;
};
PromotionRefusal whyNotPromote(const RankRow& next, PromotionPayment payment, const PromotionMeans& means);

/// One kind of feast.
struct FeastRow {
    enum class Cost { Metal = 1, Oil = 2, Credits = 5 };

    int id = 0;
    int reputation = 0;
    Cost costType{};
    int costCount = 0;

    static constexpr std::string_view table = "MilitaryFeastData";
    static Columns<FeastRow> columns();
};

/// It begins with the first feast.
constexpr std::int64_t feastPeriod = 24 * 60 * 60;

inline int feastsPerPeriod(const VipLevel& privileges) {
    return 1 + privileges.feast_add;
}
