#pragma once

#include "core/NotBuiltYet.h"

/// The texts that players share.
class Notify {
public:
    static void Setup() { notBuiltYet("Notify::Setup"); }
};
