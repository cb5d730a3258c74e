/*
 * Creates the launcher at the bottom of the parent and lets the game take over once the launcher
 * hands over.
 */
#include "game/GameModule.h"

#include "core/GameSystemData.h"
#include "game/Tavelk.h"
#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/rules/Deployment.h"

using namespace platform;

Sprite* startTavelk(Sprite* parent, const char* configuration) {
    GameSystemData::assetURL = Deployment::address("assets/");
    const auto launcher = std::make_shared<GMainLoader>(configuration ? ConfigDecoder::decode(configuration) : nullptr);
    // A plain pointer, as a shared one would make the launcher own itself.
    launcher->addEventListener(GMainLoader::handsOver, [from = launcher.get()] { Tavelk::takeOver(*from); });
    parent->addChildAt(launcher, 0);
    return launcher.get();
}
