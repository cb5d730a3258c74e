#include "display/BuildingDisplay.h"

#include "display/BuildingDisplayManager.h"
#include "display/GAssetManager.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"
#include "ui/ViewControl.h"

using namespace platform;

namespace {

bool liesStrictlyWithin(Point point, const Rect& area) {
    return point.x > area.x && point.x < area.right() && point.y > area.y && point.y < area.bottom();
}

Rect areaOf(const SceneSprite* sprite, Point centre) {
    if (!sprite || !sprite->texture())
        return {};
    const Texture& texture = *sprite->texture();
    const Point corner = centre - texture.pivot() - Point{texture.width(), texture.height()} * 0.5;
    return {corner.x, corner.y, texture.width(), texture.height()};
}

} // namespace

BuildingDisplay::BuildingDisplay()
    : topContainer(SceneNode::create("top")), animContainer(SceneNode::create("animation")) {
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, this,
                                                &BuildingDisplay::takeRebuiltTextures);
}

BuildingDisplay::~BuildingDisplay() {
    clearDestroyedTexture();
}

void BuildingDisplay::attachTo(SceneNode& node) {
    node.addChild(topContainer);
    node.addChild(animContainer);
}

void BuildingDisplay::clearDestroyedTexture() {
    if (_rubble)
        _rubble->dispose();
}

bool BuildingDisplay::boxContains(Point stagePoint) const {
    return _spriteBox &&
           liesStrictlyWithin(inSpriteBox(stagePoint), {0, 0, _spriteBox->size.width, _spriteBox->size.height});
}

bool BuildingDisplay::boxOrSpentMineContains(Point stagePoint) const {
    constexpr Rect besideSpentMine{-40, -50, 40, 50};
    const bool isSpentMine = _spriteBox && _spriteBox->name == "Light Mine-top.destroyed";
    return boxContains(stagePoint) || (isSpentMine && liesStrictlyWithin(inSpriteBox(stagePoint), besideSpentMine));
}

bool BuildingDisplay::pixelIsSet(Point stagePoint) const {
    if (!boxContains(stagePoint))
        return false;
    const Point pixel = inSpriteBox(stagePoint) + _spriteBox->region.topLeft();
    return BuildingDisplayManager::getEffectClickOnPoint(wholePartInt(pixel.x), wholePartInt(pixel.y));
}

Rect BuildingDisplay::bounds() const {
    const Rect top = areaOf(&topSprite(), topContainer->position());
    return _movie ? top.united(areaOf(_movie.get(), animContainer->position() + _movie->node().position())) : top;
}

SceneSprite& BuildingDisplay::topSprite() const {
    return topContainer->addComponent<SceneSprite>();
}

Point BuildingDisplay::inSpriteBox(Point stagePoint) const {
    const Rect& region = _spriteBox->region;
    return _spriteBox->container->worldToLocal(stagePoint) + Point{region.width, region.height} * 0.5;
}

void BuildingDisplay::takeRebuiltTextures() {
    topSprite().setTexture(GAssetManager::_unitAsset->texture(_topName));
    if (_movie)
        _movie->setAtlas(GAssetManager::_unitAsset);
    if (_rubble)
        _rubble->addComponent<SceneSprite>().setTexture(GAssetManager::_bottomAsset->texture(_rubble->name()));
}
