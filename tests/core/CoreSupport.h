#pragma once

#include "core/GLOBAL.h"
#include "core/text/Locales.h"
#include "harness/Player.h"
#include "platform/storage/Folders.h"

inline void installEnglish() {
    ASSERT_TRUE(Locales::install(platform::Folders::readInstalled("assets/lang/en.json").value()));
}

/// A screen with the game's layers on it, and the English texts.
struct WithLayers : testing::Test, platform::Tracked {
    WithLayers() {
        installEnglish();
        GLOBAL::_stage = &player.stage();
        for (GLOBAL::Layer* layer :
             {&GLOBAL::_layerMap, &GLOBAL::_layerUI, &GLOBAL::_layerWindows, &GLOBAL::_layerTop}) {
            *layer = std::make_shared<platform::Sprite>();
            player.stage().addChild(*layer);
        }
    }

    harness::Player player;
};
