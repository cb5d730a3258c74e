/*
 * Brings the program from its start to a running game. The constructor prepares the screen and
 * asks for the configuration, whose version decides whether the module comes from the installation
 * or from the web. The signature is loaded first, its completion starts the load of the module,
 * and that one's completion leads to the check and the start. Trouble on the way ends in a tip or
 * a question, and a retry begins again with the configuration. A game linked into the program
 * skips all steps between configuration and start.
 */
#include "outer/GameLoader.h"

#include "core/GameSystemData.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/rules/Deployment.h"
#include "launcher/rules/ModuleFiles.h"
#include "launcher/screens/ExitGameTool.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Signature.h"
#include "platform/foundation/Strings.h"
#include "platform/runtime/Module.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"

#include <sstream>

using namespace platform;

namespace {

// What must be said even when the configuration, which has all other texts, is not to be trusted.
constexpr const char* noKeyText =
    "This copy of the game has no key with which to check its files, so it cannot start them.";
constexpr const char* notGenuineText = "The game's files are damaged or have been altered, so they were not started.";
constexpr const char* cannotRunText = "This version of the game cannot be started on this computer.";
constexpr const char* retryCaption = "Try again";
constexpr const char* quitCaption = "Quit";

void quit() {
    Device::exit();
}

/// Empty unless the settings hold one of the right form.
std::string publicKey() {
    // Text that is not Base64 and a key of the wrong length both come out empty, so the caller
    // needs only one test.
    const std::string key = fromBase64(Deployment::setting(GameLoader::keySetting)).value_or("");
    return key.size() == Signature::keySize ? key : "";
}

void measureScreen() {
    const Size screen = Device::screenSize();
    // The longer side counts as the width, however the device is held: 480 by 800 becomes 800 wide
    // and 480 high.
    const auto [shortSide, longSide] = std::minmax(screen.width, screen.height);
    GameSystemData::_gameTargetSize = {0, 0, longSide, shortSide};
    // A long side of 854 keeps the screen's own size for the game, while one of 1280 gives it 800
    // by 480.
    const bool isUsualSize = longSide == 800 || longSide == 854;
    GameSystemData::_gameSize = isUsualSize ? GameSystemData::_gameTargetSize : Rect{0, 0, 800, 480};
}

double numberIn(const ConfigDecoder& cfg, const std::string& key) {
    return parseNumber(cfg.getLanguage(key)).value_or(0);
}

// Changes the parsed document in place, and `textOf` later writes that same document out for the
// game. A key without a row is not added.
void replaceText(ConfigDecoder& cfg, std::string_view key, const char* text) {
    for (const pugi::xml_node row : cfg._data.document_element().child("language").children("ln")) {
        if (row.attribute("name").value() == key)
            row.attribute("value").set_value(text);
    }
}

std::string textOf(const ConfigDecoder& cfg) {
    std::ostringstream text;
    cfg._data.save(text);
    return text.str();
}

bool isInstalled(const std::string& version) {
    // A module without its signature could not be checked, so both files have to be there.
    return Files::hasContent(Folders::application() / ModuleFiles::module(version)) &&
           Files::hasContent(Folders::application() / ModuleFiles::signature(version));
}

/// Also those that were never started, or never came whole.
void removeStoredModulesBut(const std::string& version) {
    std::error_code ignored;
    // If the folder does not exist yet, the error code keeps this from throwing, and there is
    // nothing to walk.
    for (const auto& entry : std::filesystem::directory_iterator(Folders::storage() / ModuleFiles::root, ignored)) {
        if (entry.path().filename() != version)
            std::filesystem::remove_all(entry, ignored);
    }
}

} // namespace

GameLoader::GameLoader() {
    Stage::current().setColor(0x000000);
    Clock::setFrameRate(60);
    // Has to come before the panel, which takes its size from `_gameTargetSize`.
    measureScreen();
    GameSystemData::assetURL = Deployment::address("assets/");
    _panel = &add<LoadingPanel>(GameSystemData::_gameTargetSize.size());

    _signature.addEventListener(PlimskProgressEvent::COMPLETE, this, &GameLoader::loadModule);
    _module.addEventListener(PlimskProgressEvent::COMPLETE, this, &GameLoader::onModule);
    _module.addEventListener(PlimskProgressEvent::PROGRESS, this, [this](const PlimskProgressEvent& progress) {
        _panel->showProgress(cfg->getLanguage("msg_loading"), progress);
    });
    // `cfg` is read without a test because both loads start only after `onConfiguration` has set
    // it.
    for (PlimskLoad* load : {&_signature, &_module})
        load->addEventListener(PlimskProgressEvent::NETERROR, this, [this] { _panel->showTip(cfg->errorTip); });

    loadConfiguration();
    _forwarder.reportStart();
}

// ---- Which version ----

void GameLoader::loadConfiguration() {
    _configurationRequest.start(ModuleFiles::configXmlUrl, std::bind_front(&GameLoader::onConfiguration, this));
    // The timer only asks and does not stop the request, so a configuration that still comes late
    // takes the question away and goes on.
    _patience.once(ConfigRequest::patience, [this] {
        ask(ConfigRequest::unreachableText, {ConfigRequest::reconnectCaption, [this] { loadConfiguration(); }},
            quitCaption);
    });
}

void GameLoader::onConfiguration(std::shared_ptr<ConfigDecoder> configuration) {
    // Returns before `_patience` is stopped, so the timer still brings up its question. A `cfg`
    // from an earlier round stays in place.
    if (configuration->version.empty())
        return warn("the configuration names no usable version"); // to the player it has not come
    cfg = std::move(configuration);
    _patience.stop();
    withdrawQuestion();
    ExitGameTool::startExitControl(cfg, *this);
    _panel->showSaying(cfg->getLanguage("randomTalk"));

    // A linked game needs no file, so neither key nor version is looked at, and `_isNewVersion`
    // stays false.
    if (const auto linkedGame = Module::ofProgram().function<GameEntry>(gameEntryName))
        return startGame(linkedGame);
    // Tested before anything is fetched, since `onModule` could do nothing with a module that it
    // cannot check.
    if (publicKey().empty()) {
        warn(std::string("the setting ") + keySetting + " holds no Ed25519 public key in Base64");
        return _panel->showTip(noKeyText);
    }
    checkVersion();
}

void GameLoader::checkVersion() {
    // If the configuration names another version, the installed copy is not used, even if it is
    // whole.
    _isPackaged = cfg->version == FirstVersion && isInstalled(FirstVersion);
    if (_isPackaged)
        replaceText(*cfg, "appVersion", VersionCode);

    // Compared with what `startGame` stored, so a version that was fetched but never started still
    // counts as new.
    _isNewVersion = StoredRecord::named(cfg->name).get("version") != cfg->version;
    if (_isNewVersion)
        removeStoredModulesBut(cfg->version);

    if (_isNewVersion && !_isPackaged && !_mayDownload)
        return askToDownload();
    loadSignature();
}

void GameLoader::askToDownload() {
    const auto agree = [this] {
        _mayDownload = true;
        loadSignature();
    };
    ask(replaceFirst(cfg->getLanguage("downLoadAlert"), "[size]", cfg->getLanguage("size")),
        {cfg->getLanguage("btn_ok"), agree}, cfg->getLanguage("btn_quxiao"));
}

// ---- The module ----

void GameLoader::loadSignature() {
    _signature.setInitdata({.path = ModuleFiles::signature(cfg->version), .webPrefix = webPrefix()});
    _signature.startLoad();
}

void GameLoader::loadModule() {
    // The packaged copy has its size from the program and 0 parts. Otherwise both come from the
    // configuration, where a text that is no number counts as 0.
    _module.setInitdata({.path = ModuleFiles::module(cfg->version),
                         .webPrefix = webPrefix(),
                         .totalBytes = _isPackaged ? FirstMainSize : wholePart(numberIn(*cfg, "totalSize")),
                         .parts = _isPackaged ? 0 : wholePartInt(numberIn(*cfg, "partNum"))});
    _module.startLoad();
}

/// Every start comes through here, so a stored module is checked just like one that has only now arrived.
void GameLoader::onModule() {
    GameEntry entry = nullptr;
    try {
        entry = Module::load(_module.fileData(), _signature.fileData(), publicKey()).function<GameEntry>(gameEntryName);
    } catch (const Module::NotGenuine& refusal) {
        warn(refusal.what());
        // Both go, since either may be the wrong one, and a retry with the same bytes would be
        // refused again.
        _signature.discard();
        _module.discard();
        return offerRetry(notGenuineText);
    } catch (const std::runtime_error& error) {
        // Goes on with `entry` still null, so the test below offers the retry; here the files are
        // kept.
        warn(error.what());
    }
    if (!entry)
        return offerRetry(cannotRunText);
    startGame(entry);
}

/// From the configuration on: by now the server may offer another version, or this one in other parts.
void GameLoader::offerRetry(const std::string& trouble) {
    _panel->clearProgress();
    ask(trouble, {retryCaption, [this] { loadConfiguration(); }}, quitCaption);
}

void GameLoader::startGame(GameEntry entry) {
    // Stored only now, so a version whose download or check failed is still new at the next start.
    if (_isNewVersion)
        StoredRecord::named(cfg->name).setAll({{"version", cfg->version}, {"oldversions", cfg->version}});
    ExitGameTool::stopExitControl();
    _signature.clear();
    _module.clear();

    // Has to come before `entry`, which receives this object as the parent: afterwards it would
    // remove the game as well.
    removeChildren();
    // The text is a temporary that lasts only to the end of this statement, so the game must copy
    // what it wants to keep.
    _forwarder.listenTo(*entry(this, textOf(*cfg).c_str()));
}

// ---- Questions ----

void GameLoader::ask(const std::string& question, LauncherAlert::Choice confirm, const std::string& cancelCaption) {
    withdrawQuestion();
    _question = &add<LauncherAlert>(question, std::move(confirm), LauncherAlert::Choice{cancelCaption, quit});
}

void GameLoader::withdrawQuestion() {
    // The pointer is weak, so an alert that has already gone is left alone.
    if (_question)
        _question->removeFromParent();
}

std::string GameLoader::webPrefix() const {
    // Signature and module share this prefix, so the two come from the same place.
    return _isPackaged ? "" : GameSystemData::assetURL;
}
