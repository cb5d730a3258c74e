#pragma once

#include "launcher/GameModule.h"
#include "launcher/LauncherAlert.h"
#include "outer/EventForwarder.h"
#include "outer/LoadingPanel.h"
#include "outer/PlimskLoad.h"
#include "platform/display/InputEvents.h"
#include "platform/time/Backoff.h"

class ConfigDecoder;

/// The outer launcher: learns from the configuration which version of the game module is current, fetches it unless
/// it is here, checks its signature and starts it. Then it is only the game's parent, and passes its events on.
///
///     stage.add<GameLoader>();
class GameLoader : public platform::Sprite {
public:
    /// The copy of the module that may be installed with the program: its version, its size, and what the player reads.
    static constexpr const char* FirstVersion = "global_en_7.1.0";
    static constexpr std::int64_t FirstMainSize = 28629738;
    static constexpr const char* VersionCode = "7.1.0";
    /// The setting that holds the public key of the module's maker, in Base64. Without it no module is loaded.
    static constexpr const char* keySetting = "moduleKey";

    GameLoader();

    std::shared_ptr<ConfigDecoder> cfg; ///< null until the configuration has come

private:
    void loadConfiguration();
    void onConfiguration(const platform::Http::Result& result);
    void onConfigurationFailed();
    void checkVersion();
    void askToDownload();

    void loadSignature();
    void loadModule();
    void onModule();
    void startGame(GameEntry entry);

    void onKeyDown(platform::KeyboardEvent& key);
    /// The other button leaves the program.
    void ask(const std::string& question, LauncherAlert::Choice confirm, const std::string& cancelCaption);
    void offerRetry(const std::string& trouble, void (GameLoader::*step)());
    std::string webPrefix() const;

    platform::Weak<LoadingPanel> _panel;
    std::shared_ptr<LauncherAlert> _exitAlert;
    platform::Backoff _backoff;
    int _failedTries = 0;

    bool _isPackaged = false;
    bool _isNewVersion = false; ///< not the one that was started last
    PlimskLoad _signature, _module;
    EventForwarder _forwarder;
};
