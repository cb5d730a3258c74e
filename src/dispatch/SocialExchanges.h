#pragma once

#include "core/NotBuiltYet.h"

namespace wire {
class RceAskContinueLandGift;
}

/// Friends, gifts, notices, chat and membership.
class SocialExchanges {
public:
    static void requestGetloginGift(const wire::RceAskContinueLandGift&) {
        notBuiltYet("CommunicateWatcher::requestGetloginGift");
    }
};
