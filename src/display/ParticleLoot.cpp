#include "display/ParticleLoot.h"

#include "core/GLOBAL.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "platform/foundation/Random.h"
#include "platform/scene/SceneSprite.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

constexpr Point lootScatter{20, 5};
constexpr double lootDrift = 10;
constexpr double lootFall = 20;

} // namespace

void ParticleLoot::drop(Point place, int resource) {
    if (GLOBAL::_catchup || !GMainDisplay::GROUND_)
        return;
    Random& random = Random::shared();
    const NodePtr piece = GMainDisplay::PROJECTILES_->addChild(SceneNode::create("loot"));
    piece->addComponent<SceneSprite>().setTexture(
        GAssetManager::_stateAsset->texture("loot" + std::to_string(resource)));
    piece->setX(place.x + random.between(-lootScatter.x, lootScatter.x));
    piece->setY(place.y + random.between(-lootScatter.y, lootScatter.y));

    Tween::to(Owner::none(), piece, 1s)
        .x(piece->x() + random.between(-lootDrift, lootDrift))
        .y(piece->y() + lootFall)
        .ease(Ease::out(Ease::Bounce))
        .onComplete([node = piece.get()] { node->dispose(); });
}
