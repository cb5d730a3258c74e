#pragma once

// Questions about a player's buildings, and the few changes that several features make to them.

#include "base/rules/Yard.h"
#include "buildings.pb.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "features/store/rules/OwnedGoods.h"
#include "player.pb.h"
#include "server/base/Health.h"
#include "server/players/Goods.h"

namespace server {

// ---- One building ----

inline BuildingType typeOf(const Building& building) {
    return BuildingType{building.type()};
}
inline const BuildingProps& propsOf(const Building& building) {
    return BuildingCatalogue::of(typeOf(building));
}

inline bool isBeingBuilt(const Building& building) {
    return building.level() == 0;
}
inline bool isBeingUpgraded(const Building& building) {
    return building.level() > 0 && building.work_left() > 0;
}

/// Finished, not being upgraded, and with half of its health or more.
bool isAvailable(const Player& owner, const Building& building);
/// A factory or pump that is available and not full.
bool isHarvesting(const Player& owner, const Building& building);

StandingBuilding standingOf(const Building& building);
/// The building as the client gets it.
wire::BuildingData describe(const Player& owner, const Building& building);

// ---- Finding, adding and removing. A pointer or reference is good until that building is removed. ----

/// Null if there is none.
Building* findBuilding(Player& player, int id);
/// The first of the type that is not still being built, or null.
const Building* findBuilding(const Player& player, BuildingType type);

Building& addBuilding(Player& player, BuildingType type, platform::Point place, int level);
/// Ends a construction or an upgrade. Work that was bought earns no points.
void raiseLevel(Player& player, Building& building, std::int64_t creditsPaid = 0);
void removeBuilding(Player& player, int id);

// ---- The whole base ----

/// For the rules that take a `Yard`.
std::vector<StandingBuilding> yardOf(const Player& player);
/// What the goods of the store do to the base at the player's `clock`.
StoreEffects storeEffects(const Player& player);
/// How many of the type may stand beyond the catalogue's count.
int extraLimit(const Player& player, BuildingType type);

/// How much metal and oil the storages hold.
Goods storageCaps(const Player& player);
/// What all factories and pumps make at full power and without boosts, by which gifts and loot are measured.
Goods hourlyProduction(const Player& player);
/// For a gift that keeps its worth as the player rises: its metal and its oil, if it has any, are at least what the
/// player's own works make in so many minutes.
Goods raisedToProduction(const Player& player, Goods gift, int minutes);
/// The goods with their metal and oil cut to the room that is left.
Goods whatFits(const Player& player, Goods goods);

/// The percentage of its need that the base's power covers. The server works it out, and does not take the client's.
int productivityOf(const Player& player);

/// Adds points, which may be none, and brings the base's value and the player's level up to date. A new level heals the
/// army.
void score(Player& player, std::int64_t points = 0);

} // namespace server
