/*
 * Starts the scene on the stage, builds the map display on its root, fills it with the crowded
 * base and sorts it, ready to be drawn.
 */
#pragma once

#include "../tests/display/PreparedBase.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "core/global/TutorialProgress.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/MapDrawingOrder.h"
#include "platform/scene/Scene.h"

/// The map alone, without server or HUD, with 250 buildings on it.
inline void setUpCrowdedMap(platform::Stage& stage, platform::Size screen) {
    using namespace platform;
    GLOBAL::_gameTargetSize = {0, 0, screen.width, screen.height};
    Scene::getInstance().start(stage);
    Clock::advance({});
    GMainDisplay::root = &Scene::getInstance().root();
    GAssetManager::buildAsset();
    GMainDisplay::init();
    GMainDisplay::addListener();
    GLOBAL::_render = TUTORIAL::_completed = true;
    putCrowdedBase();
    // Comes last, since the buildings must be on the map before they can be sorted.
    GMainDisplay::SortDepth();
}
