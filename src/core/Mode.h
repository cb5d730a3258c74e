#pragma once

#include <string_view>

/// Whose base the map holds, and what the player does there.
enum class Mode {
    None,    ///< before the login
    Build,   ///< the player's own base
    View,    ///< another player's base, looked at
    Attack,  ///< another player's base under attack; also arena and guild fights
    WmView,  ///< a computer base, looked at: campaign stage, NPC group, world boss or gem trial
    WmAttack ///< a computer base under attack
};

constexpr bool isAttack(Mode mode) {
    return mode == Mode::Attack || mode == Mode::WmAttack;
}
constexpr bool isView(Mode mode) {
    return mode == Mode::View || mode == Mode::WmView;
}
constexpr bool isComputerBase(Mode mode) {
    return mode == Mode::WmView || mode == Mode::WmAttack;
}

/// What the server calls it.
constexpr std::string_view nameOf(Mode mode) {
    constexpr std::string_view names[] = {"", "build", "view", "attack", "wmview", "wmattack"};
    return names[static_cast<int>(mode)];
}
