#pragma once

#include "game/GameModule.h"
#include "launcher/LauncherAlert.h"
#include "launcher/config/ConfigRequest.h"
#include "outer/EventForwarder.h"
#include "outer/LoadingPanel.h"
#include "outer/PlimskLoad.h"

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
    void onConfiguration(std::shared_ptr<ConfigDecoder> configuration);
    void checkVersion();
    void askToDownload();

    void loadSignature();
    void loadModule();
    void onModule();
    void offerRetry(const std::string& trouble);
    void startGame(GameEntry entry);

    /// In place of an earlier question. The other button leaves the program.
    void ask(const std::string& question, LauncherAlert::Choice confirm, const std::string& cancelCaption);
    void withdrawQuestion();
    std::string webPrefix() const;

    platform::Weak<LoadingPanel> _panel;
    platform::Weak<LauncherAlert> _question;
    ConfigRequest _configurationRequest;
    platform::Timer _patience;

    bool _isPackaged = false;
    bool _isNewVersion = false; ///< not the one that was started last
    bool _mayDownload = false;  ///< the player has agreed, and is not asked again in this run
    PlimskLoad _signature, _module;
    EventForwarder _forwarder;
};
