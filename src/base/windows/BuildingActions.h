#pragma once

#include <string>
#include <string_view>
#include <vector>

class BuildingBase;

/// One button of a building's pop-up, and what it does.
struct BuildingAction {
    enum class Look { Inviting, Plain, Drastic };

    std::string_view key;   ///< also the name of its button
    std::string_view label; ///< the key of its caption
    std::string_view icon;  ///< a glyph of the layouts, or none
    void (*run)(BuildingBase&) = nullptr;
    Look look = Look::Plain;
    bool keepsPopUpOpen = false;
    std::string (*text)(const BuildingBase&) = nullptr; ///< a caption with figures, in place of the label

    std::string captionFor(const BuildingBase& building) const;
};

/// What can be done with the building as it stands, from left to right: five actions at most.
std::vector<BuildingAction> actionsOf(const BuildingBase& building);
