/*
 * Lays a ring on the map's tutorial layer, lets it pulse and tells whether a point falls on it.
 * The constructor takes the artwork before the first pulse, because the scale is worked out by
 * dividing by the artwork's width. After that the frame clock drives the pulse, and a texture
 * rebuild fetches the artwork again.
 */
#include "features/tutorial/TUTORIALZONE.h"

#include "core/ViewControl.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/scene/SceneSprite.h"
#include "platform/scene/Textures.h"
#include "platform/time/Clock.h"

using namespace platform;

TUTORIALZONE::TUTORIALZONE(const TargetZone& zone) : _node(SceneNode::create("target zone")), _width(zone.width) {
    GMainDisplay::_tutorialLayer->addChild(_node)->setPosition(zone.centre);
    takeTexture();
    pulse();
    Clock::events().addEventListener(Clock::frame, this, &TUTORIALZONE::pulse);
    ViewControl::getInstance().addEventListener(ViewControl::TEXTUREREBUILD, this, &TUTORIALZONE::takeTexture);
}

TUTORIALZONE::~TUTORIALZONE() {
    _node->removeFromParent();
}

bool TUTORIALZONE::covers(Point point) const {
    if (!GMainDisplay::GROUND_)
        return false;
    const Point fromCentre = point - GMainDisplay::GROUND_->position() - _node->position();
    // Uses the present scale, so the covered area grows and shrinks with the ring.
    return std::abs(fromCentre.x) <= _artSize.width * _node->scaleX() / 2 &&
           std::abs(fromCentre.y) <= _artSize.height * _node->scaleY() / 2;
}

void TUTORIALZONE::takeTexture() {
    const std::string id = "tutorial";
    TexturePtr texture = Textures::texture(id);
    if (!texture)
        texture = GAssetManager::createTexture(id, GAssetManager::loadImage("tutorial_zone"));
    _artSize = texture->region().size();

    SceneSprite& sprite = _node->addComponent<SceneSprite>();
    sprite.setTexture(std::move(texture));
    sprite.setAlwaysSmooth();
}

void TUTORIALZONE::pulse() {
    constexpr double swing = 10, millisecondsPerRadian = 200;
    // For a width of 100 and artwork 200 wide, the scale swings between 0.45 and 0.55, which draws
    // the ring 90 to 110 wide. One pulse takes 200 times two pi, about 1257 milliseconds.
    const double scale =
        (_width + swing * std::cos(toMilliseconds(Clock::now()) / millisecondsPerRadian)) / _artSize.width;
    _node->setScale(scale, scale);
}
