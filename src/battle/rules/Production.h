#pragma once

#include "battle/rules/UnitCatalogue.h"
#include "buildings/rules/BuildingRecord.h"

#include <optional>

/// The queue of a barracks, war factory or airfield: one unit in production, and slots of those that wait.
namespace production {

constexpr int waitingSlots = 5;
constexpr int unitsInASlot = 20;

using Slots = std::span<const QueuedUnits>;

/// In the order in which they are asked.
enum class Refusal { None, NotResearched, CannotPay, NoHousing, QueueFull };

/// What the rule needs to know of the player.
struct Means {
    int researchLevel = 0;
    bool canPay = false;
    int freeHousing = 0; ///< less what all queues will take
};

Refusal whyNotQueue(const UnitKind& kind, Slots waiting, const Means& means);
/// The first slot of that type which has room, or else a new one at the end; none if all are taken.
std::optional<int> slotFor(int unitType, Slots waiting);
/// What the units of a queue will take. `inProduction` is a unit type, or 0.
int housingOf(int inProduction, Slots waiting);

} // namespace production
