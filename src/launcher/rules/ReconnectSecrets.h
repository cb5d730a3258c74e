#pragma once

#include "launcher/rules/Deployment.h"

/// A reconnect logs in with one of these in place of the session's own secret. An operator shares them with all its
/// clients, as settings. Where they are empty, the session's own goes on.
struct ReconnectSecrets {
    static constexpr const char* usualSetting = "reconnectSecret";
    static constexpr const char* byHandSetting = "reconnectSecretByHand";

    std::string usual = Deployment::setting(usualSetting);
    std::string byHand = Deployment::setting(byHandSetting);
};
