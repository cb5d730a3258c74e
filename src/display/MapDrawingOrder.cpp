// What of the map is drawn, and what is drawn over what.
#include "display/MapDrawingOrder.h"

#include "base/yard/Buildings.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/Screen.h"
#include "display/GMainDisplay.h"
#include "display/GMapSprite.h"
#include "platform/scene/SceneSprite.h"

#include <utility>

using namespace platform;

namespace {

constexpr std::string_view depthKey = "depth";
constexpr double depthOfOnePixelDown = 1000;
/// On the screen, whatever the zoom.
constexpr Rect boxOfAnyBuilding{-125, -125, 250, 250};

/// What just touches an edge counts as on it.
bool isOnScreen(const Rect& area) {
    return area.right() >= 0 && area.x <= GLOBAL::stageWidth() && area.bottom() >= 0 && area.y <= GLOBAL::stageHeight();
}

void cullSprite(const SceneSprite* sprite) {
    if (sprite && sprite->texture())
        sprite->node().setVisible(isOnScreen(sprite->node().toWorld().apply(sprite->bounds())));
}

void cullSpritesIn(const SceneNode& layer) {
    for (const NodePtr& child : layer.children())
        cullSprite(child->component<SceneSprite>());
}

/// A large building, and any at zoom 2, reaches beyond the box, and must not vanish while part of it is in view.
void cullBuilding(const BuildingBase& building) {
    SceneNode& node = *building._mc;
    const Point place = node.localToWorld({});
    // Whatever is being moved must hear the pointer, which a hidden node does not.
    node.setVisible(GLOBAL::movingMode() || isOnScreen(boxOfAnyBuilding.moved(place)) ||
                    isOnScreen(node.toWorld().apply(building._buildingDisplay.bounds())));
}

} // namespace

void GMainDisplay::SpriteCull() {
    if (!GROUND_ || !std::exchange(_spriteCullDirty, false))
        return;
    for (const auto& unit : Units::_units)
        cullSprite(unit->_unitMC.get());
    for (const auto& [id, building] : BASE::_buildingsAll)
        if (building->_class != BuildingKind::Trap) // whether a trap shows is the battle's to say
            cullBuilding(*building);
    cullSpritesIn(*GMapSprite::_map);
    cullSpritesIn(*PROJECTILES_);
}

void GMainDisplay::setDepth(SceneNode& node, Point foot) {
    node.userData()[depthKey] = foot.y * depthOfOnePixelDown + foot.x;
}

void GMainDisplay::SortDepth() {
    if (!GLOBAL::_render)
        return;
    for (const NodePtr& layer : {BUILDINGTOPS_, AIRUNITS_})
        if (layer->isActive())
            layer->sortChildren(depthKey);
}
