#pragma once

#include "core/text/Locales.h"
#include "game/Connections.h"
#include "harness/Player.h"
#include "ui/samples/Samples.h"

/// A player in front of the game's layers, with the English texts.
struct WithLayers : testing::Test, platform::Tracked {
    WithLayers() {
        Samples::setStage();
        connectRooms();
    }

    harness::Player player;
};
