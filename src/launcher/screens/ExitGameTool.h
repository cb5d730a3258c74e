#pragma once

#include <memory>

class ConfigDecoder;

namespace platform {
class Sprite;
}

/// Inside the outer launcher, and until the loading screen goes, the back key asks before it ends the program.
class ExitGameTool {
public:
    /// The question shows in the holder, with the configuration's texts.
    static void startExitControl(std::shared_ptr<ConfigDecoder> configuration, platform::Sprite& questionHolder);
    /// Does nothing if it was not started.
    static void stopExitControl();
};
