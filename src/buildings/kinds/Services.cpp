/*
 * Words the upgrade texts of three service buildings, which use the base class's text at the top
 * level, and refreshes the drill bar after its upgrade.
 */
#include "buildings/kinds/Services.h"

#include "battle/drills/GOGOBAR.h"
#include "core/text/Locales.h"

namespace {

/// A weapon centre equips so many components more than its level.
constexpr int componentsBeyondLevel = 3;

} // namespace

std::string Building5::Description() const {
    return isAtTopLevel() ? BuildingBase::Description() : Locales::Get("mine_factory_update_des");
}

std::string Building19::Description() const {
    return isAtTopLevel() ? BuildingBase::Description() : Locales::Get("go_go_bar_upgrade_des");
}

void Building19::Upgraded(std::int64_t credits) {
    BuildingBase::Upgraded(credits);
    GOGOBAR::Update();
}

std::string Building42::Description() const {
    if (isAtTopLevel())
        return BuildingBase::Description();
    // At level 2 the text names 5 components now and 6 after the upgrade.
    const int components = _lvl + componentsBeyondLevel;
    return Locales::Get("qv_weaponCenterUpgradeDesc", positional(components, components + 1));
}
