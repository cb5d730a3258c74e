/*
 * Keeps a player's progress on the daily targets, whose rules come from an XML table read once on
 * first use. The day of service, derived from the player's clock and creation time, selects the
 * targets. To change progress, a caller takes a day from targetsOf, alters it and hands it to
 * keepProgress, as countForTargets does; without that last step the change is lost.
 */
#include "server/tutorial/Targets.h"

#include "platform/storage/Folders.h"
#include "player.pb.h"
#include "server/Time.h"
#include "server/players/Goods.h"

#include <pugixml.hpp>

namespace server {

void countForTargets(Player& player, TargetType type, std::int64_t amount) {
    if (areTargetsOver(player))
        return;
    TargetDay today = targetsOf(player, dayOfService(player));
    // Row 0 has no entry in targets() and is not counted here; row 1 belongs to targets()[0],
    // hence the shift by one.
    for (int row = 1; row < today.rowCount(); ++row) {
        int& count = today.progress->count[row];
        if (today.targets()[row - 1].type == type)
            count = static_cast<int>(std::min(count + amount, greatestBalance));
    }
    keepProgress(player, today.day, *today.progress);
}

const FreshTargetConfig& targetConfig() {
    static const FreshTargetConfig config = [] {
        pugi::xml_document xml;
        xml.load_string(platform::Folders::readInstalled("assets/tables/freshtarget.xml").value_or("").c_str());
        FreshTargetConfig read;
        read.initWithXml(xml.document_element());
        return read;
    }();
    return config;
}

int dayOfService(const Player& player) {
    // With 86,400 seconds to a day, an account 90,000 seconds old is in day 2. A clock behind the
    // creation time still gives day 1.
    return 1 + static_cast<int>(std::max<std::int64_t>(player.clock() - player.created(), 0) / secondsInADay);
}

bool areTargetsOver(const Player& player) {
    return !targetConfig().day(dayOfService(player));
}

TargetDay targetsOf(const Player& player, int day) {
    const auto& kept = player.tasks().target_days();
    // A day that was never stored starts with empty progress.
    return {targetConfig(), day, dayOfService(player),
            day <= kept.size() ? DayProgress::fromWire(kept[day - 1]) : DayProgress{}};
}

void keepProgress(Player& player, int day, const DayProgress& progress) {
    auto& kept = *player.mutable_tasks()->mutable_target_days();
    // Fills skipped days, so that a day's position stays its number less one. With one day stored
    // and day 4 to keep, blank days 2, 3 and 4 are added, and the last is then overwritten.
    while (kept.size() < day)
        kept.Add(DayProgress{}.toWire(kept.size() + 1));
    kept[day - 1] = progress.toWire(day);
}

} // namespace server
