/*
 * Registers named samples of pop-ups and HUD states, each of which can be opened without playing
 * up to it. An opener first writes made-up values into the game's global state and then calls the
 * same function that the game would. Nothing here puts the old values back, so a sample leaves its
 * changes behind.
 */
#include "base/ShortagePopups.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Housing.h"
#include "base/yard/Loading.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/UIManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitsArmy.h"
#include "buildings/BuildingBase.h"
#include "core/global/Armies.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "features/social/NoticeData.h"
#include "features/social/NoticePopup.h"
#include "game/hud/MainUIs.h"
#include "game/menu/Wnd_UI.h"
#include "game/popups/LevelUpPopup.h"
#include "game/popups/RepairPopups.h"
#include "ui/samples/Samples.h"

namespace {

void showSampleNotice() {
    NoticeData::getInstance().content =
        "<font color='#f6cf6a' size='22'>Orders from High Command</font><br>The front will be quiet on Tuesday from "
        "04:00 to 05:00 while we service the servers. All bases are protected meanwhile.<br><br>Every commander "
        "receives 50 credits for the trouble.";
    POPUPS::NoticeWindow();
}

void showAttackReport() {
    const Attacker first{
        .userid = "7", .name = "Reinholt", .lastTime = BASE::_currentTime - 8040, .loot = {48'200, 31'750}};
    // The three entries differ on purpose of display: a full record, one with nothing but the
    // strike flag, and one left at its defaults.
    BASE::_attackerArray = {first, {.isStrike = true}, {}};
    POPUPS::ShowAttackPopup();
}

void showBusyWorker() {
    // Needs a base with barracks and a worker, as both pointers are used unchecked; hence the
    // veteran's base in the list below.
    BuildingBase& site = *GLOBAL::_bBarracks;
    site._countdownUpgrade = 8040;
    BASE::_worker->WorkerAssign(site);
    POPUPS::DisplayDozerBusy();
}

void showDamage() {
    // Halves what is there, so opening it twice leaves a quarter of the hit points.
    for (const auto& [id, building] : BASE::_buildingsTowers)
        building->_hp /= 2;
    POPUPS::ShowRepairPopup();
}

void showDrill() {
    // Must come first, since the next line already uses `UIWarning_`.
    MainUIs::beginWarning();
    MainUIs::UIWarning_->Update("5", MainUIs::endWarning);
}

/// Over the veteran's own base, with the veteran's army.
void showSendTroops() {
    // Army, capacity and resources are taken from the base before the mode turns to attack.
    // `MainUIs::Setup` follows the mode, because it chooses the visible bars by it.
    GLOBAL::_attackerCreaturesTally = GLOBAL::TallyCreaturesAssoc({{"defaults", Units::Export(Side::Defender)}});
    GLOBAL::_attackerMaxCapacity = BASE::GetAttackCapacity();
    GLOBAL::_resources = BASE::_resources;
    GLOBAL::_mode = Mode::Attack;
    ATTACK::sendArmyCount = ATTACK::_countdown = ATTACK::MAX_ATTACK_TIME;
    MainUIs::Setup();
    UIManager::showSendTroops();
}

// The samples that touch buildings, the worker or the HUD ask for the veteran's base. The storage
// sample adds 170,000 to `r1max`, so its amount lies above that value whatever it is.
const Samples samples{
    {"popup.notice", showSampleNotice},
    {"popup.levelUp", [] { POPUPS::DisplayLevelUp(5); }},
    {"popup.resources", [] { POPUPS::DisplayGetResources(85, {.metal = 12'400, .oil = 3'150}, [] {}); }},
    {"popup.storage", [] { POPUPS::DisplayOverCapacity({.metal = BASE::_resources.r1max + 170'000}); }},
    {"popup.attacked", showAttackReport},
    Sample::onVeteran("popup.busy", showBusyWorker),
    Sample::onVeteran("popup.repair", showDamage),
    {.name = "hud.menu", .open = Wnd_UI::show, .isFinal = true, .needsVeteran = true},
    {.name = "hud.drill", .open = showDrill, .isFinal = true, .needsVeteran = true},
    {.name = "hud.sendTroops", .open = showSendTroops, .isFinal = true, .needsVeteran = true},
};

} // namespace
