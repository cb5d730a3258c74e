#pragma once

#include "launcher/config/Deployment.h"

#include <string>

/// What the client writes first on every connection, ahead of all frames.
struct LoginLine {
    std::string userId;
    std::string secret;
    int version = 0;

    /// Tells a gateway in front of the server where to pass the connection on to.
    static std::string preamble(const std::string& host, int port);

    /// "a,USER,SECRET,VERSION"
    std::string text() const;
    /// The text behind its length.
    std::string bytes() const;
};

/// A reconnect logs in with one of these in place of the session's own secret. Client and server share the settings.
struct ReconnectSecrets {
    std::string usual = Deployment::setting("reconnectSecret");
    std::string byHand = Deployment::setting("reconnectSecretByHand");
};
