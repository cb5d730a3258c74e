#include "server/army/Remains.h"

#include "battle/rules/UnitCatalogue.h"
#include "platform/foundation/Json.h"
#include "server/Time.h"

namespace server {
namespace {

bool isGone(const Remains& remains) {
    return remains.fell_at() + secondsInAnHour <= unixTime();
}

/// A plane goes to pieces in the air.
bool leavesNone(const Soldier& unit) {
    const UnitKind* kind = UnitCatalogue::find(unit.type());
    return !kind || kind->air == AirKind::FlyBy;
}

} // namespace

void leaveRemains(Base& battlefield, const Soldier& unit, const wire::Army& report) {
    constexpr int mostRemains = 50;
    if (leavesNone(unit) || !report.has_x() || !report.has_y())
        return;
    auto& all = *battlefield.mutable_remains();
    all.erase(std::remove_if(all.begin(), all.end(), isGone), all.end());
    if (all.size() >= mostRemains)
        all.erase(all.begin());
    Remains& remains = *all.Add();
    remains.set_fell_at(unixTime());
    remains.set_unit_type(unit.type());
    remains.set_x(report.x());
    remains.set_y(report.y());
    remains.set_angle(report.angle());
}

/// A client drops an hour that began more than a few minutes ago, but keeps one that is still to come.
std::string describeRemains(const Base& base) {
    platform::Json rows = platform::Json::array();
    for (const Remains& remains : base.remains()) {
        if (!isGone(remains))
            rows.push_back({"b", remains.unit_type(), remains.x(), remains.y(), remains.angle()});
    }
    const std::string nextHour = std::to_string(unixTime() / secondsInAnHour + 1);
    return rows.empty() ? "" : platform::Json{{nextHour, rows}}.dump();
}

} // namespace server
