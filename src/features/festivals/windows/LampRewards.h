#pragma once

#include <string>

namespace platform {
class Sprite;
}
namespace wire {
class RseLoadLampRank;
}

/// A reward of the lamp festival, collected with the button "claimBtn" of its page or row.
struct LampReward {
    enum class State { NotEarned, Waiting, Taken };

    int id = 0; ///< of `RceLampReward`
    State state = State::NotEarned;
    std::string items; ///< what it is; told once the server has agreed

    /// Once for each place.
    void offerIn(platform::Sprite& place) const;
};

/// Fills the page of the rewards for the day's lightings.
void showDailyLampRewards(platform::Sprite& page, const wire::RseLoadLampRank& answer);
