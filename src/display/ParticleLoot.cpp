/*
 * Lets a piece of loot fall on the map: a sprite appears near the given place, drops with a bounce
 * for one second and is then disposed of.
 */
#include "display/ParticleLoot.h"

#include "core/global/Modes.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/foundation/Random.h"
#include "platform/scene/SceneSprite.h"
#include "platform/scene/Textures.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

constexpr Point lootScatter{20, 5};
constexpr double lootDrift = 10;
constexpr double lootFall = 20;

TexturePtr lootPicture(int resource) {
    const std::string id = "lootAsset";
    // The atlas is loaded with the first piece that needs it, and again if it has been dropped
    // since.
    if (!Textures::atlas(id)) {
        GAssetManager::loadAtlas(id);
        GAssetManager::addTexture(id);
    }
    return Textures::atlas(id)->texture("loot" + std::to_string(resource));
}

} // namespace

void ParticleLoot::drop(Point place, int resource) {
    // Nothing is shown while the game catches up.
    if (GLOBAL::_catchup || !GMainDisplay::GROUND_)
        return;
    Random& random = Random::shared();
    const NodePtr piece = GMainDisplay::PROJECTILES_->addChild(SceneNode::create("loot"));
    piece->addComponent<SceneSprite>().setTexture(lootPicture(resource));
    // Dropped at (100, 50), a piece starts at 80 to 120 across and 45 to 55 down, and comes to
    // rest 20 lower.
    piece->setX(place.x + random.between(-lootScatter.x, lootScatter.x));
    piece->setY(place.y + random.between(-lootScatter.y, lootScatter.y));

    Tween::to(Owner::none(), piece, 1s)
        .x(piece->x() + random.between(-lootDrift, lootDrift))
        .y(piece->y() + lootFall)
        .ease(Ease::out(Ease::Bounce))
        .onComplete([node = piece.get()] { node->dispose(); });
}
