#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Json.h"

namespace platform {
class DisplayObject;
}

class ConvertFunc {
public:
    /// "?a=1&b=x%20y"; empty for a record without fields.
    static std::string transGetargToString(const platform::Json& parameters);
    /// Where an item's tip goes, in design units: right of the anchor with their tops level, if there is room.
    static platform::Point computeMcPos_BagCardTip(const platform::DisplayObject& anchor,
                                                   const platform::DisplayObject& tip);
    /// How long an item of one day still lasts, from when it was got by the game clock.
    static std::string convertTimeEndedDate(std::int64_t gotTime);
    /// True if the number, read as MMDD, is a day that some year has: 229 is one, 431 is not.
    static bool checkDateError(int monthAndDay);
};
