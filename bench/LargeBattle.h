/*
 * Takes a running, logged-in game from home to a prepared base, turns the visit into an attack,
 * lands the army and sends it off.
 */
#pragma once

#include "../tests/attacks/Landing.h"
#include "base/GRID.h"
#include "base/yard/Switching.h"
#include "battle/attacks/UIManager.h"
#include "battle/attacks/panel/UI_SendTroops.h"
#include "core/Mode.h"
#include "core/global/LoggedIn.h"
#include "core/global/Player.h"
#include "display/MAP.h"
#include "platform/display/InputEvents.h"
#include "server/Server.h"
#include "server/prepared/Commanders.h"

inline void loadAndWait(const std::string& baseId, Mode mode) {
    BASE::LoadBase(baseId, mode);
    // LoadBase only asks for the base; the answer arrives while the clock is advanced.
    platform::Clock::advance(std::chrono::seconds(2));
}

/// Some two hundred of the player's units against a prepared commander's base.
inline void startLargeBattle(server::Server& server) {
    using namespace platform;
    // Changed on the server before home is loaded, so that the load finds the new army.
    replaceArmy(server.change(LOGIN::_playerID), largeArmy);
    loadAndWait(BASE::home, Mode::Build);
    loadAndWait(std::to_string(server::commanderId(80)), Mode::View);
    BASE::BeginAttack(Mode::Attack);
    landWholeArmy();
    Clock::advance(2s);
    UIManager::sendTroops()->attackButton().dispatchEvent(MouseEvent::click);
    MAP::FocusTo(toIso({0, GLOBAL::_mapHeight / 4.0}), {.target = Glide::MapPointToCentre});
}
