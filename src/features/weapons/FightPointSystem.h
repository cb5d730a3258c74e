#pragma once

#include <cstdint>
#include <string>

/// The strength of each player, as the server reckons it.
class FightPointSystem {
public:
    /// Whether a rise of the own points is celebrated over the base.
    enum class Effect { None, Show };

    static void processUserData(const std::string& playerId, std::uint32_t points, Effect effect = Effect::None);

    /// 0 until the server has told them.
    static std::uint32_t getUserFightPoint(const std::string& playerId);
    static std::uint32_t getMyFightPoint() { return getUserFightPoint({}); }
    /// Forgets all but the own.
    static void clearData();
};
