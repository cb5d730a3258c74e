#pragma once

#include "launcher/config/ConfigRequest.h"
#include "platform/display/MovieClip.h"
#include "platform/foundation/Json.h"
#include "platform/network/BulkLoader.h"
#include "platform/time/Clock.h"

#include <memory>
#include <string>
#include <string_view>

class ConfigDecoder;
struct WaitIndicator;

namespace platform {
class SceneNode;
}

/// The launcher: the first thing on the stage. It walks the road from the logos to the loading screen, hands over to
/// whoever started it (`game/GameModule.cpp`), and stays as the game's parent. Everyone reaches it through
/// `GLOBAL::_mainLoader`.
///
/// GMainLoader.cpp has the road before and after the login, GMainLoaderLogin.cpp the login, and GMainLoaderWaiting.cpp
/// what the player sees while a step takes its time.
class GMainLoader : public platform::Sprite {
public:
    /// With a configuration from the outer launcher it fetches none of its own. It starts when it comes on the stage.
    explicit GMainLoader(std::shared_ptr<ConfigDecoder> configuration = nullptr);

    /// All that the game needs is there: it belongs beneath `loginLayer`.
    static constexpr platform::EventType<> handsOver{"handsOver"};
    const platform::Json& launchValues() const { return flashVars; }

    // ---- For the login windows ----

    /// Asks for the server list under the current login way, then goes on to `showServerLoginWindow`.
    void requestServerInfo();
    /// Lets the player choose a server; where there is no choice, enters the game.
    void showServerLoginWindow();
    /// Asks for the socket address of the chosen server and starts the game. A failure shows in the server window if
    /// that is open, and else in an alert that tries again.
    void enterGame();
    /// Logs in with a platform or social account. `extra` holds further form values.
    void loginBack(const std::string& openId, const std::string& token, const platform::Json& extra = {});

    // ---- For the whole game ----

    enum class Cover { No, Yes };
    /// Shows the waiting animation above everything; a cover beneath it dims the game and takes its input.
    void startWaiting(Cover cover = Cover::No);
    void endWaiting();
    /// The same with a cover, for the record of a request: `{.wait = &GMainLoader::cover}`.
    static const WaitIndicator cover;
    bool isWaiting() const { return waitingMovie && waitingMovie->parent(); }
    /// This edition shows no notice of the limit on play time.
    void showWallowtip(const std::string&) {}
    void gameExit();

    /// Whether the switch file has this switch on. All are off while that file is missing.
    bool isSwitchOn(const std::string& key) const;

    /// Shows the loading screen and hands over to the game root.
    void initialize();
    void showVersion();

    std::shared_ptr<ConfigDecoder> cfg;            ///< null until the configuration has been read
    platform::Weak<platform::MovieClip> preloader; ///< the loading screen, until the game root removes it
    std::shared_ptr<platform::SceneNode> content;  ///< where the map is drawn
    std::shared_ptr<platform::MovieClip> waitingMovie;

    /// Holds the logos and the version text.
    const platform::SpritePtr backGroundLayer = std::make_shared<platform::Sprite>();
    /// Holds the windows until the hand-over, and the waiting indicator for good.
    const platform::SpritePtr loginLayer = std::make_shared<platform::Sprite>();

private:
    using Step = void (GMainLoader::*)();

    void onAddedToStage();
    void fitToScreen();
    void showCompanyLogo();
    void showGameLogo();
    void startEngine();
    void onEngineFailed();
    void onEngineReady();
    void loadConfiguration();
    void onConfiguration(std::shared_ptr<ConfigDecoder> configuration);
    void loadLanguagePack();
    void requestAddresses();
    void loadSwitches();
    void checkVersion();
    void showUpdatePanel();
    platform::MovieClip& showPanel(std::string_view symbol);
    void loadCachedFiles();
    void showLoadingScreen();
    static void tellStatisticsWhoPlays();
    void handOver();

    void startPlatformLogin();
    void normalLogin();
    void socialLogin();
    void loginWithoutNetwork();
    void loginWithAccount();
    void askForPassword(std::string_view reasonKey = {});
    void loginAsGuest();
    void openFirstAccountWindow();
    void onServerListFailed(int code);
    void onSocialAccountRefused();
    void onSocketAddressFailed();

    /// For a player who got no answer: `HttpRequest::inputOutputError`, or 0.
    static const char* failureTextKey(int code);
    /// Ends the wait and tells the player; the alert's button takes the step again.
    void offerRetry(const std::string& textKey, Step step);

    platform::Json flashVars = platform::Json::object();
    platform::Weak<platform::DisplayObject> blockLayer;
    platform::BulkLoader _switches;
    int loadFailNum = 1;
    ConfigRequest _configurationRequest;
    platform::Timer _patience; ///< with the configuration
};

namespace GLOBAL {

inline platform::Weak<GMainLoader> _mainLoader;
/// The launcher's. Until it has been read, this is one that says nothing.
const ConfigDecoder& configuration();
inline bool _loaderRemoved = false;

} // namespace GLOBAL
