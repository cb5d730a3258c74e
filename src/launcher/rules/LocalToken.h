#pragma once

#include "launcher/rules/Deployment.h"
#include "platform/foundation/Crypto.h"

/// What a guest's login sends beside its local id. The account server works it out the same way.
inline std::string localToken(const std::string& openid) {
    return platform::md5(openid + Deployment::setting("localTokenSuffix"));
}
