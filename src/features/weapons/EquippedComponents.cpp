/*
 * Fills the component `WeaponBag` from the server's messages and works out from it what equipped
 * components add to a unit's value. Line-ups are kept by player and position, and a bonus query is
 * translated into these two before the sum is made. Nothing is cached here, so a changed line-up
 * counts from the next call on. Names are looked up in the weapon tables.
 */
#include "features/weapons/EquippedComponents.h"

#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/global/Qualities.h"
#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "features/BonusOwner.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/WeaponRecords.h"
#include "features/weapons/windows/WeaponCenterPanel.h"

using namespace platform;

void WeaponCenterSystem::setUserInUse(const std::string& playerId, const wire::WeaponComInUse& lineUp) {
    // The place in the list is the position: 0 is left empty, then come base, army, tank and plane
    // as 1 to 4. The open slots in processComponentData must keep the same order.
    WeaponBag::of(WeaponKind::Component)
        .setLineUp(playerId, {{{},
                               copiesOf(lineUp.basecom()),
                               copiesOf(lineUp.armycom()),
                               copiesOf(lineUp.tankcom()),
                               copiesOf(lineUp.planecom())}});
}

void WeaponCenterSystem::openComponent() {
    CommunicateWatcher::requestWCComponentData();
}

void WeaponCenterSystem::processComponentData(const wire::RseWPCComOpen& answer) {
    setUserInUse(BASE::_loginID, answer.cominuse());
    if (GLOBAL::_drelkWenhuashu && isHome())
        showWeaponCenterPanel();
    WeaponBag::of(WeaponKind::Component)
        .setOpenSlots(
            {0, answer.baseturnoncnt(), answer.armyturnoncnt(), answer.tankturnoncnt(), answer.planeturnoncnt()});
    // Comes after line-up and slots are stored, so that the panel changes with the new data in
    // place. `popups` is tested only now, after the panel may have been shown above.
    if (popups)
        popups->changePanel(WeaponCenterPanel::Components);
}

void WeaponCenterSystem::processComponentBagList(const wire::RseWPCBagComLst& bag) {
    WeaponBag::of(WeaponKind::Component).setBag(copiesOf(bag.comlst()));
}

void WeaponCenterSystem::processComponentOpt(const wire::RseWPCComOpt& answer) {
    // An answer without a component is passed on as a null pointer, not as an empty component.
    WeaponBag::of(WeaponKind::Component).processOpt(resultOf(answer, answer.has_retcom() ? &answer.retcom() : nullptr));
}

double WeaponCenterSystem::calcuComInUse(const std::string& playerId, int position, Ability ability, double value) {
    return withComponents(value, ability, WeaponBag::of(WeaponKind::Component).getInUseOptData(playerId, position));
}

// The side decides whose line-up counts and the army group decides which position of it; the rest
// is left to calcuComInUse.
double WeaponCenterSystem::getAddAblityResult(const BonusQuery& query, double value) {
    return calcuComInUse(bonusOwner(query.side), WeaponPositions::getPositionByArmyGroup(query.group), query.ability,
                         value);
}

std::string WeaponCenterSystem::getComponentName(int id) {
    const WeaponRow* component = weaponTables().find(WeaponKind::Component, id);
    return component ? Locales::Get(component->name) : "";
}

// The colour goes in front of the translated name. An unknown id gives an empty text without any
// colour.
std::string WeaponCenterSystem::getCardNameAll(int id) {
    const WeaponRow* component = weaponTables().find(WeaponKind::Component, id);
    return component ? GLOBAL::getColorNameByQuality(component->quality) + Locales::Get(component->name) : "";
}
