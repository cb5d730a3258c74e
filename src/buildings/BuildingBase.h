#pragma once

#include "core/NotBuiltYet.h"
#include "platform/foundation/Lifetime.h"

#include <memory>

/// A building on the map.
class BuildingBase : public platform::Tracked, public std::enable_shared_from_this<BuildingBase> {
public:
    virtual ~BuildingBase() = default;

    /// One second of its work.
    virtual void Tick() { notBuiltYet("BuildingBase::Tick"); }
    /// One frame of its animation.
    virtual void TickFast() { notBuiltYet("BuildingBase::TickFast"); }
    /// One frame of a tower's fight.
    virtual void TickAttack() { notBuiltYet("BuildingBase::TickAttack"); }

    int _id = 0;
};
