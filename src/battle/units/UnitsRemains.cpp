/*
 * Collects what fallen units leave behind and draws it as decals in a later call. DeadBody files a
 * record in one of two waiting lists, layRemains turns a list into decals and empties it while its
 * setting is on, and forgetRemains empties both without drawing.
 */
#include "battle/units/UnitsRemains.h"

#include "battle/effects/FX.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/looks/Obj_unitSprite.h"
#include "core/global/Settings.h"
#include "display/GMainDisplay.h"
#include "platform/scene/SceneSprite.h"

#include <ranges>

namespace {

// They wait for the next step, and for as long as the player does not want to see their kind.
std::vector<BodyRecord> deadBodies, destroyedVehicles;

void lay(std::vector<BodyRecord>& waiting) {
    for (const BodyRecord& remains : waiting | std::views::reverse) {
        const platform::NodePtr decal = GMainDisplay::DEADBODYLAYER_->addChild(platform::SceneNode::create("remains"));
        decal->addComponent<platform::SceneSprite>().setTexture(Obj_unitSprite::remainsOf(remains.unitType));
        decal->setPosition({double(remains.x), double(remains.y)});
    }
    waiting.clear();
}

} // namespace

void Units::DeadBody(int type, int x, int y, int angle, Keep keep) {
    if (!Obj_unitSprite::leavesRemains(type))
        return;
    // Types up to UNIT_FOOT_BOMBER wait as bodies and all higher numbers as vehicles, so the
    // number of a type decides which setting shows its remains.
    const BodyRecord remains{type, x, y, angle};
    (type <= UNIT_FOOT_BOMBER ? deadBodies : destroyedVehicles).push_back(remains);
    if (keep == Keep::Yes)
        FX::Push(remains);
}

void Units::layRemains() {
    if (GLOBAL::Settings_Bodies_)
        lay(deadBodies);
    if (GLOBAL::Settings_Vehicles_)
        lay(destroyedVehicles);
}

void Units::forgetRemains() {
    deadBodies.clear();
    destroyedVehicles.clear();
}
