#pragma once

#include "game/hud/HudButtons.h"

#include <optional>
#include <span>

/// One icon of the main menu.
struct MenuEntry {
    std::string_view name; ///< its artwork is the symbol "ui_" + name
    std::string_view captionKey;
    Action open;
    TapCode code = TapCode::None;
    std::function<bool()> isOffered;                 ///< always, if there is none
    std::function<std::optional<int>()> secondsLeft; ///< of what its building is working on

    std::string caption() const;
    bool isPresent() const;
};

constexpr int menuTabCount = 3;

/// From left to right. The tabs are 0 offers, 1 the army's buildings, 2 all else.
std::span<const MenuEntry> menuEntriesOf(int tab);
