/*
 * Looks up a quality's glow, colour and name; the colour is read from the glow, so the two cannot
 * differ.
 */
#include "core/global/Qualities.h"

#include "core/GlobalConsts.h"
#include "core/text/Locales.h"

using namespace platform;

std::uint32_t GLOBAL::getColorByQuality(int quality) {
    const GlowFilter* glow = getColorGFByQuality(quality);
    return glow ? glow->color.rgb : 0;
}

const GlowFilter* GLOBAL::getColorGFByQuality(int quality) {
    static constexpr std::array glows{&GlobalConsts::whiteGF, &GlobalConsts::greenGF, &GlobalConsts::blueGF,
                                      &GlobalConsts::violetGF, &GlobalConsts::orangeGF};
    // Quality 1 is entry 0 and 5 is entry 4; the check keeps other numbers from indexing outside
    // the array.
    return quality >= 1 && quality <= std::ssize(glows) ? glows[quality - 1] : nullptr;
}

std::string GLOBAL::getColorNameByQuality(int quality) {
    return Locales::Get("weaponCenter_color_" + std::to_string(quality));
}
