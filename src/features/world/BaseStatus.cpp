/*
 * Turns what is known of a base into the texts, the colour and the two switches that the map room
 * shows. A first version comes from the online and relation flags, then the permission code
 * overrides parts of it, so the order of the steps decides which text wins.
 */
#include "features/world/BaseStatus.h"

#include "core/text/Locales.h"
#include "features/world/BaseObject.h"
#include "features/world/rules/AttackPermission.h"

#include <algorithm>

namespace {

struct Hindrance {
    AttackPermission code;
    std::string_view textKey;
};

constexpr Hindrance hindrances[] = {
    {AttackPermission::LevelOutOfRange, "map_status_level"},
    {AttackPermission::DamageProtection, "map_status_dp"},
    {AttackPermission::StarterProtection, "map_status_sp"},
    {AttackPermission::UnderAttack, "map_status_underattack"},
    {AttackPermission::Destroyed, "map_status_dp"},
};

std::string relationTo(const BaseObject& base) {
    if (base.isenemy)
        return Locales::Get("map_status_hostile");
    return base.isFriend ? Locales::Get("map_status_friends") : Locales::Get("map_status_unknown");
}

} // namespace

BaseStatus BaseStatus::of(const BaseObject& base) {
    // A faction's base keeps the struct's defaults: both actions allowed and no text at all.
    if (base.wm)
        return {};

    const auto code = AttackPermission(base.attackpermitted);
    BaseStatus status{.OKattack = !base.online,
                      .OKview = code != AttackPermission::UnderAttack,
                      .extraStatus = base.online ? Locales::Get("map_status_in_base") : "",
                      .relation = relationTo(base)};
    // This text replaces the notice that the owner is online, but OKattack stays false for an
    // online owner.
    if (code == AttackPermission::Vengeance) {
        status.extraStatus = Locales::Get("map_status_vengeance", positional(base.retaliatecount));
        status.extraStatusColor = "#00FF00";
    }
    // A code without a row in the table changes nothing here, so only the online flag then decides
    // about the attack.
    if (const auto hindrance = std::ranges::find(hindrances, code, &Hindrance::code); hindrance != std::end(hindrances)) {
        status.OKattack = false;
        status.extraStatus = Locales::Get(hindrance->textKey);
    }
    return status;
}
