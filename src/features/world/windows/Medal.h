#pragma once

#include "platform/display/MovieClip.h"

/// Gold, silver or bronze for the first three places, and nothing for any other.
inline void showMedal(platform::MovieClip& medal, int place) {
    constexpr int medals = 3;
    medal.setVisible(place >= 1 && place <= medals);
    medal.gotoAndStop(medal.visible() ? place : 1);
}
