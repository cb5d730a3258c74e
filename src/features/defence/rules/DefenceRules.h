#pragma once

#include "battle/rules/Bonus.h"
#include "features/defence/rules/DefenceProtocol.h"

#include <array>
#include <vector>

namespace platform {
class Random;
}

/// The stars, bonuses and prices of the defence event. A `wave` is the number of waves passed today.
namespace defence {

constexpr int difficulties = 3; ///< a won wave earns its difficulty in stars
constexpr int PASSNUM = 5;      ///< waves from one checkpoint to the next

constexpr bool isCheckpoint(int wave) {
    return wave > 0 && wave % PASSNUM == 0;
}
constexpr int getNextPassNum(int wave) {
    return wave / PASSNUM * PASSNUM + PASSNUM;
}

// ---- Bonuses ----

enum class BonusKind { Health = 1, Speed, Damage, Range };
constexpr std::array bonusKinds{BonusKind::Health, BonusKind::Speed, BonusKind::Damage, BonusKind::Range};

constexpr bool isBonusKind(int number) {
    return number >= 1 && number <= std::ssize(bonusKinds);
}
/// The other two count in points.
constexpr bool isPercentage(BonusKind kind) {
    return kind == BonusKind::Health || kind == BonusKind::Damage;
}

/// What the player has gathered for the day.
struct Bonuses {
    std::array<int, bonusKinds.size()> amounts{};

    int& operator[](BonusKind kind) { return amounts.at(static_cast<int>(kind) - 1); }
    int operator[](BonusKind kind) const { return amounts.at(static_cast<int>(kind) - 1); }
};

/// The three offers of a checkpoint, of which one can be bought.
inline constexpr std::array bonusAmounts{6, 18, 30};
constexpr int starsFor(int amount) {
    return amount / 2;
}
/// A different kind for each offer.
std::vector<BonusKind> drawBonusKinds(platform::Random& random);

/// Whoever won stars yesterday, but no place, begins today with a bonus.
constexpr bool earnsStartingBonus(int lastStar, int lastRank, int wave) {
    return lastStar != 0 && lastRank <= 0 && wave == 0;
}
constexpr int startingBonusOf(int lastStar) {
    return lastStar / 2;
}

/// What one side's soldiers and vehicles gain for a wave.
struct BonusRow {
    Ability ability = Ability::None;
    double addition = 0;
    int perTenThousand = 0;
};
std::vector<BonusRow> rowsOfDefenders(const Bonuses& bonuses);
std::vector<BonusRow> rowsOfAttackers(double coefficient);

// ---- Prices, in credits ----

/// Those of one day. VIPs have some `extra`.
struct Reinforcements {
    int used = 0;
    int extra = 0;

    /// 0 or less once they cost credits.
    int freeLeft() const;
    int price() const;
};

int priceOf(Cure cure, int wave);

} // namespace defence
