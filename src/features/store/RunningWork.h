#pragma once

#include "platform/foundation/Lifetime.h"

#include <initializer_list>

class BuildingBase;

/// One countdown of a building, which credits can end. It goes on, and may end, while the player makes up their mind.
class RunningWork {
public:
    enum class Kind { Construction, Repair, Upgrade };

    /// The first of these that runs; if none does, the last.
    static RunningWork firstOf(BuildingBase& building, std::initializer_list<Kind> kinds);

    Kind kind() const { return _kind; }
    bool isRunning() const;
    int secondsLeft() const;
    int price() const;

    /// Buys its end at the price of this moment. Once it has ended, no other work is bought in its place.
    void finishNow() const;

private:
    RunningWork(BuildingBase& building, Kind kind);

    platform::Weak<BuildingBase> _building;
    Kind _kind;
};
