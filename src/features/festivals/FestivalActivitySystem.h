#pragma once

#include "features/festivals/rules/FestivalRules.h"
#include "net/WireList.h"

namespace wire {
class FestivalActivityInfo;
}

/// Which festivals are being held, as the base loads have told.
class FestivalActivitySystem {
public:
    /// A period that the list lacks stays as it was.
    static void setData(const WireList<wire::FestivalActivityInfo>& periods);
    static FestivalPeriod period(FestivalType type);

    // Whether a period runs at this second.
    static bool getIconState() { return isRunning(FestivalType::Icon); }
    static bool getRedPacketState() { return isRunning(FestivalType::RedPacket); }
    static bool getgxfcState() { return isRunning(FestivalType::WordExchange); }
    static bool getSnowState() { return isRunning(FestivalType::Snowman); }

    static inline bool isIconRewardState = false; ///< a reward waits

private:
    static bool isRunning(FestivalType type);
};
