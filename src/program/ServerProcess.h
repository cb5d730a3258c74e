#pragma once

#include "server/Server.h"

#include <sys/types.h>

/// The game's own server in a process of its own, so that neither its work nor its disk holds up a frame. It ends with
/// this object or, however that ends, with this program; what it was sent until then is still carried out.
class ServerProcess {
public:
    /// `start` runs in the new process, and the server that it gives becomes the operator of this one. To be called
    /// before the program uses the network or has threads. Throws what `start` throws: `server::RecordsUnavailable`, or
    /// another `std::runtime_error`.
    explicit ServerProcess(const std::function<std::unique_ptr<server::Server>()>& start);
    ServerProcess(const ServerProcess&) = delete;
    ~ServerProcess();

    /// Not by this object's doing.
    bool hasBrokenDown() const;

private:
    int _line = -1; ///< its end tells either process of the other's
    pid_t _process = 0;
};
