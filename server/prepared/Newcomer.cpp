#include "server/prepared/Newcomer.h"

#include "battle/rules/UnitTypes.h"
#include "features/tutorial/rules/StarterBase.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"

namespace server {
namespace {

void giveStarterBase(Player& player) {
    for (const BuildingRecord& record : starterBuildings()) {
        Building& building = addBuilding(player, record.t, {double(record.X), double(record.Y)}, 1);
        if (record.st > 0)
            building.set_stored(record.st);
        if (record.rally) {
            building.set_rally_x(int(record.rally->x));
            building.set_rally_y(int(record.rally->y));
        }
    }
    score(player);
}

void giveFirstSteps(Player& player) {
    player.set_tutorial_stage(tutorialCompleted);
    player.mutable_base()->set_protected_until(player.created() + newcomersPeace);
    researchOf(player, UnitTypes::UNIT_FOOT_RIFLE).set_level(1);
    researchOf(player, UnitTypes::UNIT_FOOT_SAW).set_level(1);
}

/// The catalogue's count is used up on the first day. One more of each lets a newcomer begin with something to build.
void widenLimits(Player& player) {
    for (const BuildingType type : {BuildingType::MetalFactory, BuildingType::OilPump}) {
        wire::ExtraBld& limit = *player.mutable_base()->add_extra_limits();
        limit.set_bid(numberOf(type));
        limit.set_num(1);
    }
}

/// One row for each feature that gives a newcomer something.
constexpr void (*newcomerShares[])(Player&) = {
    giveStarterBase,
    giveFirstSteps,
    widenLimits,
};

} // namespace

void makeNewcomer(Player& player) {
    for (const auto giveShare : newcomerShares)
        giveShare(player);
}

} // namespace server
