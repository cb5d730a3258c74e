#pragma once

#include "platform/time/Clock.h"
#include "server/Server.h"

#include <sys/types.h>

/// For a process beside the game. Whoever wants to end them all means the game, which may still have to save.
void leaveSignalsToGame();

/// The game's own server in a process of its own, so that neither its work nor its disk holds up a frame. It ends with
/// this object or, however that ends, with this program; what it was sent until then is still carried out, unless it
/// has hung.
class ServerProcess {
public:
    /// More than a slow disk needs for the last records.
    static constexpr platform::Duration usualPatience = std::chrono::seconds(10);

    /// `start` runs in the new process. What it replaces of the deployment's settings is replaced here too. To be
    /// called before the program uses the network or has threads. Throws what `start` throws:
    /// `server::RecordsUnavailable`, or another `std::runtime_error`. `patience` is for the end of the process.
    explicit ServerProcess(const std::function<std::unique_ptr<server::Server>()>& start,
                           platform::Duration patience = usualPatience);
    ServerProcess(const ServerProcess&) = delete;
    ~ServerProcess();

    /// Not by this object's doing.
    bool hasBrokenDown() const;

private:
    int _line = -1; ///< its end tells either process of the other's
    pid_t _process = 0;
    platform::Duration _patience;
};
