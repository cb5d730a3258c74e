/*
 * Holds the reward tiers of a top-up offer, replaced whole by each `init`, and finds the tier that
 * an amount reaches.
 */
#include "features/store/PayRewardManager.h"

#include "core/functions/Calendar.h"
#include "store.pb.h"

PayRewardManager& PayRewardManager::self() {
    static PayRewardManager manager;
    return manager;
}

void PayRewardManager::init(const wire::RseSingleRecharge& offer) {
    _isKnown = true;
    _endTime = offer.overtime();
    _rewards.clear();
    for (const wire::RechargeInfo& tier : offer.rechargeinfo()) {
        Rewards rewards{{Reward::Type::Credit, 0, tier.rewardcredit()}};
        for (const wire::RechargeArmy& units : tier.armys())
            rewards.push_back({Reward::Type::Unit, units.army(), units.cnt()});
        for (const wire::RechargeItem& cards : tier.items())
            rewards.push_back({Reward::Type::Card, cards.item(), cards.cnt()});
        // A tier without bonus credits would otherwise list a reward of 0.
        std::erase_if(rewards, [](const Reward& reward) { return reward.cnt == 0; });
        _rewards[tier.credit()] = std::move(rewards);
    }
}

PayRewardManager::Rewards PayRewardManager::getRewards(int credits) const {
    // This finds the first tier above the amount, so the one before it is reached: with tiers 100
    // and 500, 300 gives those of 100, and 99 gives none.
    const auto beyond = _rewards.upper_bound(credits);
    return beyond == _rewards.begin() ? Rewards{} : std::prev(beyond)->second;
}

std::int64_t PayRewardManager::leftTime() const {
    return _endTime - GlobalFunction::getServerSecond();
}
