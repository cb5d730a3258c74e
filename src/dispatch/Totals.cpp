/*
 * Takes totals that come as text into `BASE`, and loads the base anew once the line is back. A
 * number that cannot be read leaves the present value standing. Points take two steps:
 * `noteStanding` parks them and `takePoints` puts them in force, so it has to run second. The
 * reload is driven by one timer, which first watches the line and then the load.
 */
#include "dispatch/Totals.h"

#include "base/yard/Level.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "core/global/Modes.h"
#include "core/text/Locales.h"
#include "dispatch/RecordConverters.h"
#include "net/Transport.h"
#include "platform/time/Clock.h"
#include "ui/TextTipManager.h"

using namespace platform;

void takeTotals(const WireList<std::string>& resources, const std::string& credit) {
    enum Position { Metal = 0, Oil = 1, MetalCap = 4, OilCap = 5 };
    if (const auto metal = balanceAt(resources, Metal))
        BASE::setStock(Resource::Metal, *metal);
    if (const auto oil = balanceAt(resources, Oil))
        BASE::setStock(Resource::Oil, *oil);
    // Stocks and credits are taken in every mode, the caps in build mode alone.
    if (GLOBAL::_mode == Mode::Build) {
        BASE::_resources.r1max = balanceAt(resources, MetalCap).value_or(BASE::_resources.r1max);
        BASE::_resources.r2max = balanceAt(resources, OilCap).value_or(BASE::_resources.r2max);
    }
    BASE::setCredit(balanceIn(credit).value_or(BASE::_credits));
}

void noteStanding(const std::string& level, const std::string& baseValue, const std::string& points) {
    BASE::_tmpLevel = static_cast<int>(balanceIn(level).value_or(BASE::_tmpLevel));
    BASE::_tmpBaseValue = balanceIn(baseValue).value_or(BASE::_tmpBaseValue);
    // Falls back to the points in force, not to the parked ones, so that `takePoints` cannot bring
    // back an older parked value.
    BASE::_tmpBasePoint = balanceIn(points).value_or(BASE::_basePoints);
}

void takePoints() {
    if (GLOBAL::_mode != Mode::Build)
        return;
    BASE::CalcBaseValue();
    BASE::_basePoints = BASE::_tmpBasePoint;
}

namespace {

constexpr Duration betweenLooksAtLine = 1s;
Timer reloadTimer;

void tellOnceReloaded() {
    // Both flags must be down before the load counts as finished.
    if (BASE::_loadBase || BASE::_loading)
        return;
    reloadTimer.stop();
    TextTipManager::getInstance().addTip(Locales::Get("building_base_reloaded"));
}

/// Away from home there is nothing to do: the way back is a load.
void reloadIfLineIsBack() {
    if (GLOBAL::_mode != Mode::Build)
        return reloadTimer.stop();
    if (!Transport::isLive() || BASE::_loading)
        return;
    // A load that is already asked for is not asked for twice, but its end is still announced.
    if (!BASE::_loadBase)
        BASE::LoadBase();
    reloadTimer.every(betweenLooksAtLine, tellOnceReloaded);
}

} // namespace

void reloadWhenLineIsBack() {
    reloadTimer.every(betweenLooksAtLine, reloadIfLineIsBack);
}
