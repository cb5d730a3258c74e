#include "buildings/GroundMarks.h"

#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/scene/SceneSprite.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

/// The footprints are drawn at half their size; the square one is that of a building of this side.
constexpr double footprintArtScale = 2, squareFootprintSide = 160;
/// A circle of the grid shows on the map as an ellipse whose half height is the radius divided by twice this.
constexpr double halfRootOfTwo = 0.707;
constexpr double rangeScaleAtFirst = 0.2;

const TexturePtr& rangeTexture() {
    static const TexturePtr texture = GAssetManager::createTexture("mcRange", GAssetManager::loadImage("range_circle"));
    return texture;
}

NodePtr layOnGround(const std::string& name, Point centre) {
    NodePtr node = GMainDisplay::BUILDINGFOOTPRINTS_->addChild(SceneNode::create(name));
    node->setPosition(centre);
    return node;
}

void takeOffGround(NodePtr& node) {
    if (node)
        std::exchange(node, nullptr)->dispose();
}

} // namespace

GroundMarks::~GroundMarks() {
    hideFootprint();
    hideRange();
}

void GroundMarks::moveTo(Point centre) {
    _centre = centre;
    for (const NodePtr& node : {_mcFootprint, _mcRange})
        if (node)
            node->setPosition(centre);
}

// ---- The footprint ----

void GroundMarks::showFootprint() {
    if (!_mcFootprint)
        _mcFootprint = layOnGround("footprint", _centre);
    GetFootprintMC(*_mcFootprint);
}

void GroundMarks::hideFootprint() {
    takeOffGround(_mcFootprint);
}

void GroundMarks::setBlocked(bool blocked) {
    if (std::exchange(_blocked, blocked) != blocked && _mcFootprint)
        GetFootprintMC(*_mcFootprint);
}

void GroundMarks::GetFootprintMC(SceneNode& node) const {
    // Only the airfield is not square, and has a picture of its own.
    const bool isSquare = _size.width == _size.height;
    const std::string art = isSquare ? "buildingFootprint160x160" : "buildingFootprint220x220";
    const double scale = footprintArtScale * (isSquare ? _size.width / squareFootprintSide : 1);
    node.addComponent<SceneSprite>().setTexture(GAssetManager::_bottomAsset->texture(art + (_blocked ? "_2" : "_1")));
    node.setScale(scale, scale);
}

// ---- The range ----

void GroundMarks::setRange(int range) {
    if (std::exchange(_range, range) != range && _mcRange)
        showRange();
}

void GroundMarks::showRange() {
    hideRange();
    if (_range <= 0)
        return;
    _mcRange = layOnGround("range", _centre);
    _mcRange->addComponent<SceneSprite>().setTexture(rangeTexture());
    _mcRange->setScale(rangeScaleAtFirst, rangeScaleAtFirst);
    const Point scale = rangeScale();
    Tween::to(_mcRange.get(), _mcRange, 0.6s).scaleX(scale.x).scaleY(scale.y).ease(Ease::out(Ease::Back));
}

void GroundMarks::hideRange() {
    takeOffGround(_mcRange);
}

Point GroundMarks::rangeScale() const {
    const double height = _range / halfRootOfTwo;
    return {2 * height / rangeTexture()->width(), height / rangeTexture()->height()};
}
