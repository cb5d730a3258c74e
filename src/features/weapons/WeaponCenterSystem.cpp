#include "features/weapons/WeaponCenterSystem.h"

#include "buildings/Buildings.h"
#include "core/ViewControl.h"
#include "core/global/SingleBuildings.h"
#include "core/sound/SOUNDS.h"
#include "features/weapons/WeaponBag.h"
#include "features/weapons/WeaponExchanges.h"
#include "features/weapons/WeaponExploring.h"
#include "features/weapons/WeaponTexts.h"
#include "features/weapons/windows/WeaponCenterPanel.h"
#include "ui/Blockers.h"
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
    ViewControl::tell(ViewControl::SCENECHANGE);
}

void WeaponCenterSystem::closeWeaponCenter() {
    if (!popups)
        return;
    SOUNDS::Play("ui_close");
    GLOBAL::BlockerRemove(weaponCentreBlocker);
    dismiss(popups->material().parent());
}

/// However it has gone: the load of a base sweeps it away too.
void WeaponCenterSystem::forgetWindow() {
    popups = nullptr;
    ViewControl::tell(ViewControl::SCENECHANGE);
    for (const WeaponKind kind : weaponKinds)
        WeaponBag::of(kind).clearAll();
    forgetFinds();
    // The blocker's dim lies on the layer that is being emptied.
    Clock::soon(Owner::none(), [blocker = weaponCentreBlocker] { GLOBAL::BlockerRemove(blocker); });
}
