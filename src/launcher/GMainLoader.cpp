/*
 * Takes the launcher from its arrival on the stage to the hand-over, as a chain in which a
 * finished step starts the next, often from a callback or event. The stage set-up leads to the
 * logos and the scene engine. A ready engine leads through configuration, language pack, addresses
 * and version check to `startPlatformLogin`. After the login `loadCachedFiles` picks the chain up
 * again, and `initialize` ends it by dispatching `handsOver`. The steps share `cfg`, which must be
 * set before `loadLanguagePack`, and `flashVars`, which gathers what the listener of `handsOver`
 * may read.
 */
#include "launcher/GMainLoader.h"

#include "core/LocalUnity.h"
#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "core/global/Screen.h"
#include "core/rules/Values.h"
#include "core/tables/XMLParser.h"
#include "core/text/Locales.h"
#include "core/util/ApplicationInfoDesc.h"
#include "launcher/GlobalConfig.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/cache/ConfigCache.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/config/ConfigXmlLanguage.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "launcher/operator/TalkingDataGameData.h"
#include "launcher/operator/TalkingDataManager.h"
#include "launcher/screens/ExitGameTool.h"
#include "launcher/screens/ScreenSelfadapt.h"
#include "launcher/web/AddressInfo.h"
#include "launcher/web/VersionInfo.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Random.h"
#include "platform/layout/Layouts.h"
#include "platform/scene/Scene.h"
#include "platform/storage/StoredRecord.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"
#include "ui/GameExitPlatform.h"
#include "ui/ScaleManager.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

constexpr const char* switchFile = "switchConfig.xml";
// `loadFailNum` starts at 1 and is compared before it is raised, so failures 1 to 4 each start
// another try and the fifth ends them: five requests in all.
constexpr int MaxTryNum = 5; ///< of the switch file
constexpr Duration DelayTime = 1s;
constexpr int loadingTipCount = 15;

// Writes only when the stored version differs, so an unchanged configuration leaves the record
// untouched.
void recordVersion(const ConfigDecoder& configuration) {
    StoredRecord& record = StoredRecord::named(configuration.name);
    if (record.get("version") != configuration.version)
        record.set("version", configuration.version);
}

} // namespace

// A null configuration is valid: `onEngineReady` takes it as the sign to fetch one. Nothing else
// starts here, because the later steps need `stage()`.
GMainLoader::GMainLoader(std::shared_ptr<ConfigDecoder> configuration) : cfg(std::move(configuration)) {
    setName("launcher");
    addEventListener(addedToStage, this, &GMainLoader::onAddedToStage);
}

// ---- Stage, logos and scene engine ----

void GMainLoader::onAddedToStage() {
    // Coming on the stage a second time must not run the whole start again.
    removeEventListener(addedToStage, this, &GMainLoader::onAddedToStage);
    // Comes first because later steps read the switches it sets, such as `DynamicAddressOn` in
    // `requestAddresses`.
    GlobalConfig::init();
    TalkingDataManager::getInstance().init();
    Clock::setFrameRate(60);
    Device::keepAwake();
    GLOBAL::_mainLoader = this;
    GLOBAL::_stage = stage();
    fitToScreen();
    // Closing the window would otherwise end the program at once; `gameExit` first gives the base
    // a chance to be saved.
    stage()->addEventListener(Stage::closing, this, [this](Event& closing) {
        closing.preventDefault();
        gameExit();
    });

    // The order sets the depth: windows and the waiting indicator in `loginLayer` lie above the
    // logos.
    addChild(backGroundLayer);
    addChild(loginLayer);
    WindowManager::getInstance().setLayer(loginLayer);
    showCompanyLogo();
}

/// From here on the launcher's coordinates are those of the design.
void GMainLoader::fitToScreen() {
    const Size screen = Device::screenSize();
    // Sorting the sides gives landscape values however the device is held: 1080 by 1920 and 1920
    // by 1080 both give a long side of 1920 and a short one of 1080. The braces matter too, since
    // `std::minmax` on a list returns values, while on two temporaries it would return dangling
    // references.
    const auto [shortSide, longSide] = std::minmax({int(screen.width), int(screen.height)});
    const Size design = ScreenSelfadapt::getAdaptScreen(longSide, shortSide);
    GLOBAL::_useMaterialSize = design;
    GLOBAL::_gameSize = {0, 0, design.width, design.height};
    GLOBAL::_gameTargetSize = {0, 0, double(longSide), double(shortSide)};
    LocalUnity::instance.setSize(longSide, shortSide);
    ScaleManager::getInstance().engineScale(*this);
}

void GMainLoader::showCompanyLogo() {
    MovieClip* companyLogo = &backGroundLayer->addChild(Layouts::make("LOGO_BACKGROUND"));
    // The logo stands for a second and fades for another. The engine starts only in the completion
    // callback, so the road waits for the whole animation.
    Tween::to(this, companyLogo, 1s).alpha(0).delay(1s).onComplete([this, companyLogo] {
        companyLogo->removeFromParent();
        showGameLogo();
        showVersion();
        startEngine();
    });
}

void GMainLoader::showGameLogo() {
    const auto logo = Layouts::make("LOGIN_BACKGROUND");
    logo->get<TextField>("tip_tf").setText("");
    // Index 0 puts the picture beneath anything already in the layer, so it can't hide the version
    // text.
    backGroundLayer->addChildAt(logo, 0);
}

void GMainLoader::showVersion() {
    std::string version = ConfigXmlLanguage::getLanguage("appVersion");
    // A lookup that returns the key itself counts as having no text; the application's own version
    // number then takes its place.
    if (version == "appVersion")
        version = ApplicationInfoDesc::NativeInfo().versionNumber;
    auto& field = backGroundLayer->add<TextField>(Size{300, 20}, TextFormat{.color = 0xffffff, .wordWrap = true});
    field.setName("versionTxt");
    field.setAutoSize(AutoSize::Left);
    field.setText("version: " + version);
    ScaleManager::getInstance().keepShape(field);
}

void GMainLoader::startEngine() {
    Scene& scene = Scene::getInstance();
    // Both listeners are in place before `start`, so an outcome reported during that call is not
    // missed.
    scene.addEventListener(Scene::initialised, this, &GMainLoader::onEngineReady);
    scene.addEventListener(Scene::failed, this, &GMainLoader::onEngineFailed);
    scene.start(*stage());
}

// The road ends here: the panel gets no button listener and no further step is started.
void GMainLoader::onEngineFailed() {
    showPanel("engineFailure");
}

void GMainLoader::onEngineReady() {
    content = Scene::getInstance().root().addChild(SceneNode::create("content"));
    if (!cfg)
        return loadConfiguration();
    // Exit control is set up only when the launcher sits inside another parent, and only with a
    // configuration handed in, since the fetching path has returned above.
    if (parent() != stage())
        ExitGameTool::startExitControl(cfg, *parent());
    loadLanguagePack();
}

// ---- Configuration, texts and addresses ----

void GMainLoader::loadConfiguration() {
    // Also the step that the retry alert repeats, so everything in it must bear running more than
    // once.
    PlayerGuideLog::getInstance().log("loadConfig", "start");
    for (const auto& [name, value] : Device::launchParameters())
        flashVars[name] = value;
    // An absent or empty launch parameter falls back to the default name; a given one wins.
    if (textAt(flashVars, "dynamicConfig").empty())
        flashVars["dynamicConfig"] = "config.xml";
    startWaiting();
    // Runs before the request starts, so that even an immediate answer finds a timer to stop. When
    // it fires, it only shows the alert and does not cancel the request.
    _patience.once(ConfigRequest::patience,
                   [this] { offerRetry("failedToConnectServer", &GMainLoader::loadConfiguration); });
    _configurationRequest.start(textAt(flashVars, "dynamicConfig"),
                                std::bind_front(&GMainLoader::onConfiguration, this));
}

void GMainLoader::onConfiguration(std::shared_ptr<ConfigDecoder> configuration) {
    cfg = std::move(configuration);
    _patience.stop();
    // An answer can come after the patience ran out. The retry alert is then open, and its button
    // would load the configuration a second time.
    WindowManager::getInstance().closeWindow(WindowManager::AlertWindow);
    PlayerGuideLog::getInstance().log("loadConfig", "finish");
    recordVersion(*cfg);
    loadLanguagePack();
}

void GMainLoader::loadLanguagePack() {
    startWaiting();
    // A language pack that is already set up keeps its language; the configuration decides only
    // the first time.
    if (!Locales::_setup)
        Locales::lang = cfg->lang;
    // The callback holds the launcher weakly, so it does nothing if the launcher is gone by then.
    Locales::Setup([launcher = Weak(this)] {
        if (launcher)
            launcher->requestAddresses();
    });
}

void GMainLoader::requestAddresses() {
    // Shared by both paths: with fixed addresses it runs at once, with dynamic ones after they
    // arrive. The switch file is requested only then because its address may depend on them.
    const auto goOn = [this] {
        loadSwitches();
        checkVersion();
    };
    if (!GlobalConfig::DynamicAddressOn)
        return goOn();
    AddressInfo::RequestWebSites(
        this, goOn, [this](int code) { offerRetry(failureTextKey(code), &GMainLoader::requestAddresses); });
}

/// Nothing waits for the switches.
void GMainLoader::loadSwitches() {
    _switches.addEventListener(BulkLoader::entryFailed, this, [this] {
        if (loadFailNum++ < MaxTryNum)
            Clock::after(DelayTime, this, [this] { _switches.start(); });
    });
    _switches.add(switchFile, EnvironmentParameter::SwitchXmlUrl(), Http::Caches::Bypass);
    _switches.start();
}

// Parses the file's text anew at each call. A missing file, unreadable XML, an unknown key or an
// absent `isOn` all give false, as pugixml's empty nodes and attributes read as 0. The value must
// be a number: "1" is on, while "0" and "true" are off.
bool GMainLoader::isSwitchOn(const std::string& key) const {
    const std::string* text = _switches.content(switchFile);
    const auto document = text ? XMLParser::parse(*text) : std::nullopt;
    if (!document)
        return false;
    const auto row = document->document_element().find_child_by_attribute("switchConfig", "key", key.c_str());
    return row.attribute("isOn").as_int() != 0;
}

// Outside iOS the login starts without a version check. `startPlatformLogin` also passes this
// method on as a callback, so it can run more than once.
void GMainLoader::checkVersion() {
    if (!EnvironmentParameter::isIos())
        return startPlatformLogin();
    VersionInfo::checkVersion(
        this, [this] { startPlatformLogin(); }, [this] { showUpdatePanel(); });
}

void GMainLoader::showUpdatePanel() {
    // The login is not started from here, so the player stays at this panel, and the waiting
    // animation has to go.
    endWaiting();
    showPanel("GENGXIN").get("gengxin_bt").addEventListener(MouseEvent::click, this, [] {
        Device::openWebAddress(VersionInfo::downLoadUrl);
    });
}

MovieClip& GMainLoader::showPanel(std::string_view symbol) {
    MovieClip& panel = loginLayer->addChild(Layouts::make(symbol));
    ScaleManager::getInstance().centre(panel, panel.bounds().size());
    return panel;
}

// ---- After the login ----

/// The server window is still open, and entering from it again would start a second game.
void GMainLoader::loadCachedFiles() {
    startWaiting(Cover::Yes);
    // Set before `loadCacheConfig`, which may need it as soon as it finishes.
    ConfigCache::setLoadFunc([launcher = Weak(this)] {
        if (launcher)
            launcher->initialize();
    });
    ConfigCache::loadCacheConfig();
}

void GMainLoader::initialize() {
    endWaiting();
    WindowManager::getInstance().closeWindowByName(WindowManager::ServerLoginWindow);
    WindowManager::getInstance().closeWindowByName(WindowManager::ServerChooseWindow);
    PlayerGuideLog::getInstance().sendPhoneInfo();
    // Removes the logo picture and the version text together; the layer itself stays on the stage.
    backGroundLayer->removeChildren();
    showLoadingScreen();
    tellStatisticsWhoPlays();
    // Must stay last: listeners of `handsOver` should find the windows closed and `preloader` in
    // place.
    handOver();
}

void GMainLoader::tellStatisticsWhoPlays() {
    TalkingDataManager& statistics = TalkingDataManager::getInstance();
    statistics.setAccount(TalkingDataConst::account_id, BASE::_loginID);
    statistics.setAccount(TalkingDataConst::account_type, textAt(TalkingDataGameData::loginData, "source"));
    statistics.setAccount(TalkingDataConst::account_name, textAt(TalkingDataGameData::loginData, "openid"));
    statistics.setAccount(TalkingDataConst::account_gameServer,
                          ServerInfo::getServerNameByServerId(ServerInfo::getNowServerId()));
}

void GMainLoader::showLoadingScreen() {
    // Added to the launcher itself after both layers, so it covers them. `preloader` is only a
    // weak reference; the display list keeps the screen alive.
    preloader = &addChild(Layouts::make("myLoading"));
    preloader->setName("preloader");
    preloader->get<TextField>("loadingTxt").setHtmlText(Locales::Get("loadAsset") + " 0%");
    // The tips count from 1, so a draw of 0 gives `loadingInfo_1` and one of 14 gives
    // `loadingInfo_15`.
    const int tip = 1 + Random::shared().below(loadingTipCount);
    preloader->get<TextField>("tip_tf").setText(Locales::Get("loadingInfo_" + std::to_string(tip)));
    preloader->get("progressbar.bar").setWidth(0);
}

void GMainLoader::handOver() {
    // These values replace launch parameters of the same name, and must be set before the event,
    // whose listeners read them through `launchValues`.
    flashVars["baseURL"] = cfg->baseURL;
    flashVars["storageURL"] = cfg->storageURL;
    flashVars["soundPathURL"] = cfg->soundPathURL;
    flashVars["mapURL"] = cfg->mapURL;
    flashVars["currency"] = GLOBAL::CURRENCY_FBC;
    dispatchEvent(handsOver);
}

void GMainLoader::gameExit() {
    GameExitPlatform::exitGame();
}

// Callers get a usable reference even before the launcher exists or has read its configuration.
// Don't keep it: a later call may refer to another object.
const ConfigDecoder& GLOBAL::configuration() {
    static const ConfigDecoder none{pugi::xml_document()};
    return _mainLoader && _mainLoader->cfg ? *_mainLoader->cfg : none;
}
