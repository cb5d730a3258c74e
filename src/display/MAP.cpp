/*
 * Paints two figures over the build area, the outline and the red area, and takes them away again.
 * Both go the same way: the corners are turned from the grid to the screen, a shape is drawn
 * through them, and its snapshot becomes the texture of a new node in a layer. A weak reference to
 * that node tells whether the figure is shown, and the redraw methods do nothing without it.
 */
#include "display/MAP.h"

#include "base/GRID.h"
#include "core/global/Modes.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/display/Shape.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/SceneSprite.h"

using namespace platform;

namespace {

/// A figure over the whole build area. It is painted small and shown enlarged, which keeps its texture small.
struct AreaMark {
    const char* textureId;
    int enlargement;
    Ink ink;
};
const AreaMark edgeMark{"edgeleft", 4, {.line = Color(0xffffff, 0.8)}};
const AreaMark noDropMark{"CannotPutInTroops", 10, {.fill = Color(0xff0000, 0.2)}};

Weak<SceneNode> edgeNode;

std::vector<Point> cornersOf(const AreaMark& mark) {
    // The corners lie around the grid's origin, already divided by the enlargement, which the
    // node's scale makes up for later.
    const double halfWidth = (GLOBAL::_mapWidth / mark.enlargement) / 2.0;
    const double halfHeight = (GLOBAL::_mapHeight / mark.enlargement) / 2.0;
    std::vector<Point> corners{
        {-halfWidth, -halfHeight}, {halfWidth, -halfHeight}, {halfWidth, halfHeight}, {-halfWidth, halfHeight}};
    for (Point& corner : corners)
        corner = GRID::ToISO(corner);
    return corners;
}

/// Returns the node, and the size that the figure has on the map.
std::pair<NodePtr, Size> addMark(const AreaMark& mark, SceneNode& layer) {
    const auto shape = std::make_shared<Shape>();
    shape->drawPolygon(cornersOf(mark), mark.ink);

    const NodePtr node = layer.addChild(SceneNode::create(mark.textureId));
    auto& sprite = node->addComponent<SceneSprite>();
    sprite.setTexture(GAssetManager::createTexture(mark.textureId, shape->snapshot().image));
    sprite.setAlwaysSmooth();
    node->setScale(mark.enlargement, mark.enlargement);
    const Rect figure = shape->bounds();
    // The shape was measured small, so 100 pixels at an enlargement of 10 count as 1000 on the
    // map.
    return {node, {figure.width * mark.enlargement, figure.height * mark.enlargement}};
}

void removeMark(const AreaMark& mark, const Weak<SceneNode>& node) {
    // The texture is given up by its id, even if the node has already gone with its layer.
    GAssetManager::disposeTextureById(mark.textureId);
    if (node)
        node->dispose();
}

} // namespace

void MAP::init() {
    HideEdge();
    hideCanNotPutTroopsArea();
}

void MAP::Tick() {
    GMainDisplay::UI_Order_.Update();
}

// ---- The outline of the build area ----

void MAP::ShowEdge() {
    // When one of these fails, an outline that is already there stays.
    if (!isHome() || !GMainDisplay::GROUND_ || !GMainDisplay::EFFECTSLAYER_->isActive())
        return;
    HideEdge();
    edgeNode = addMark(edgeMark, *GMainDisplay::EFFECTSLAYER_).first;
}

void MAP::HideEdge() {
    removeMark(edgeMark, edgeNode);
}

void MAP::redrawEdge() {
    if (edgeNode)
        ShowEdge();
}

// ---- The area that is closed to an attacker's drops ----

void MAP::drawCanNotPutTroopsArea() {
    if (CannotPutInTroopsNode_ || !GMainDisplay::GROUND_)
        return;
    const auto [node, size] = addMark(noDropMark, *GMainDisplay::_tutorialLayer);
    CannotPutInTroopsNode_ = node;
    _cannotWidth = wholePartInt(size.width);
    _cannotHeight = wholePartInt(size.height);
}

void MAP::hideCanNotPutTroopsArea() {
    removeMark(noDropMark, CannotPutInTroopsNode_);
}

void MAP::redrawCanNotPutTroopsArea() {
    if (!CannotPutInTroopsNode_)
        return;
    // Hiding has to come first, because drawing returns at once while the node exists.
    hideCanNotPutTroopsArea();
    drawCanNotPutTroopsArea();
}
