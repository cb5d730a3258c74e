/*
 * Turns the present state of a building into the texts, fill level and remaining seconds that a
 * pop-up displays. Every call of BuildingStatus::of builds a new value, so a caller that wants to
 * stay current has to ask again. The activity is chosen in a fixed order: damage, construction,
 * upgrade, and then production or stock. The power line is put together separately and does not
 * depend on that choice.
 */
#include "base/windows/BuildingStatus.h"

#include "base/yard/Stock.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/BuildingStorage.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Formats.h"
#include "core/global/Names.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"

namespace {

using Work = BuildingStatus::Work;

const std::string& nameOfResource(Resource resource) {
    // The names are stored from index 0 while the enum's values are used from 1, so value 1 reads
    // entry 0. A value of 0 would index before the start and must not be passed.
    return GLOBAL::_resourceNames[static_cast<int>(resource) - 1];
}

BuildingStatus statusOfWork(Work work, int secondsLeft, std::string_view key) {
    return {.work = work, .secondsLeft = secondsLeft, .info = "<b>" + Locales::Get(key) + "</b>"};
}

BuildingStatus statusOfHarvester(const BuildingResource& harvester) {
    // A harvester that stands still is shown as full, whatever it holds. Its work stays None, so
    // there is no time left to count.
    if (!harvester._producing)
        return {.info = Locales::Get("resources_collect_full_label"),
                .fill = 1,
                .fillCaption = Locales::Get("production_paused_tip")};
    const int percent = harvester.PercentFullPixels();
    // Dividing by 100.0 keeps the fraction: 45 percent becomes 0.45, where a whole-number division
    // would give 0.
    return {.work = Work::Producing,
            .secondsLeft = harvester.getCollectLeftTime(),
            .info = Locales::Get("resource_processing_tip", positional(nameOfResource(harvester.resource()))),
            .fill = percent / 100.0,
            .fillCaption = Locales::Get("not_full_tool_tip", positional(percent))};
}

BuildingStatus statusOfDepot(Resource resource) {
    const double stock = amountOf(BASE::_resources, resource);
    // The figures are those of the whole base, not of this one depot. Any resource other than
    // metal is measured against the oil cap.
    const double cap = resource == Resource::Metal ? BASE::_resources.r1max : BASE::_resources.r2max;
    // The comparison keeps the fill at 1 or below and avoids dividing by zero: 500 of 2000 gives
    // 0.25, 2500 of 2000 gives 1, and a cap of 0 also gives 1.
    return {.info = Locales::Get("storing_tool_tip", positional(nameOfResource(resource))),
            .fill = stock < cap ? stock / cap : 1,
            .fillCaption =
                GLOBAL::FormatNumber(stock, GLOBAL::Kilo::Yes) + " / " + GLOBAL::FormatNumber(cap, GLOBAL::Kilo::Yes)};
}

BuildingStatus activityOf(const BuildingBase& building) {
    // Damage hides everything else. A damaged building that is not under repair gets an empty
    // status, even if it is a harvester or a depot.
    if (building._hp < building._hpMax)
        return building._repairing
                   ? statusOfWork(Work::Repair, building.getRepairTime(), "ui_worker_stacktitle_repairing")
                   : BuildingStatus{};
    if (building._countdownBuild > 0)
        return statusOfWork(Work::Build, building._countdownBuild, "ui_worker_stacktitle_building");
    if (building.isUpgrading())
        return statusOfWork(Work::Upgrade, building._countdownUpgrade, "ui_worker_stacktitle_upgrading");
    if (const auto* harvester = building.as<BuildingResource>())
        return statusOfHarvester(*harvester);
    if (const auto* depot = building.as<BuildingDepot>())
        return statusOfDepot(depot->resource());
    return {};
}

std::string powerFigures(const BuildingBase& building) {
    if (building._type == BuildingType::PowerPlant)
        return Locales::Get("power_tool_tip", positional(building.PowerProduced()));
    const int fullUse = building.PowerUsage(BuildingBase::PowerQuery::AtFull);
    // A building that needs no power at full use gets no line, which also keeps a zero out of the
    // share worked out below.
    if (fullUse == 0)
        return {};
    // A prism tower shows its light charge in place of its power use, and nothing while its limit
    // is 0.
    const auto* prismTower = building.as<Building46>();
    if (!prismTower)
        return Locales::Get("power_tool_tip", positional(GLOBAL::FormatShare(building.PowerUsage(), fullUse)));
    const int limit = prismTower->lightPowerLimit();
    return limit > 0 ? Locales::Get("lightTowerPower_tool_tip",
                                    positional(GLOBAL::FormatShare(prismTower->lightPowerNum(), limit)))
                     : "";
}

std::string lowPowerWarning(const BuildingBase& building) {
    const int productivity = BASE::_powerProductivity;
    // Warnings start below 100, so exactly 100 is silent. Bunkers are exempt although the test on
    // the kind alone might include them.
    if (productivity < 100 && building._class == BuildingKind::Tower && building._type != BuildingType::Bunker)
        return Locales::Get("power_low_defense", positional(productivity));
    if (productivity < 100 && building._class == BuildingKind::Resource)
        return Locales::Get("power_low_production", positional(productivity));
    return {};
}

} // namespace

BuildingStatus BuildingStatus::of(const BuildingBase& building) {
    BuildingStatus status = activityOf(building);
    // This replaces the text that activityOf chose, even during an upgrade, but leaves the work
    // and its seconds alone. At level 0 the capacity is given as 0 without asking the bunker.
    if (const auto* bunker = building.as<Building22>())
        status.info = Locales::Get("defenders_amount_label",
                                   positional(bunker->housed(), bunker->_lvl > 0 ? bunker->capacity() : 0));
    const std::string figures = powerFigures(building), warning = lowPowerWarning(building);
    // The break is added just when both texts exist, so that neither stands beside an empty line.
    status.power = figures + (figures.empty() || warning.empty() ? "" : "<br/>") + warning;
    return status;
}
