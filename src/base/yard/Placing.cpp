// The rules say what may be built; here their refusals are put into words, and a new building is handed to the player.
#include "base/yard/Placing.h"

#include "base/GRID.h"
#include "base/ShortagePopups.h"
#include "base/rules/Permits.h"
#include "base/yard/Buildings.h"
#include "base/yard/Selecting.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "buildings/ExtraBuildings.h"
#include "core/global/Modes.h"
#include "core/global/Names.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/ranks/RankRecords.h"
#include "platform/display/DisplayObject.h"
#include "platform/display/InputEvents.h"
#include "platform/foundation/Numbers.h"
#include "ui/Dialogs.h"

namespace {

// Each reason returns from its case except UpgradeLocked, which breaks out to the last return. A
// new reason without a case of its own would end up with that text too, so give it one.
std::string wordsFor(const BuildingRefusal& refusal) {
    using enum BuildingRefusal::Reason;
    const BuildingRequirement& unmet = refusal.unmet;
    switch (refusal.reason) {
    case NeedsBuilding:
        return Locales::Get("base_building_rely_level", positional(unmet.level, Buildings::nameOf(unmet.type)));
    case NeedsHigherCentre:
        return Locales::Get("base_builderr_uth");
    case LimitReached:
        return Locales::Get("base_builderr_onlybuildx", positional(refusal.limit));
    case TooFewBuildings:
        return Locales::Get("requirements_not_met");
    case NoCommandCentre:
        return Locales::Get("base_uperr_th");
    case FullyUpgraded:
        return Locales::Get("base_uperr_fully");
    case StillBuilding:
        return Locales::Get("base_uperr_stillbuilding");
    case AlreadyUpgrading:
        return Locales::Get("base_uperr_alreadyupgrading");
    case Researching:
        return Locales::Get("base_upper_not_allow_when_training");
    case UpgradeLocked:
        break;
    }
    return Locales::Get("upgrade_need_lock_error", positional(unmet.count, unmet.level, Buildings::nameOf(unmet.type)));
}

/// "1,200" and "Metal"
TextValues valuesOf(const Shortfall& shortfall) {
    // Resources count from 1 and their names from 0, so the resource with the value 1 reads the
    // name at index 0.
    return positional(shortfall.amount, GLOBAL::_resourceNames[static_cast<int>(shortfall.resource) - 1]);
}

MetalAndOil stockOfBase() {
    return {BASE::_resources.r1, BASE::_resources.r2};
}

/// Tells the player what stands in the way.
bool refusesPlacing(BuildingType type) {
    // A lack of workers is answered by its own pop-up, and the function ends there so that no
    // second message from CanBuild lands on top of it.
    if (Buildings::waitsForWorker(type)) {
        POPUPS::DisplayDozerBusy();
        return true;
    }
    const Permission permission = BASE::CanBuild(type);
    if (permission.error)
        GLOBAL::Message(permission.errorMessage);
    return permission.error;
}

} // namespace

// Asks in a fixed order: whether this is home, what the rules say, and last the price. The player
// thus hears of a missing resource only if nothing else stands in the way.
Permission BASE::CanBuild(BuildingType type) {
    if (!isHome())
        return {.error = true, .errorMessage = Locales::Get("base_builderr_ownyard2")};
    const BuildingProps& props = BuildingCatalogue::of(type);
    if (const auto refusal = whyNotBuild(props, yard(), GlobalReference::getBldExtraLimit(numberOf(type))))
        return {.error = true, .errorMessage = wordsFor(*refusal)};
    const auto shortfall = shortfallOf(*props.costFrom(0), stockOfBase(), _credits, MilitaryRankManager::exploit);
    // A building of this type that lies in storage needs no paying for, so a shortfall does not
    // count then.
    if (!shortfall || BuildingStorageCount(type) > 0)
        return {};
    return {.error = true,
            .errorMessage = Locales::Get("you_need_more_resources", valuesOf(*shortfall)),
            .needResource = shortfall->resource};
}

Permission BASE::CanUpgrade(const BuildingBase& building) {
    // Loot is let through before any rule or price is looked at.
    if (building._class == BuildingKind::Loot)
        return {};
    const Research research = building._upgrading ? Research::Running : Research::Idle;
    if (const auto refusal = whyNotUpgrade(standingOf(building), yard(), research))
        return {.error = true, .errorMessage = wordsFor(*refusal)};
    // The cost is dereferenced at once, so the rules above have to turn away a building without a
    // next level before this point.
    const BuildingCost& cost = *building.UpgradeCost();
    // No upgrade takes exploit.
    const auto shortfall = shortfallOf({.r1 = cost.r1, .r2 = cost.r2, .r5 = cost.r5}, stockOfBase(), _credits);
    if (!shortfall)
        return {};
    return {.error = true,
            .errorMessage = Locales::Get("base_uperr_resources", valuesOf(*shortfall)),
            .needResource = shortfall->resource};
}

// Whatever was selected is let go first, even if the placing is then refused. Forced skips the
// rules and their messages, but a type that cannot be made still gives null.
BuildingBase* BASE::addBuildingB(BuildingType type, Placing placing) {
    BuildingDeselect();
    if (placing == Placing::IfPermitted && refusesPlacing(type))
        return nullptr;
    const std::shared_ptr<BuildingBase> building = addBuildingC(type);
    if (!building)
        return nullptr;
    // This reference is weak and the returned pointer is a plain one, so neither of them keeps the
    // building alive.
    GLOBAL::_newBuilding = building;
    building->FollowMouse();
    building->showFootprint();
    return building.get();
}

BuildingBase* BASE::addBuilding(const platform::MouseEvent& press) {
    // The first character is cut off and the rest read as a number: "b12" gives type 12. What is
    // no number becomes 0, and the catalogue decides below whether such a type exists. The name
    // needs at least one character, since substr(1) throws on an empty one.
    const auto type = BuildingType(platform::parseInteger(press.targetObject().name().substr(1)).value_or(0));
    return BuildingCatalogue::find(type) ? addBuildingB(type) : nullptr;
}

std::shared_ptr<BuildingBase> BASE::addBuildingC(BuildingType type) {
    return Buildings::make(type);
}

bool BASE::BuildBlockers(const BuildingBase& building, GroundTest test) {
    // The test is a copy, so the caller's own settings stay as they were.
    test.countDoodads = true;
    return GRID::FootprintBlocked(building, test);
}
