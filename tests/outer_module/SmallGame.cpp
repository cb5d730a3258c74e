// A module of a few kilobytes with the game's entry point, for the tests of the outer launcher.

#include "game/GameModule.h"
#include "platform/display/Sprite.h"
#include "platform/text/TextField.h"

#include <cstdlib>

namespace {

/// Runs as soon as the system loads the module, before anything in it is called.
const int mark = setenv("SMALL_GAME_WAS_LOADED", "yes", 1);

} // namespace

/// It shows the configuration that it was given.
platform::Sprite* startTavelk(platform::Sprite* parent, const char* configuration) {
    auto& game = parent->add<platform::Sprite>();
    game.setName("smallGame");
    auto& text = game.add<platform::TextField>();
    text.setName("configuration");
    text.setText(configuration);
    return &game;
}
