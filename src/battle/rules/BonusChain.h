#pragma once

#include "battle/rules/Bonus.h"

#include <functional>

/// Who improves the stats of units and buildings. The client and the server each hand over their own, and a source that
/// is left out adds nothing.
struct BonusSources {
    /// Gives the value as this source leaves it.
    using Source = std::function<double(const BonusQuery& query, double value)>;

    Source generals;
    Source weapons; ///< the components of a unit, the signets of a building
    Source rankSkills;
    Source marshalSkill;
    Source gems;
    Source armyGroup; ///< the stage of that event, for its units
    Source drawings;  ///< those that are fitted to a building
};

/// The value with all bonuses. The sources act in the order above, since each works on what the one before has left.
double withBonuses(double value, const BonusQuery& query, const BonusSources& sources);
