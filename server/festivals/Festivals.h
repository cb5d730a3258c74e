#pragma once

#include "features/festivals/rules/FestivalRules.h"
#include "player.pb.h"

// When the festivals are held, and what a player has gathered in one of them or on one of their days.
namespace server {

struct Festival {
    FestivalPeriod period;
    bool hasSnow = true;
};

/// The last to have begun by that moment. It may be long over.
Festival latestFestival(const Player& player, std::int64_t moment);
Festival latestFestival(const Player& player);
Festival lastFinishedFestival(const Player& player);
bool isFestivalRunning(const Player& player);
bool isSnowing(const Player& player);

FestivalPeriod dayAround(std::int64_t moment);

/// Empty ones where the player has done nothing.
const FestivalRun& runIn(const Player& player, const FestivalPeriod& festival);
const FestivalRun& latestRun(const Player& player);
const LampDay& lampsOn(const Player& player, const FestivalPeriod& day);

/// A new one pushes the last but one out of the record.
FestivalRun& openRun(Player& player, const FestivalPeriod& festival);
FestivalRun& openLatestRun(Player& player);
LampDay& openLampDay(Player& player, const FestivalPeriod& day);

} // namespace server
