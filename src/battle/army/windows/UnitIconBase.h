#pragma once

struct Obj_unitData;

namespace platform {
class MovieClip;
}

/// The card of a unit type in both research windows, an "academyWindow_unit".
class UnitIconBase {
public:
    /// Its level and its lock; while it is being researched, how far that is and what finishing costs.
    static void Setup(platform::MovieClip& card, const Obj_unitData& unit);
};
