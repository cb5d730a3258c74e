#include "features/weapons/WeaponCenterSystem.h"

#include "base/yard/Player.h"
#include "base/yard/Switching.h"
#include "battle/units/UnitsStats.h"
#include "buildings/Buildings.h"
#include "core/global/Blockers.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Switches.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "dispatch/WeaponExchanges.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponRecords.h"
#include "features/weapons/WeaponTexts.h"
#include "features/weapons/windows/WeaponCenterPanel.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

/// The window is none of the `WindowManager`'s: it lives for as long as this lies on the layer.
struct WeaponCentreSheet : Sprite {
    WeaponCenterPanel panel;
};

Blocker weaponCentreBlocker;

} // namespace

// ---- The window ----

void WeaponCenterSystem::openWeaponCenter() {
    if (GLOBAL::_bWeaponCenter)
        return CommunicateWatcher::requestWCBaseData();
    WeaponTexts::tell("weaponCenterNotBuild", [] {
        POPUPS::Next();
        Buildings::Show();
    });
}

void WeaponCenterSystem::showWeaponCenterPanel() {
    if (popups)
        return;
    SOUNDS::Play("ui_open");
    const auto sheet = std::make_shared<WeaponCentreSheet>();
    popups = &sheet->panel;
    Sprite& artwork = popups->material();
    sheet->addChild(artwork.shared_from_this());
    weaponCentreBlocker = GLOBAL::BlockerAdd();
    GLOBAL::_layerWindows->addChild(sheet);
    ScaleManager::getInstance().centre(*sheet, {artwork.width(), artwork.height()});
    sheet->addEventListener(Sprite::removedFromStage, forgetWindow);
}

void WeaponCenterSystem::closeWeaponCenter() {
    Units::processAllUnitsData();
    if (!popups)
        return;
    SOUNDS::Play("ui_close");
    GLOBAL::BlockerRemove(weaponCentreBlocker);
    dismiss(popups->material().parent());
}

/// However it has gone: the load of a base sweeps it away too.
void WeaponCenterSystem::forgetWindow() {
    popups = nullptr;
    for (const WeaponKind kind : weaponKinds)
        WeaponBag::of(kind).clearAll();
    forgetFinds();
    // The blocker's dim lies on the layer that is being emptied.
    Clock::soon(Owner::none(), [blocker = weaponCentreBlocker] { GLOBAL::BlockerRemove(blocker); });
}

// ---- Components ----

void WeaponCenterSystem::setUserInUse(const std::string& playerId, const wire::WeaponComInUse& lineUp) {
    WeaponBag::of(WeaponKind::Component)
        .setLineUp(playerId, {{{},
                               copiesOf(lineUp.basecom()),
                               copiesOf(lineUp.armycom()),
                               copiesOf(lineUp.tankcom()),
                               copiesOf(lineUp.planecom())}});
}

void WeaponCenterSystem::processComponentData(const wire::RseWPCComOpen& answer) {
    setUserInUse(BASE::_loginID, answer.cominuse());
    if (GLOBAL::_drelkWenhuashu && GLOBAL::_mode == Mode::Build)
        showWeaponCenterPanel();
    WeaponBag::of(WeaponKind::Component)
        .setOpenSlots(
            {0, answer.baseturnoncnt(), answer.armyturnoncnt(), answer.tankturnoncnt(), answer.planeturnoncnt()});
    if (popups)
        popups->changePanel(WeaponCenterPanel::Components);
    else
        Units::processAllUnitsData(); // the window, which does so on closing, was gone before the answer
}

/// Those who attack the own base have no components.
double WeaponCenterSystem::getAddAblityResult(const BonusQuery& query, double value) {
    const bool isAtHome = GLOBAL::_mode == Mode::Build;
    if (isAtHome && query.side == Side::Attacker)
        return value;
    const std::string& owner = isAtHome || query.side == Side::Attacker ? BASE::_loginID : BASE::_baseID;
    const int position = WeaponPositions::ofComponentsFor(query.group);
    return withComponents(value, query.ability, WeaponBag::of(WeaponKind::Component).getInUseOptData(owner, position));
}

std::string WeaponCenterSystem::getComponentName(int id) {
    const WeaponRow* component = weaponTables().find(WeaponKind::Component, id);
    return component ? Locales::Get(component->name) : "";
}

std::string WeaponCenterSystem::getCardNameAll(int id) {
    const WeaponRow* component = weaponTables().find(WeaponKind::Component, id);
    return component ? Locales::Get("weaponCenter_color_" + std::to_string(component->quality)) +
                           Locales::Get(component->name)
                     : "";
}
