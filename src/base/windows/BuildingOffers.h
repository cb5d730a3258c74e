#pragma once

// What the build catalogue and the details of an upgrade have in common. Both offer one step of a type of building.

#include "base/yard/Placing.h"
#include "buildings/Buildings.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "net/Afterwards.h"

namespace platform {
class Holder;
class Sprite;
} // namespace platform
struct Permission;

/// The step that leads a type on from `level`; from 0, its construction.
struct BuildingOffer {
    enum class Payment { Resources, Credits };

    BuildingType type = BuildingType::None;
    int level = 0;

    const BuildingCost& cost() const { return BuildingCatalogue::of(type).costs.at(level); }
    /// The credits for all of it at once.
    int instantPrice() const;
    /// Those of its requirements that the base does not meet.
    std::vector<BuildingRequirement> unmetRequirements() const;

    /// Fills the parts "mcR1", "mcR2", "mcTime" and "mcInstant.tf".
    void showCosts(platform::Sprite& layout) const;

    /// If something stands in the way, the player is told, and offered the remedy if there is one: a free worker, or
    /// the missing resources. `afterTopUp` is for the purchase of those.
    [[nodiscard]] bool mayGoAhead(const Permission& permission, Payment payment,
                                  const Afterwards& afterTopUp = {}) const;

private:
    void offerTopUp(const Afterwards& afterwards) const;
    void TopoffResources(const Afterwards& afterwards) const;
};

void showBuildingPicture(platform::Holder& holder, BuildingType type, int level, PictureLook look = PictureLook::Plain);
