#pragma once

#include "buildings/rules/BuildingType.h"
#include "platform/foundation/Geometry.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace wire {
class BuildingData;
}

/// So many units of one type that wait at a producer.
struct QueuedUnits {
    int type = 0;
    int count = 0;

    bool operator==(const QueuedUnits&) const = default;
};

/// A unit inside a bunker.
struct TroopRecord {
    int id = 0; ///< its type
    int health = 0;
    int stance = 0;
    int armyId = 0;

    bool operator==(const TroopRecord&) const = default;
};

/// A message that another player has attached to a building.
struct MessageThread {
    int id = 0;
    std::int64_t senderId = 0;
    std::string senderName, senderPic, subject;

    bool operator==(const MessageThread&) const = default;
};

/// All that lasts of one building: it is set up from this, and exports it. The short names are those of the wire.
struct BuildingRecord {
    BuildingType t = BuildingType::None;
    int id = 0;
    int X = 0, Y = 0; ///< its grid point
    int l = 0;        ///< its level; 0 stands for 1, unless it is being built
    int cB = 0;       ///< seconds of construction left
    int prefab = 0;   ///< the level at which that construction ends, if it is not the first
    int cU = 0;       ///< seconds of upgrade left

    std::optional<int> hp;          ///< none: all of them
    bool rE = false;                ///< under repair
    std::optional<int> destroytime; ///< of a ruin: the second of the attack at which it was last hit

    // Factories and pumps
    int st = 0;      ///< stored; of a scrap heap, its value
    bool pr = false; ///< producing
    int cP = 0;      ///< hundredths of a second left of the cycle

    // Barracks, war factory and airfield
    int rIP = 0; ///< the unit type in production
    int rCP = 0; ///< its seconds left
    std::vector<QueuedUnits> mq;
    std::optional<platform::Point> rally; ///< a point of the map, not of the grid
    std::int64_t saved = 0;               ///< the countdown stands still until then, by the game clock

    // The others
    bool pod = false; ///< a power plant is in overdrive
    int f = 0;        ///< 1 for a mine that is spent; of a scrap heap, which picture it shows
    int cR = 0;       ///< seconds until a mine is armed again
    std::vector<TroopRecord> troops;
    int changeLevel = 0; ///< a mortar's remake level
    int lightPower = 0;  ///< of a prism tower

    // These two never travel on the wire.
    std::vector<std::int64_t> hl; ///< the friends who helped with the running work
    MessageThread thread;

    /// As the server sends it.
    static BuildingRecord fromWire(const wire::BuildingData& data);
    /// Cuts the received numbers to what can be reckoned with.
    void keepSound();
    /// As the client reports it.
    void toWire(wire::BuildingData& data) const;

    bool operator==(const BuildingRecord&) const = default;
};
