/*
 * Lays out the ground as a node full of pieces and gives them their pictures in a second step.
 * Each piece is named after its picture, so the same step can run again when textures have been
 * rebuilt, without moving anything. `GLOBAL::pveGround` chooses the layout and the atlas;
 * setNewground and checkMaptype change it and swap the ground in the scene. Pieces are placed from
 * the map's upper left corner, and later ones lie on top.
 */
#include "display/GMapSprite.h"

#include "core/ViewControl.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "features/store/StoreGoods.h"
#include "platform/foundation/Random.h"
#include "platform/scene/SceneSprite.h"

#include <utility>

using namespace platform;

namespace {

constexpr double tileOverlap = 1.1;
constexpr int debrisCount = 200;
constexpr int sandDebrisKinds = 9;
constexpr int snowDebrisKinds = 13;

/// Trees and rocks keep out of the middle of the snow, where the buildings stand; the first kinds are small and may
/// stay.
constexpr int smallSnowDebrisKinds = 5;
// Centred on the map's own centre, (2048, 1280).
constexpr Rect middleOfSnow{1548, 980, 1000, 600};
// Moves x from 1548..2548 to 548..1548 and y from 980..1580 to 80..680, so a moved piece stays on
// the map and clear of the middle.
constexpr Point outOfTheMiddle{-1000, -900};

/// The pictures of each cell: "1" is deep snow, all others lie on thin snow, and 2 to 5 are the drifts on it.
// clang-format off
constexpr std::string_view snowLayout[GMapSprite::rows][GMapSprite::columns] = {
    {"1",  "23", "2", "",  "4",   "2",   "25", "1",  "3",  "5", "1",  "1",  "1",   "1",  "1",  "1"},
    {"1",  "1",  "1", "3", "5",   "1",   "1",  "1",  "3",  "",  "45", "1",  "1",   "1",  "34", "4"},
    {"1",  "34", "4", "",  "5",   "1",   "1",  "34", "",   "",  "",   "4",  "4",   "4",  "",   "2"},
    {"24", "2",  "",  "",  "",    "4",   "4",  "",   "",   "",  "",   "",   "",    "",   "5",  "1"},
    {"1",  "1",  "3", "",  "",    "",    "2",  "2",  "2",  "",  "",   "2",  "",    "",   "2",  "24"},
    {"1",  "34", "",  "",  "",    "5",   "1",  "1",  "1",  "3", "5",  "1",  "23",  "25", "1",  "1"},
    {"4",  "2",  "2", "2", "2",   "25",  "1",  "1",  "34", "",  "5",  "1",  "1",   "1",  "1",  "1"},
    {"25", "1",  "1", "1", "1",   "1",   "34", "4",  "",   "",  "",   "24", "245", "1",  "1",  "1"},
    {"1",  "1",  "1", "1", "1",   "234", "2",  "",   "",   "",  "5",  "1",  "1",   "1",  "1",  "1"},
    {"4",  "45", "1", "1", "345", "1",   "1",  "3",  "",   "",  "",   "4",  "45",  "1",  "1",  "1"},
};
// clang-format on
constexpr std::string_view deepSnow = "1";

// ---- Laying out: a piece is named after its picture, and gets it later ----

SceneNode& addPiece(SceneNode& map, std::string picture, Point centre) {
    SceneNode& piece = *map.addChild(SceneNode::create(std::move(picture)));
    piece.setPosition(centre);
    return piece;
}

SceneNode& addTile(SceneNode& map, std::string picture, Point centre) {
    SceneNode& tile = addPiece(map, std::move(picture), centre);
    tile.addComponent<SceneSprite>().setBlendMode(BlendMode::Opaque);
    return tile;
}

// Visits the cells row by row. The first centre is (128, 128), the last (3968, 2432).
void forEachCell(const std::function<void(Point centre, std::string_view snow)>& visit) {
    for (int row = 0; row < GMapSprite::rows; ++row)
        for (int column = 0; column < GMapSprite::columns; ++column)
            visit(Point{column + 0.5, row + 0.5} * GMapSprite::tileSide, snowLayout[row][column]);
}

void layOverlappingTiles(SceneNode& map, const std::string& picture) {
    forEachCell([&](Point centre, auto) { addTile(map, picture, centre).setScale(tileOverlap, tileOverlap); });
}

// Kinds count from 1. In the snow, kind 7 at (2000, 1200) goes to (1000, 300), while kind 3 stays.
// The desert allows all its kinds in the middle, so nothing is moved there.
void scatterDebris(SceneNode& map, const std::string& prefix, int kinds, int kindsAllowedInMiddle) {
    Random& random = Random::shared();
    for (int count = 0; count < debrisCount; ++count) {
        const int kind = 1 + random.below(kinds);
        Point place{double(random.below(GMapSprite::mapWidth)), double(random.below(GMapSprite::mapHeight))};
        if (kind > kindsAllowedInMiddle && middleOfSnow.surrounds(place))
            place = place + outOfTheMiddle;
        addPiece(map, prefix + std::to_string(kind), place).setScaleX(random.next() > 0.5 ? -1 : 1);
    }
}

void laySnow(SceneNode& map) {
    forEachCell([&](Point centre, auto snow) { addTile(map, snow == deepSnow ? "snow1" : "snowLand", centre); });
    // A second pass, so that the drifts lie above all tiles and not beneath the next cell's. A
    // cell "245" has the thin snow and then snow2, snow4 and snow5; an empty one has the thin snow
    // alone.
    forEachCell([&](Point centre, auto snow) {
        if (snow != deepSnow)
            for (const char drift : snow)
                addPiece(map, std::string("snow") + drift, centre);
    });
    scatterDebris(map, "snowDebris", snowDebrisKinds, smallSnowDebrisKinds);
}

/// Returns where the atlas of its pictures is kept.
const AtlasPtr& layOut(SceneNode& map, int kind) {
    // Returns a reference to the static member, not a copy: a rebuild puts a new atlas into that
    // same variable, and getMap's listener must see it.
    if (kind == GMapSprite::Normal) {
        layOverlappingTiles(map, "mapTile");
        return GAssetManager::_bottomAsset;
    }
    if (kind == GMapSprite::Snow) {
        GAssetManager::createMap("snow");
        laySnow(map);
        return GAssetManager::_snowAsset;
    }
    layOverlappingTiles(map, "sand");
    scatterDebris(map, "sand", sandDebrisKinds, sandDebrisKinds);
    return GAssetManager::_mapAsset;
}

int groundKindOf(std::string_view item, int otherwise) {
    return item == "ICEWORLD" ? GMapSprite::Snow : item == "DESERT" ? GMapSprite::Desert : otherwise;
}

} // namespace

NodePtr GMapSprite::getMap() {
    const NodePtr map = SceneNode::create("map");
    _map = map;
    map->setPosition({-mapWidth / 2, -mapHeight / 2});
    map->setMouseChildren(false);

    // layOut runs here, while the captures are set up, so the pieces exist before the first call.
    // Both captures are references: the children belong to the map, for which the listener is
    // registered, and the atlas is read anew at each call.
    const auto givePictures = [&pieces = map->children(), &atlas = layOut(*map, GLOBAL::pveGround)] {
        for (const NodePtr& piece : pieces)
            piece->addComponent<SceneSprite>().setTexture(atlas->texture(piece->name()));
    };
    givePictures();
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, map.get(), givePictures);
    return map;
}

void GMapSprite::setNewground(std::string_view item) {
    // An unknown or empty item keeps the present kind. Without a ground only the kind is noted,
    // and the next getMap uses it.
    GLOBAL::pveGround = groundKindOf(item, GLOBAL::pveGround);
    const NodePtr& ground = GMainDisplay::GROUND_;
    if (!ground)
        return;
    if (_map)
        _map->dispose();
    // A new child comes on top, so it has to be sent behind the layers.
    ground->putChildToBack(ground->addChild(getMap()));
}

void GMapSprite::checkMaptype() {
    if (!GMainDisplay::GROUND_ || !isHome())
        return;
    const int owned = groundKindOf(STORE::runningGround().type, Normal);
    // The kind is already stored when setNewground gets its empty item, which therefore keeps it.
    // If nothing changed, the ground and its scattered debris stay as they are.
    if (std::exchange(GLOBAL::pveGround, owned) != owned)
        setNewground({});
}
