#include "buildings/kinds/Bunker.h"

#include "core/NotBuiltYet.h"
#include "core/text/Locales.h"

void Building22::UnitEnter(Unit& /*unit*/) {
    notBuiltYet("Building22::UnitEnter");
}

std::string Building22::Description() const {
    return isAtTopLevel() ? BuildingBase::Description() : Locales::Get("bunker_update_des");
}
