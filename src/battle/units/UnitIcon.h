#pragma once

#include "platform/display/Sprite.h"

/// The portrait of a unit type in a slot of a window. A small spinner shows until the picture has come.
class UnitIcon : public platform::Sprite {
public:
    enum class Portrait {
        LockedUntilResearched, ///< grey on the own base while the academy has not unlocked the unit
        Plain
    };

    /// The path of its plain portrait; empty for a type that does not exist.
    static std::string pictureOf(int unitType);

    explicit UnitIcon(platform::Size size);

    /// Costs nothing if that picture shows already.
    void Setup(int unitType, Portrait portrait = Portrait::LockedUntilResearched);
    void clear();

    platform::Rect bounds() const override { return {0, 0, _size.width, _size.height}; }

private:
    platform::Size _size;
    std::string _path; ///< of the picture
};
