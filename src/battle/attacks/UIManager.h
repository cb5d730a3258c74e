#pragma once

#include "core/NotBuiltYet.h"

#include <string>
#include <string_view>

/// The panels of a battle.
class UIManager {
public:
    /// On the layer of the HUD.
    static void addUIToStage(std::string_view /*panel*/) { notBuiltYet("UIManager::addUIToStage"); }
    static void clear() { notBuiltYet("UIManager::clear"); }
    /// The send-troops panel shows, and the troops that are being placed have not been sent yet.
    static bool isPlacingTroops() {
        notBuiltYet("UIManager::isPlacingTroops");
        return false;
    }

    static constexpr std::string_view SendTroopsUI = "SendTroopsUI";
};
