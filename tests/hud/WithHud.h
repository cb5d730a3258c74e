#pragma once

#include "base/WithBase.h"
#include "game/hud/MainUIs.h"
#include "harness/Matchers.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"

/// The whole game on written bases.
class WithHud : public WithBase {
protected:
    /// Until the HUD has had its tick and its figures have come to rest.
    void letHudSettle() { player.wait(2100ms); }
    double fillOf(std::string_view path) { return player.get<platform::Bar>(path).value(); }
    static bool isOpen(WindowManager::Name window) { return WindowManager::getInstance().getWindowLabel(window); }

    /// Those of the names that show.
    std::vector<std::string> seenOf(std::initializer_list<const char*> names) {
        std::vector<std::string> seen;
        std::ranges::copy_if(names, std::back_inserter(seen), [this](const char* name) { return player.sees(name); });
        return seen;
    }
};
