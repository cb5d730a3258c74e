#pragma once

#include "launcher/rules/Deployment.h"

/// A reconnect logs in with one of these in place of the session's own secret. Client and server share the settings.
struct ReconnectSecrets {
    std::string usual = Deployment::setting("reconnectSecret");
    std::string byHand = Deployment::setting("reconnectSecretByHand");
};
