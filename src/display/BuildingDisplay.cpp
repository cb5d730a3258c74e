/*
 * Holds the scene nodes of one building's picture and answers whether a tap hits it. The top and
 * the animation hang in two containers under the building's node, while rubble hangs on a layer of
 * the map. Each drawing records in `_spriteBox` which picture takes taps, and the tap tests
 * measure against that record. A new drawing starts with `clear`, then the top, then the
 * animation, because the animation takes the taps only if no top was named.
 */
#include "display/BuildingDisplay.h"

#include "core/ViewControl.h"
#include "display/BuildingDisplayManager.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/foundation/Numbers.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/SceneNode.h"

using namespace platform;

BuildingDisplay::BuildingDisplay()
    : topContainer(SceneNode::create("top")), animContainer(SceneNode::create("animation")) {
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, this,
                                                &BuildingDisplay::takeRebuiltTextures);
}

BuildingDisplay::~BuildingDisplay() {
    // Rubble is a child of the map's footprint layer, so it would outlast the building if it were
    // not disposed of here.
    clearDestroyedTexture();
}

void BuildingDisplay::attachTo(SceneNode& node) {
    node.addChild(topContainer);
    node.addChild(animContainer);
}

// ---- Filling it ----

/// A trimmed picture keeps its right and bottom edges where they were.
void BuildingDisplay::showTop(const std::string& name, Point corner, Size size) {
    const TexturePtr texture = GAssetManager::_unitAsset->texture(name);
    const Rect region = texture ? texture->region() : Rect{};
    _topName = name;
    _spriteBox = {name, topContainer.get(), region, size};
    topSprite().setTexture(texture);
    // The sprite is centred on its node, so the node lies half a trimmed picture in from the
    // untrimmed right and bottom edges. With corner (-50, -40), size 100 by 80 and region 60 by
    // 50, it goes to (20, 15), and the picture ends at (50, 40), which is corner plus size.
    topContainer->setPosition(corner + Point{size.width - region.width / 2, size.height - region.height / 2});
}

FrameAnimation& BuildingDisplay::showAnimation(const std::string& name, int frameCount, Point centre, Size size) {
    constexpr double framesPerSecond = 5;
    auto& movie = animContainer->addChild(SceneNode::create(name))->addComponent<FrameAnimation>();
    _movie = &movie;
    movie.setAtlas(GAssetManager::_unitAsset);
    movie.setFrames(GAssetManager::getFrames(name, frameCount));
    movie.setFrameRate(framesPerSecond);
    animContainer->setPosition(centre);
    // Without a first frame there is no region to measure, and the former box stays.
    if (_topName.empty() && movie.texture())
        _spriteBox = {name, animContainer.get(), movie.texture()->region(), size};
    return movie;
}

void BuildingDisplay::showDestroyedTexture(const std::string& name, Point mapPoint, double scale) {
    clearDestroyedTexture();
    _rubble = GMainDisplay::BUILDINGFOOTPRINTS_->addChild(SceneNode::create(name));
    auto& sprite = _rubble->addComponent<SceneSprite>();
    sprite.setTexture(GAssetManager::_bottomAsset->texture(name));
    sprite.setAlwaysSmooth();
    _rubble->setPosition(mapPoint);
    _rubble->setScale(scale, scale);
}

void BuildingDisplay::clearDestroyedTexture() {
    if (_rubble)
        _rubble->dispose();
}

void BuildingDisplay::clear() {
    clearDestroyedTexture();
    topContainer->disposeChildren();
    animContainer->disposeChildren();
    // The top's sprite sits on the container itself, so disposing of the children does not empty
    // it.
    topSprite().setTexture(nullptr);
    // A name left here would keep the next animation from taking the taps.
    _topName.clear();
}

// ---- Asking it ----

bool BuildingDisplay::boxContains(Point stagePoint) const {
    return _spriteBox && Rect{0, 0, assetWH().width, assetWH().height}.surrounds(inSpriteBox(stagePoint));
}

bool BuildingDisplay::boxOrSpentMineContains(Point stagePoint) const {
    // Counted from the picture's top left corner, this spans x from -40 to 0 and y from -50 to 0.
    constexpr Rect besideSpentMine{-40, -50, 40, 50};
    const bool isSpentMine = _spriteBox && _spriteBox->name == "Light Mine-top.destroyed";
    return boxContains(stagePoint) || (isSpentMine && besideSpentMine.surrounds(inSpriteBox(stagePoint)));
}

bool BuildingDisplay::pixelIsSet(Point stagePoint) const {
    if (!boxContains(stagePoint))
        return false;
    // The hit mask is laid out like the atlas, so the region's corner is added: (10, 5) in a
    // picture whose region starts at (300, 200) is atlas pixel (310, 205).
    const Point pixel = inSpriteBox(stagePoint) + _spriteBox->region.topLeft();
    return BuildingDisplayManager::getEffectClickOnPoint(wholePartInt(pixel.x), wholePartInt(pixel.y));
}

Rect BuildingDisplay::bounds() const {
    const Rect top = topSprite().bounds().moved(topContainer->position());
    return _movie ? top.united(_movie->bounds().moved(animContainer->position())) : top;
}

SceneSprite& BuildingDisplay::topSprite() const {
    return topContainer->addComponent<SceneSprite>();
}

Point BuildingDisplay::inSpriteBox(Point stagePoint) const {
    const Rect& region = _spriteBox->region;
    // Local points count from the picture's centre; half the region moves the origin to its top
    // left corner. In a region of 60 by 50 the centre becomes (30, 25). `_spriteBox` must be set,
    // which the callers check first.
    return _spriteBox->container->worldToLocal(stagePoint) + Point{region.width, region.height} * 0.5;
}

void BuildingDisplay::takeRebuiltTextures() {
    topSprite().setTexture(GAssetManager::_unitAsset->texture(_topName));
    if (_movie)
        _movie->setAtlas(GAssetManager::_unitAsset);
    // The rubble's node was named after its texture, so the name serves to look it up again.
    if (_rubble)
        _rubble->addComponent<SceneSprite>().setTexture(GAssetManager::_bottomAsset->texture(_rubble->name()));
}
