#pragma once

#include "platform/display/MovieClip.h"

/// A clear sheet of glass as large as the screen, on which a symbol is laid out: what the symbol places at the right,
/// the bottom or the middle stands there on a screen of any shape, and nothing is stretched. Only its parts take taps.
class HudSheet : public platform::MovieClip {
public:
    /// The screen in the units of a sheet: 960 × 640, and more along the side that the screen has to spare.
    static platform::Size screen();

    explicit HudSheet(std::string_view symbol);
};
