/*
 * Hangs a new effect's node on the projectile layer, which must already exist.
 */
#include "battle/effects/EffectSprite.h"

#include "display/GMainDisplay.h"

EffectSprite::EffectSprite(platform::Point place) {
    _node->setPosition(place);
    GMainDisplay::PROJECTILES_->addChild(_node);
}
