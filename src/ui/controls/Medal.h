#pragma once

#include "platform/display/MovieClip.h"

#include <iterator>

/// In the rank lists the first three places have a medal and a colour of their own.
inline constexpr std::uint32_t podium[] = {0xFF9900, 0xFF66CC, 0x00FFFF};

inline bool isOnPodium(int place) {
    return place >= 1 && place <= std::ssize(podium);
}

/// Gold, silver or bronze, and nothing for any later place.
inline void showMedal(platform::MovieClip& medal, int place) {
    medal.setVisible(isOnPodium(place));
    medal.gotoAndStop(medal.visible() ? place : 1);
}
