/*
 * Brings the game up once the launcher is done, and ties it to the device. takeOver puts the game
 * into the display tree, loads the bag tables and connects the listeners before Data runs, because
 * Data needs the stage and starts the traffic with the server. Data first spreads the launch
 * values over the globals, then builds the layers, starts the loading screen and opens the
 * communication. After that the game reacts to frames, the Back key, lost textures and going to
 * the background.
 */
#include "game/Tavelk.h"

#include "base/yard/EnterMode.h"
#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "core/global/Screen.h"
#include "core/global/Settings.h"
#include "core/global/TutorialProgress.h"
#include "core/rules/Values.h"
#include "core/sound/SOUNDS.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/MultiTouchUtil.h"
#include "features/store/BagCardItemConfig.h"
#include "features/store/BagExpansionData.h"
#include "game/Connections.h"
#include "game/Ticks.h"
#include "game/session/CommunicateWatcher.h"
#include "game/session/PlayerOnLine.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GMainLoader.h"
#include "launcher/cache/ConfigCache.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/rules/Deployment.h"
#include "net/ProtocolMgr.h"
#include "net/Transport.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/scene/Scene.h"
#include "ui/GameExitPlatform.h"
#include "ui/Layers.h"
#include "ui/debug/Stats.h"

using namespace platform;

namespace {

using Destination = std::pair<const char*, std::string*>;

// These are overwritten even when the launch value is empty. openid, openkey and pf are in the
// other table too, but with different variables as their destination.
constexpr Destination takenAlways[] = {
    {"openid", &GLOBAL::openId},      {"openkey", &GLOBAL::openKey},        {"pf", &GLOBAL::pf},
    {"pfkey", &GLOBAL::pfkey},        {"baseURL", &GLOBAL::_baseURL},       {"mapURL", &GLOBAL::_mapURL},
    {"currency", &GLOBAL::_currency}, {"storageURL", &GLOBAL::_storageURL}, {"soundPathURL", &GLOBAL::_soundPathURL},
};

/// Where these are given, they replace what the account server said.
constexpr Destination overrides[] = {
    {"coinserver", &GLOBAL::_coinServer},
    {"openid", &GLOBAL::_openid},
    {"openkey", &GLOBAL::_openkey},
    {"pf", &GLOBAL::_pf},
    {"server", &GLOBAL::_ip},
    {"uid", &BASE::_loginID},
    {"secret", &BASE::_secret},
};

// In these fields true means muted. The player's own choice stays in the stats, from which
// restoreSound takes it, so music he had turned off stays off on return.
void muteInBackground() {
    SOUNDS::setSoundStat({.music = true, .effects = true}, SOUNDS::Apply::No);
}

void restoreSound() {
    SOUNDS::setSoundStat({.music = GLOBAL::StatGet("mutemusic") == 1, .effects = GLOBAL::StatGet("mutesfx") == 1},
                         SOUNDS::Apply::No);
}

/// They came with the edition's files.
void takeBagTables() {
    // There is no text when the file is not in the cache; the table is then left as it was.
    if (const std::string* levels = ConfigCache::textOf(BagExpansionData::DatFileName))
        BagExpansionData::setConfigData(*levels);
    if (const std::string* items = ConfigCache::textOf(BagCardItemConfig::DatFileName))
        BagCardItemConfig::setConfigData(*items);
}

} // namespace

void Tavelk::takeOver(GMainLoader& launcher) {
    const auto game = std::make_shared<Tavelk>();
    // Taking the login layer's index puts the game directly below it, so the login stays on top.
    launcher.addChildAt(game, launcher.getChildIndex(*launcher.loginLayer));
    GMainDisplay::root = launcher.content.get();
    takeBagTables();
    connectRooms();
    game->lang = launcher.cfg->lang;
    game->Data(launcher.launchValues());
}

void Tavelk::Data(const Json& launchValues) {
    takeLaunchValues(launchValues);
    GLOBAL::_stage = stage();
    setMouseEnabled(false);
    buildLayersIn(*this);
    if (EnvironmentParameter::showStats)
        add<Stats>();
    addEventListener(enterFrame, this, [] { GLOBAL::TickFast(); });
    GLOBAL::SetupOnce();

    startLoader();
    Transport::Init(ProtocolMgr().GetPkgMap(), PlayerOnLine::getInstance());
    CommunicateWatcher::InitCommunication();
    listenToDevice();
    MultiTouchUtil::getInstance().multiSelectInit();
}

void Tavelk::takeLaunchValues(const Json& values) {
    GLOBAL::_fbdata = values;
    // The default has to come before the overrides, since coinserver may replace it.
    GLOBAL::_coinServer = Deployment::setting(Deployment::operatorAddress);
    for (const auto& [name, destination] : takenAlways)
        *destination = textAt(values, name);
    for (const auto& [name, destination] : overrides) {
        // An empty value leaves the destination alone: without a server given, _ip keeps what it
        // had.
        if (const std::string value = textAt(values, name); !value.empty())
            *destination = value;
    }
    // Text that yields 0 counts as no port, and the present one stays.
    if (const int port = toInt32(toNumber(textAt(values, "port"))); port != 0)
        GLOBAL::_port = port;
}

void Tavelk::listenToDevice() {
    stage()->addEventListener(KeyboardEvent::keyDown, this, &Tavelk::onKeyDown);
    stage()->addEventListener(Stage::contextCreated, this, &Tavelk::onContextCreated);
    Device::events().addEventListener(Device::deactivate, muteInBackground);
    Device::events().addEventListener(Device::activate, restoreSound);
}

/// The scene is still drawn while its textures are made anew. A second loss within that second needs no second rebuild.
void Tavelk::onContextCreated() {
    Scene& scene = Scene::getInstance();
    // Updating that is already off marks a rebuild under way.
    if (!scene.autoUpdate())
        return;
    scene.setAutoUpdate(false);
    GAssetManager::resumeTextures();
    Clock::after(1s, this, &GAssetManager::resumeCall);
}

/// The loading screen would cover the question, and nothing is lost yet by leaving without one.
void Tavelk::onKeyDown(KeyboardEvent& press) {
    // While the loading screen stands, the press is left to its default handling.
    if (press.key != Key::Back || !GLOBAL::_loaderRemoved)
        return;
    press.preventDefault();
    // During the tutorial the press is swallowed, but no question is asked.
    if (TUTORIAL::_completed)
        GameExitPlatform::askToExit();
}
