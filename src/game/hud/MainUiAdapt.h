#pragma once

#include "ui/controls/HudSheet.h"

/// The HUD's layout, from whose four corners the bars take their controls.
class MainUiAdapt : public HudSheet {
public:
    MainUiAdapt() : HudSheet("mainui") {}

    /// The part at a dotted path in the first corner that has one; null if none has.
    platform::DisplayObject* getChidByNameAdapt(std::string_view path) const {
        for (const char* corner : {"topleft_part", "topright_part", "bottomleft_part", "bottomright_part"})
            if (platform::DisplayObject* part = get<Sprite>(corner).find(path))
                return part;
        return nullptr;
    }
};
