#pragma once

#include "platform/foundation/Json.h"

/// What analytics may know of the login.
class TalkingDataGameData {
public:
    /// The arguments of the last socket-address request, without its token.
    static inline platform::Json loginData;
};
