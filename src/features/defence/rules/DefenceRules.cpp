/*
 * Works out the bonuses and prices of the defence event from plain numbers. The rows of both sides
 * pass through bonusRows, so the same caps hold for each.
 */
#include "features/defence/rules/DefenceRules.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

#include <algorithm>

using platform::wholePartInt;

namespace defence {
namespace {

constexpr int FREE_TIMS = 1;
constexpr int mostPoints = 100; ///< of range, and of speed
constexpr double speedOfAPoint = 0.005;

std::vector<BonusRow> bonusRows(int health, int damage, int rangePoints, int speedPoints) {
    // 30 speed points add 0.15, and 100 or more add 0.5. Health and damage have no cap here.
    return {{.ability = Ability::Health, .perTenThousand = health},
            {.ability = Ability::Damage, .perTenThousand = damage},
            {.ability = Ability::Range, .addition = double(std::min(rangePoints, mostPoints))},
            {.ability = Ability::Speed, .addition = std::min(speedPoints, mostPoints) * speedOfAPoint}};
}

} // namespace

std::vector<BonusKind> drawBonusKinds(platform::Random& random) {
    std::vector<BonusKind> left(bonusKinds.begin(), bonusKinds.end()), drawn;
    while (drawn.size() < bonusAmounts.size()) {
        const auto kind = left.begin() + random.below(int(left.size()));
        drawn.push_back(*kind);
        // A drawn kind is taken out, so none comes twice. The loop relies on there being at least
        // as many kinds as offers.
        left.erase(kind);
    }
    return drawn;
}

std::vector<BonusRow> rowsOfDefenders(const Bonuses& bonuses) {
    // From percent to ten-thousandths: 18 becomes 1800.
    return bonusRows(wholePartInt(bonuses[BonusKind::Health] * 100.0), wholePartInt(bonuses[BonusKind::Damage] * 100.0),
                     bonuses[BonusKind::Range], bonuses[BonusKind::Speed]);
}

std::vector<BonusRow> rowsOfAttackers(double coefficient) {
    const int share = wholePartInt(coefficient * 10000), points = wholePartInt(coefficient * 100);
    return bonusRows(share, share, points, points);
}

int Reinforcements::freeLeft() const {
    return FREE_TIMS + extra - used;
}

int Reinforcements::price() const {
    // Without extras, the first paid one costs 10, the next two 15 each, then 20.
    const int step = (used - extra) / 2 + 1;
    return freeLeft() > 0 ? 0 : std::min(5 * step + 5, 100);
}

int priceOf(Cure cure, int wave) {
    // Rounds up: waves 1 to 5 make one stretch, wave 6 begins the second.
    const int stretches = (wave + PASSNUM - 1) / PASSNUM;
    return cure == Cure::Heal ? std::min(stretches * 5 + 15, 50) : std::min(stretches * 10 + 30, 200);
}

} // namespace defence
