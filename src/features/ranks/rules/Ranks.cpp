/*
 * Turns table rows of ranks and feasts into limits and a verdict on a promotion. The columns
 * methods pair column names with the members they fill, and whyNotPromote then weighs such a row
 * against what the player holds. Nothing here keeps state or spends anything.
 */
#include "features/ranks/rules/Ranks.h"

int RankRow::getCapacityBuf(CapacityKind kind) const {
    // A kind other than Ground and Air falls through to capacity_2.
    return kind == CapacityKind::Ground ? capacity_0 : kind == CapacityKind::Air ? capacity_1 : capacity_2;
}

int RankRow::limitOf(BuildingType type) const {
    return type == BuildingType::MeritMortar ? count1 : type == BuildingType::MeritGunTurret ? count2 : 1;
}

Columns<RankRow> RankRow::columns() {
    return {{"id", &RankRow::id},
            {"url", &RankRow::url},
            {"reputation", &RankRow::reputation},
            {"exploit", &RankRow::exploit},
            {"credit", &RankRow::credit},
            {"skillCount", &RankRow::skillCount},
            {"count1", &RankRow::count1},
            {"count2", &RankRow::count2},
            {"capacity_0", &RankRow::capacity_0},
            {"capacity_1", &RankRow::capacity_1},
            {"capacity_2", &RankRow::capacity_2}};
}

PromotionRefusal whyNotPromote(const RankRow& next, PromotionPayment payment, const PromotionMeans& means) {
    const bool isForExploit = payment == PromotionPayment::Exploit;
    // A payment that is neither enum value is refused here too, so the code below deals with
    // exploit or credits only.
    if (!isForExploit && (payment != PromotionPayment::Credits || next.credit <= 0))
        return PromotionRefusal::NotOffered;
    // Reputation is judged before the price, so a player short of both is told of reputation.
    // Holding exactly 500 of 500 passes.
    if (means.reputation < next.reputation)
        return PromotionRefusal::Reputation;
    if (isForExploit)
        return means.exploit < next.exploit ? PromotionRefusal::Exploit : PromotionRefusal::None;
    return means.credits < next.credit ? PromotionRefusal::Credits : PromotionRefusal::None;
}

Columns<FeastRow> FeastRow::columns() {
    return {{"id", &FeastRow::id},
            {"reputation", &FeastRow::reputation},
            {"costType", &FeastRow::costType},
            {"costCount", &FeastRow::costCount}};
}
