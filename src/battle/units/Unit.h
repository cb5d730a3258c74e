#pragma once

#include "platform/foundation/Lifetime.h"

#include <memory>

/// One soldier, vehicle or aircraft on the map.
class Unit : public platform::Tracked, public std::enable_shared_from_this<Unit> {
public:
    enum class Flag { Normal, Jinnang /* a reinforcement */ };

    int _id = 0;
    bool _attacker = false;
    Flag _flag = Flag::Normal;
};
