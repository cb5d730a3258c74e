#pragma once

#include "features/weapons/rules/Weapons.h"

namespace platform {
class Holder;
class MovieClip;
} // namespace platform

/// One cell of a bag, of a line-up or of the two compose slots.
class WeaponComponentGrid {
public:
    struct Look {
        std::optional<WeaponItemEntry> entry;
        bool isMarked = false; ///< it is picked, or can take what is picked
        bool isClosed = false;
        bool isEquipped = false;
        bool isInCompose = false;
        bool hasPicture = true;
    };

    explicit WeaponComponentGrid(platform::MovieClip& clip);

    void show(const Look& look);
    void hideComposeMark();

    platform::MovieClip& clip() const { return *_clip; }
    const std::optional<WeaponItemEntry>& data() const { return _data; }
    platform::Holder& holder() const;
    /// False while the picture is still on its way.
    bool showsPicture() const;

private:
    platform::MovieClip* _clip;
    std::optional<WeaponItemEntry> _data;
};
