#pragma once

#include <string>

/// The life of the session: verdict, cipher, data files, init, heartbeat, and what follows when the line fails.
class SessionExchanges {
public:
    static void requestInit();
    static void heartbeat();
    /// A heartbeat that runs already keeps its rhythm.
    static void startBeat();
    static void stopBeat();
    /// A halting box has told the player that the line is gone.
    static bool hasGivenUp();

protected:
    static void bindHandlers();
    /// The transport's status callback.
    static void connectStaus(const std::string& status);
};
