#pragma once

#include "battle/rules/UnitTypes.h"
#include "features/generals/AdmiralOptData.h"

#include <cstdint>
#include <optional>
#include <string>

/// What a general is worth.
namespace AdmiralSystem {

/// With what that player's weapon books add to a posted general. The empty id is the own.
std::int64_t getFinalAbility(const AdmiralOptData& general, BattleAbility ability, const std::string& userId = {});
/// The percent of his abilities that count against such a target.
int getAdmiralAntiAbility(TargetKind target, const AdmiralOptData& general);
/// What the ability is worth against such a target, with something added to it.
double getAbilityAddValue(const AdmiralOptData& general, BattleAbility ability, TargetKind target, std::int64_t add);
/// By `TargetKind`: the sums over the own posted generals, with what weapon books add.
std::array<std::array<double, 4>, AdmiralTypes::targetKinds> getAbilityAddInUse();
int getAddAbility(const AdmiralOptData& general, BattleAbility ability);
/// A blue general, or one below, is never trained.
bool checkHasTrain(const AdmiralOptData& general);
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
