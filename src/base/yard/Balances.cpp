/*
 * Takes over the balances and standing that the server sends as text. Stock and credits apply at
 * once, while noteStanding merely parks its figures until takePoints makes the points current, so
 * it has to run first.
 */
#include "base/yard/Balances.h"

#include "base/yard/PlayerLevel.h"
#include "base/yard/RecordConverters.h"
#include "base/yard/Stock.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"

using namespace platform;

void takeTotals(const WireList<std::string>& resources, const std::string& credit) {
    enum Position { Metal = 0, Oil = 1 }; // their caps, which follow, are reckoned from the buildings
    if (const auto metal = balanceAt(resources, Metal))
        BASE::setStock(Resource::Metal, *metal);
    if (const auto oil = balanceAt(resources, Oil))
        BASE::setStock(Resource::Oil, *oil);
    BASE::setCredit(balanceIn(credit).value_or(BASE::_credits));
}

void noteStanding(const std::string& level, const std::string& baseValue, const std::string& points) {
    BASE::_tmpLevel = static_cast<int>(balanceIn(level).value_or(BASE::_tmpLevel));
    BASE::_tmpBaseValue = balanceIn(baseValue).value_or(BASE::_tmpBaseValue);
    // Missing points fall back on the current ones, not on an earlier note, so that takePoints
    // then changes nothing.
    BASE::_tmpBasePoint = balanceIn(points).value_or(BASE::_basePoints);
}

void takePoints() {
    if (!isHome())
        return;
    BASE::CalcBaseValue();
    BASE::_basePoints = BASE::_tmpBasePoint;
}
