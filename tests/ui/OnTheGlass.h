#pragma once

#include "core/Action.h"
#include "game/Connections.h"
#include "harness/Player.h"
#include "platform/text/TextField.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

/// A player in front of the game's empty layers, with the language pack loaded and the tutorial behind them.
class OnTheGlass : public testing::Test {
protected:
    explicit OnTheGlass(platform::Size screen = {960, 640}) : player(screen) {
        Samples::setStage();
        connectRooms();
    }

    std::string textOf(std::string_view path) { return player.textOf(path); }
    /// An action that leaves a word in `story`.
    Action tell(std::string word) {
        return [this, word] { story.push_back(word); };
    }

    harness::Player player;
    WindowManager& windows = WindowManager::getInstance();
    std::vector<std::string> story;
};
