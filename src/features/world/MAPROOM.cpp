/*
 * Guards the way into the map room and starts the look at a chosen base. The checks in `Show` run
 * in a fixed order and the first that fails ends it, with a message except when the player is not
 * at home.
 */
#include "features/world/MAPROOM.h"

#include "base/yard/Loading.h"
#include "base/yard/Placing.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/kinds/WarRoom.h"
#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "core/global/SingleBuildings.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/world/windows/Wnd_Spy.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"

void MAPROOM::Show() {
    if (!isHome())
        return;
    if (GLOBAL::FlagGet("maproom") != 1)
        return GLOBAL::Message(Locales::getMsg("war_room_disabled"));
    // This comes before the checks of the war room, so a building being placed is cancelled even
    // if the map room then stays shut.
    if (GLOBAL::_newBuilding)
        GLOBAL::_newBuilding->Cancel();
    if (!GLOBAL::_bMap)
        return GLOBAL::Message(Locales::getMsg("need_a_war_room_first"));
    if (!GLOBAL::_bMap->as<Building11>()->canFunction())
        return GLOBAL::Message(Locales::getMsg("repair_war_room_to_use"));

    SOUNDS::Play("ui_open");
    if (Wnd_Spy* open = Wnd_Spy::ifOpen())
        return open->showAgain();
    WindowManager::getInstance().openWindow(WindowManager::SpyWindow);
}

void MAPROOM::setLastView(int view) {
    if (GLOBAL::StatGet("mrlv") != view) // or else each look at the list would be saved
        GLOBAL::StatSet("mrlv", view);
}

void MAPROOM::scout(const BaseObject& base) {
    if (!ATTACK::setOut(base.wm ? ATTACK::Kind::Faction : ATTACK::Kind::Player, base.baseid, base.basename))
        return;
    // The choice is copied, and the own base's protection read, before the load turns to the other
    // base.
    _viewBaseObject = base;
    _originalBaseProtected = BASE::_isProtected;
    BASE::LoadBase(base.baseid, base.wm ? Mode::WmView : Mode::View);
}

void GLOBAL::ShowMap() {
    Units::Deselect();
    MAPROOM::Show();
}
