/*
 * Takes the attacker's loot from the base's stock when a storage building falls, and shows how
 * full that stock is; both work on BASE::_resources, since these buildings keep no amount of their
 * own.
 */
#include "buildings/kinds/BuildingStorage.h"

#include "battle/attacks/AttackLoot.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

void BuildingStorage::Destroyed() {
    const double share = BuildingRules::storageLootShare(_type, GLOBAL::techTax);
    for (const Resource resource : _guarded)
        TakeLoot(resource, wholePart(double(amountOf(BASE::_resources, resource)) * share));
    // Rounds the share to a whole percent: 0.125 is logged as 13.
    logDamage(Locales::Get("attack_log_downedlooted", positional(_lvl, name(), std::lround(share * 100))));
    BuildingBase::Destroyed();
}

std::string BuildingDepot::Description() const {
    if (isAtTopLevel())
        return BuildingBase::Description();
    const ByLevel<int>& capacity = _buildingProps.capacity;
    const std::string stored = resource() == Resource::Metal ? Locales::Get("metal_label") : Locales::Get("oil_label");
    return Locales::Get("bdg_storage_upgrade", positional(stored, capacity.at(_lvl + 1) - capacity.at(_lvl)));
}

int BuildingDepot::PercentFullPixels(int scale) const {
    const std::int64_t cap = resource() == Resource::Metal ? BASE::_resources.r1max : BASE::_resources.r2max;
    // A stock above its cap still shows as full: 1500 of 1000 at scale 100 gives 150, cut to 100.
    return std::min(wholePartInt(double(amountOf(BASE::_resources, resource())) * scale / double(cap)), scale);
}
