#pragma once

#include "platform/scene/SceneNode.h"

#include <string_view>

/// The ground of the map: grass, snow or desert, as `GLOBAL::pveGround` says.
class GMapSprite {
public:
    enum Kind { Normal, Snow, Desert };

    static constexpr int tileSide = 256;
    static constexpr int columns = 16, rows = 10;
    static constexpr int mapWidth = columns * tileSide, mapHeight = rows * tileSide;
    /// How far from the centre units may go.
    static constexpr int halfMapWidth = mapWidth / 2 - 30, halfMapHeight = mapHeight / 2 - 30;

    /// Builds a new ground, with the map's centre on its parent's origin.
    static platform::NodePtr getMap();
    /// Builds the scene's ground anew: as that store item's, "ICEWORLD" or "DESERT", or else of the kind that it is.
    static void setNewground(std::string_view item);
    /// In the own base, follows the ground items that the player owns.
    static void checkMaptype();

    /// Its children are the tiles, then what lies on them; each is named after its picture.
    static inline platform::Weak<platform::SceneNode> _map;
};
