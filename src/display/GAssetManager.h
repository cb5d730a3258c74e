#pragma once

#include "core/NotBuiltYet.h"

/// The textures and atlases of the map.
class GAssetManager {
public:
    static void buildAsset() { notBuiltYet("GAssetManager::buildAsset"); }
};
