#pragma once

#include <cstdint>
#include <map>
#include <vector>

namespace wire {
class RseSingleRecharge;
}

/// What one top-up of a certain size brings beside its credits, for as long as that offer runs.
class PayRewardManager {
public:
    struct Reward {
        enum class Type { Credit, Unit, Card };

        Type type = Type::Credit;
        int id = 0; ///< the unit type or the item
        int cnt = 0;

        bool operator==(const Reward&) const = default;
    };
    using Rewards = std::vector<Reward>;

    static PayRewardManager& self();

    void init(const wire::RseSingleRecharge& offer);
    /// The server is asked once in a run.
    bool isKnown() const { return _isKnown; }
    /// Those of the highest tier that so many credits reach.
    Rewards getRewards(int credits) const;
    /// Seconds; 0 or less once the offer has ended.
    std::int64_t leftTime() const;

private:
    std::map<int, Rewards> _rewards; ///< by the least top-up that earns them
    std::int64_t _endTime = 0;
    bool _isKnown = false;
};
