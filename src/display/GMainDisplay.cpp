/*
 * Builds the scene of a base and takes it down again. init makes a new ground node and hangs the
 * map, the lasting layers and the order mark into it, in drawing order; Clean ends what the player
 * was doing, empties the layers and drops the ground. Both go through one table of layers, so a
 * new layer needs a row there.
 */
#include "display/GMainDisplay.h"

#include "battle/paths/QuadMap.h"
#include "core/LocalUnity.h"
#include "core/global/Handling.h"
#include "core/global/Screen.h"
#include "core/global/TutorialProgress.h"
#include "display/GMapSprite.h"
#include "display/MAP.h"
#include "display/MapCamera.h"
#include "display/MapPointer.h"
#include "display/MovingArrows.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/PlatformManager.h"

#include <utility>

using namespace platform;

namespace {

enum class Taps { No, Yes };
struct MapLayer {
    const NodePtr& node;
    Taps taps; ///< whether its children hear the pointer
};

// The order is that of drawing, the lowest first, because init adds them to the ground in this
// order.
const MapLayer mapLayers[] = {
    {GMainDisplay::GUARDPRINTS_, Taps::No},       {GMainDisplay::_tutorialLayer, Taps::Yes},
    {GMainDisplay::DEADBODYLAYER_, Taps::No},     {GMainDisplay::BUILDINGFOOTPRINTS_, Taps::Yes},
    {GMainDisplay::MOVINGARROWLAYER_, Taps::Yes}, {GMainDisplay::BUILDINGTOPS_, Taps::Yes},
    {GMainDisplay::AIRUNITS_, Taps::Yes},         {GMainDisplay::STATE_LAYER_, Taps::No},
    {GMainDisplay::EFFECTSLAYER_, Taps::No},      {GMainDisplay::PROJECTILES_, Taps::No},
};

bool startsZoomedIn() {
    constexpr Size smallestScreen{1280, 720};
    const LocalUnity& screen = LocalUnity::instance;
    return !EnvironmentParameter::isIos() && PlatformManager::getFlagByAttr(PlatExtrFlag::DefaultBigZoom) &&
           TUTORIAL::_completed && screen.width >= smallestScreen.width && screen.height >= smallestScreen.height;
}

// Only the first call in a run can set the zoom; later bases keep `zoomNum` as it then stands,
// even if the first screen was too small.
void chooseFirstZoom() {
    static bool zoomFlag = false;
    if (!std::exchange(zoomFlag, true) && startsZoomedIn())
        GLOBAL::zoomNum = 2;
}

} // namespace

void GMainDisplay::init() {
    if (GROUND_)
        Clean();

    GROUND_ = SceneNode::create("ground");
    if (root)
        root->addChild(GROUND_);
    GROUND_->setPosition(GLOBAL::_gameTargetSize.center());
    // Added before the layers, so that it lies beneath them.
    GROUND_->addChild(GMapSprite::getMap());
    QuadMap::Setup({GMapSprite::mapWidth, GMapSprite::mapHeight});
    for (const auto& [node, taps] : mapLayers)
        GROUND_->addChild(node)->setMouseChildren(taps == Taps::Yes);
    setUpMovingArrows();
    UI_Order_.Init(*GROUND_);
    // Must follow Init, which shuts the marker down and so clears its pictures.
    UI_Order_.loadPictures();

    chooseFirstZoom();
    zoomOut(GLOBAL::zoomNum);
}

/// A finger may still be down, and its release will find no map.
void GMainDisplay::Clean() {
    StopMoving();
    dragMode = GLOBAL::_clickBuild = GLOBAL::movingBuild = false;
    hideMovingArrows();
    // Takes the marker's container off the ground before the ground is disposed, since the next
    // base uses it again.
    UI_Order_.Shutdown();
    MAP::HideEdge();
    MAP::hideCanNotPutTroopsArea();
    for (const MapLayer& layer : mapLayers)
        layer.node->dispose();
    // GROUND_ is null before the disposal begins, so code that runs during it already finds no
    // map.
    if (const NodePtr ground = std::exchange(GROUND_, nullptr))
        ground->dispose();
    if (root)
        root->disposeChildren();
}
