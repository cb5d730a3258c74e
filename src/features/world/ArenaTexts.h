#pragma once

// The lines that the arena's windows and messages put together. All are markup.

#include <cstdint>
#include <string>

namespace wire {
class ArenaReport;
}

/// "MeritX50" and a line break; nothing without a name or a count.
std::string arenaRewardLine(const std::string& name, int count);
/// Who fought whom, how long ago, and what it did to the player's rank.
std::string arenaReportLine(const wire::ArenaReport& report);
/// The two largest of days, hours and minutes; minutes do not follow days.
std::string arenaClearTime(std::int64_t seconds);
