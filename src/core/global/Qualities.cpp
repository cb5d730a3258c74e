#include "core/global/Qualities.h"

#include "core/GlobalConsts.h"

using namespace platform;

std::uint32_t GLOBAL::getColorByQuality(int quality) {
    const GlowFilter* glow = getColorGFByQuality(quality);
    return glow ? glow->color.rgb : 0;
}

const GlowFilter* GLOBAL::getColorGFByQuality(int quality) {
    static constexpr std::array glows{&GlobalConsts::whiteGF, &GlobalConsts::greenGF, &GlobalConsts::blueGF,
                                      &GlobalConsts::violetGF, &GlobalConsts::orangeGF};
    return quality >= 1 && quality <= std::ssize(glows) ? glows[quality - 1] : nullptr;
}
