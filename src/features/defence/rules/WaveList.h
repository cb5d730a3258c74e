#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
class Random;
}

/// Units of one type that come together.
struct ArmyGroup {
    static constexpr int directions = 4;

    int type = 0;
    int least = 0;
    int limit = 0; ///< the count stays below it, unless it is the least
    int direction = 0;

    int drawCount(platform::Random& random) const;
};

/// A wave of the enemy, or a reinforcement of the player.
struct WaveNode {
    std::vector<ArmyGroup> army;
    std::string name;    ///< the key of what a reinforcement says
    std::string special; ///< the key that announces the special group; empty if there is none
    std::vector<ArmyGroup> specialArmy;
    int specialCondition = 0; ///< it comes once fewer enemies live
};

/// The table "defenceArmy". A group that cannot be read is left out.
class WaveList {
public:
    static constexpr std::string_view table = "defenceArmy";

    WaveList() = default;
    explicit WaveList(std::string_view xml);

    /// Counted from 1. Those beyond the fortieth repeat it. Both are null if the table lacks the node.
    const WaveNode* wave(int number) const;
    /// The stronger, the more waves have been passed.
    const WaveNode* reinforcement(int wavesPassed) const;

private:
    const WaveNode* find(const std::string& id) const;

    std::map<std::string, WaveNode> _nodes;
};
