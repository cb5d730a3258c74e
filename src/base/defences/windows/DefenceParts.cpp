/*
 * Builds picture paths and fills bars for the defence windows.
 */
#include "base/defences/windows/DefenceParts.h"

#include "core/global/Screen.h"
#include "platform/layout/Controls.h"

// Type 20 at level 3 without a prefix ends in "big/20_3_s.jpg".
std::string buildingPicture(int type, int level, const std::string& prefix) {
    return "buildingbuttons/" + GLOBAL::getScreenString() + "big/" + prefix + std::to_string(type) + "_" +
           std::to_string(level) + "_s.jpg";
}

void showShare(platform::Bar& bar, double part, double whole) {
    bar.setValue(whole > 0 ? part / whole : 0);
}
