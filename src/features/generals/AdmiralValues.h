#pragma once

#include "features/generals/AdmiralOptData.h"

#include <cstdint>
#include <optional>
#include <string>

/// What a general is worth.
namespace AdmiralSystem {

/// With what that player's weapon books add to a posted general. The empty id is the own.
std::int64_t getFinalAbility(const AdmiralOptData& general, BattleAbility ability, const std::string& userId = {});
int getAddAbility(const AdmiralOptData& general, BattleAbility ability);
/// Whether so many more points exist, and the soul is enough for them.
bool checkSoulCost(int already, int count);
int calcuSoulDel(const AdmiralOptData& general);

int calcuScore(const AdmiralOptData& general);
/// The best of the own generals.
std::optional<AdmiralOptData> getTopScoreAdmiralData();
struct NumAndScore {
    int admiralNum = 0;
    std::int64_t score = 0;
};
/// Of that player's posted generals.
NumAndScore getAdmiralNumAndScore(const std::string& userId);

} // namespace AdmiralSystem

namespace BASE {

inline std::int64_t _admiralSoul = 0;
inline int _useMoneyDelSkillNum = 0;

} // namespace BASE
