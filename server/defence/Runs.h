#pragma once

#include "features/defence/rules/DefenceProtocol.h"
#include "player.pb.h"

// The days of the defence event. It runs from midnight to midnight.

namespace wire {
class DefenseActiveRankList;
class RceDefenseActive;
class RseDefenseActive;
} // namespace wire

namespace server {

class Server;
class Session;

constexpr int lastDefenceWave = 60;
constexpr int leastDefenceLevel = 4;

/// An empty one for a day on which the player did not look in. Only today's and yesterday's are kept.
const DefenceRun& todaysRun(const Player& player);
const DefenceRun& yesterdaysRun(const Player& player);
/// Null until it has been opened.
DefenceRun* findTodaysRun(Player& player);
DefenceRun& openTodaysRun(Player& player);

std::int64_t startOfToday();

/// The best of those who play and of the prepared commanders, as many as there are gifts.
wire::DefenseActiveRankList rankingOfToday(Server& server, const Player& viewer);
wire::DefenseActiveRankList rankingOfYesterday(Server& server, const Player& viewer);
/// 0 if it was not enough for one.
int yesterdaysPlace(Server& server, const Player& player);

/// One operation of the event, on today's run.
struct DefenceOrder {
    Session& session;
    Player& player;
    DefenceRun& run;
    const wire::RceDefenseActive& request;
    wire::RseDefenseActive& answer;
};

} // namespace server
