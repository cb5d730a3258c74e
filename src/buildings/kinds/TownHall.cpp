/*
 * Answers each attempt to recycle a base's centre with a warning, notes the fall of one in a world
 * map attack, and tells how much housing the next level brings.
 */
#include "buildings/kinds/TownHall.h"

#include "core/global/Modes.h"
#include "core/global/Outposts.h"
#include "core/text/Locales.h"
#include "features/world/WMBASE.h"
#include "ui/Dialogs.h"

bool BuildingTownHall::RecycleC() {
    GLOBAL::Message(recycleWarning());
    return false;
}

void BuildingTownHall::Destroyed() {
    BuildingStorage::Destroyed();
    if (GLOBAL::_mode == Mode::WmAttack && GLOBAL::_advancedMap == 0)
        WMBASE::_destroyed = true;
}

std::string Building14::Description() const {
    // Below level 1 or at the top there is no step to compare.
    if (_lvl < 1 || isAtTopLevel())
        return BuildingBase::Description();
    // With housing of 200 at this level and 260 at the next, the text names 60.
    const auto gainOf = [this](const ByLevel<int>& housing) { return housing.at(_lvl + 1) - housing.at(_lvl); };
    return Locales::Get("increase_in_unit_capcity",
                        positional(gainOf(_buildingProps.storage), gainOf(_buildingProps.storageAir)));
}

std::string Building14::recycleWarning() const {
    return Locales::Get("msg_cantrecycleth");
}

std::string Building27::recycleWarning() const {
    return Locales::Get("msg_cantrecycleoutpost");
}
