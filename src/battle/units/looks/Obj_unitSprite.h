#pragma once

#include "platform/scene/Texture.h"

#include <string_view>

/// The pictures of one unit type: a row for each pose of standing, walking and firing, in this order, and in each row
/// a frame for every direction.
struct Obj_unitSprite {
    enum class Atlas { Common, Planes, Heroes, Added };
    struct Rows {
        int idle = 1, move = 0, fire = 0;
    };

    /// Null for a type without pictures.
    static const Obj_unitSprite* of(int type);
    static bool leavesRemains(int type);
    /// Its body or wreck; null if it leaves none.
    static platform::TexturePtr remainsOf(int type);
    /// Those of aircraft and heroes. They come back when they are next needed.
    static void releaseRareAtlases();

    /// Rows count from 1, frames from 0.
    int getFrame(double angle, int row) const;
    /// A frame beyond the last shows the last.
    const platform::TexturePtr& texture(int frame) const;

    int _unitType;
    std::string_view _stem; ///< "Sniper" has the textures "Sniper (1)", "Sniper (2)", ...
    Atlas _atlas;
    platform::Size _frame;
    int _frameCount;
    int _loopLength;         ///< directions
    platform::Point _center; ///< the pixel of a frame that stands on the unit's position
    double _shootY;          ///< how far the muzzle is below half the frame's height, or below an aircraft
    Rows _rows;
    int _animSkip; ///< steps for which a standing or walking row shows
    platform::Size _clickSize;
};
