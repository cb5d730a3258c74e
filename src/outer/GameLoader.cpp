#include "outer/GameLoader.h"

#include "launcher/GameSystemData.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/config/Deployment.h"
#include "outer/ModuleFiles.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/runtime/Module.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"

#include <sstream>

using namespace platform;

namespace {

constexpr int configurationTries = 3;
constexpr Duration configurationTimeout = 15s;

// What must be said even when the configuration, which has all other texts, is missing or not to be trusted.
constexpr const char* unreachableText = "The server cannot be reached. Please check your connection.";
constexpr const char* notGenuineText = "The game's files are damaged or have been altered, so they were not started.";
constexpr const char* cannotRunText = "This version of the game cannot be started on this computer.";
constexpr const char* retryCaption = "Try again";
constexpr const char* quitCaption = "Quit";

void quit() {
    Device::exit();
}

void measureScreen() {
    const Size screen = Device::screenSize();
    const auto [shortSide, longSide] = std::minmax(screen.width, screen.height);
    GameSystemData::_gameTargetSize = {0, 0, longSide, shortSide};
    const bool isUsualSize = longSide == 800 || longSide == 854;
    GameSystemData::_gameSize = isUsualSize ? GameSystemData::_gameTargetSize : Rect{0, 0, 800, 480};
}

double numberIn(const ConfigDecoder& cfg, const std::string& key) {
    return parseNumber(cfg.getLanguage(key)).value_or(0);
}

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

void removeStoredModule(const std::string& version) {
    for (const auto path : {ModuleFiles::module, ModuleFiles::signature, ModuleFiles::folder})
        Folders::removeStored(path(version));
}

} // namespace

GameLoader::GameLoader() {
    Stage::current().setColor(0x000000);
    Clock::setFrameRate(60);
    measureScreen();
    GameSystemData::assetURL = Deployment::address("assets/");
    _panel = &add<LoadingPanel>(GameSystemData::_gameTargetSize.size());

    _signature.addEventListener(PlimskProgressEvent::COMPLETE, this, &GameLoader::loadModule);
    _module.addEventListener(PlimskProgressEvent::COMPLETE, this, &GameLoader::onModule);
    _module.addEventListener(PlimskProgressEvent::PROGRESS, this, [this](const PlimskProgressEvent& progress) {
        _panel->showProgress(cfg->getLanguage("msg_loading"), progress);
    });
    for (PlimskLoad* load : {&_signature, &_module})
        load->addEventListener(PlimskProgressEvent::NETERROR, this, [this] { _panel->showTip(cfg->errorTip); });

    loadConfiguration();
    Stage::current().addEventListener(KeyboardEvent::keyDown, this, &GameLoader::onKeyDown);
    _forwarder.reportStart();
}

// ---- Which version ----

void GameLoader::loadConfiguration() {
    Http::send({.url = GameSystemData::assetURL + GameSystemData::configXmlUrl,
                .caches = Http::Caches::Bypass,
                .timeout = configurationTimeout},
               this, std::bind_front(&GameLoader::onConfiguration, this));
}

void GameLoader::onConfiguration(const Http::Result& result) {
    const auto decoded = result.isOk() ? ConfigDecoder::decode(result.body) : nullptr;
    if (!decoded || decoded->version.empty())
        return onConfigurationFailed();
    cfg = decoded;
    _panel->showSaying(cfg->getLanguage("randomTalk"));

    if (const auto linkedGame = Module::ofProgram().function<GameEntry>(gameEntryName))
        return startGame(linkedGame);
    checkVersion();
}

void GameLoader::onConfigurationFailed() {
    if (++_failedTries < configurationTries)
        return _backoff.retry([this] { loadConfiguration(); });
    _failedTries = 0;
    _backoff.reset();
    offerRetry(unreachableText, &GameLoader::loadConfiguration);
}

void GameLoader::checkVersion() {
    std::error_code absent;
    _isPackaged = cfg->version == FirstVersion &&
                  std::filesystem::file_size(Folders::application() / ModuleFiles::module(FirstVersion), absent) > 0 &&
                  !absent;
    if (_isPackaged)
        replaceText(*cfg, "appVersion", VersionCode);

    const Json lastStarted = StoredRecord::named(cfg->name).get("version");
    _isNewVersion = lastStarted != cfg->version;
    if (_isNewVersion && lastStarted.is_string())
        removeStoredModule(lastStarted);

    if (_isNewVersion && !_isPackaged)
        return askToDownload();
    loadSignature();
}

void GameLoader::askToDownload() {
    ask(replaceFirst(cfg->getLanguage("downLoadAlert"), "[size]", cfg->getLanguage("size")),
        {cfg->getLanguage("btn_ok"), [this] { loadSignature(); }}, cfg->getLanguage("btn_quxiao"));
}

// ---- The module ----

void GameLoader::loadSignature() {
    _signature.setInitdata({.path = ModuleFiles::signature(cfg->version), .webPrefix = webPrefix()});
    _signature.startLoad();
}

void GameLoader::loadModule() {
    _module.setInitdata({.path = ModuleFiles::module(cfg->version),
                         .webPrefix = webPrefix(),
                         .totalBytes = _isPackaged ? FirstMainSize : wholePart(numberIn(*cfg, "totalSize")),
                         .parts = _isPackaged ? 0 : wholePartInt(numberIn(*cfg, "partNum"))});
    _module.startLoad();
}

/// Every start comes through here, so a stored module is checked just like one that has only now arrived.
void GameLoader::onModule() {
    const std::string publicKey = fromBase64(Deployment::setting(keySetting)).value_or("");
    GameEntry entry = nullptr;
    try {
        entry = Module::load(_module.fileData(), _signature.fileData(), publicKey).function<GameEntry>(gameEntryName);
    } catch (const Module::NotGenuine& refusal) {
        warn(refusal.what());
        _signature.discard();
        _module.discard();
        _panel->clearProgress();
        return offerRetry(notGenuineText, &GameLoader::loadSignature);
    } catch (const std::runtime_error& error) {
        warn(error.what());
    }
    if (!entry)
        return offerRetry(cannotRunText, &GameLoader::loadSignature);
    startGame(entry);
}

void GameLoader::startGame(GameEntry entry) {
    if (_isNewVersion)
        StoredRecord::named(cfg->name).setAll({{"version", cfg->version}, {"oldversions", cfg->version}});
    Stage::current().removeEventListeners(this);
    _signature.clear();
    _module.clear();

    removeChildren();
    _forwarder.listenTo(*entry(this, textOf(*cfg).c_str()));
}

// ---- Questions ----

void GameLoader::onKeyDown(KeyboardEvent& key) {
    if (key.key != Key::Back)
        return;
    if (!cfg)
        return quit();
    key.preventDefault();
    if (!_exitAlert)
        _exitAlert = LauncherAlert::exitQuestion(*cfg);
    _exitAlert->showOn(*this);
}

void GameLoader::ask(const std::string& question, LauncherAlert::Choice confirm, const std::string& cancelCaption) {
    add<LauncherAlert>(question, std::move(confirm), LauncherAlert::Choice{cancelCaption, quit}).showOn(*this);
}

void GameLoader::offerRetry(const std::string& trouble, void (GameLoader::*step)()) {
    ask(trouble, {retryCaption, std::bind_front(step, this)}, quitCaption);
}

std::string GameLoader::webPrefix() const {
    return _isPackaged ? "" : GameSystemData::assetURL;
}
