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

    static constexpr std::string_view SendTroopsUI = "SendTroopsUI";
};
