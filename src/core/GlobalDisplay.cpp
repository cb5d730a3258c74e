/*
 * Answers for the stage size and the colours of item qualities, hides the UI layer while something
 * is being moved, and hands out depth ids.
 */
#include "core/GLOBAL.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Numbers.h"
#include "ui/GlobalConsts.h"

using namespace platform;

int GLOBAL::stageWidth() {
    return wholePartInt(Stage::current().size().width);
}

int GLOBAL::stageHeight() {
    return wholePartInt(Stage::current().size().height);
}

std::string GLOBAL::getScreenString() {
    return toText(_gameSize.width) + "x" + toText(_gameSize.height) + "/";
}

void GLOBAL::setMovingMode(bool moving) {
    _movingMode = moving;
    if (_layerUI)
        _layerUI->setVisible(!moving);
}

// Stays within 0 to 999 and repeats after 1000 calls: when the counter reaches 1000, the id is 0.
unsigned GLOBAL::getDepathId() {
    return ++_sDepthId % 1000;
}

// An unknown quality gives 0, the same value as black.
std::uint32_t GLOBAL::getColorByQuality(int quality) {
    const GlowFilter* glow = getColorGFByQuality(quality);
    return glow ? glow->color.rgb : 0;
}

const GlowFilter* GLOBAL::getColorGFByQuality(int quality) {
    static constexpr std::array glows{&GlobalConsts::whiteGF, &GlobalConsts::greenGF, &GlobalConsts::blueGF,
                                      &GlobalConsts::violetGF, &GlobalConsts::orangeGF};
    // Quality 1 sits at index 0, and anything outside 1 to 5 gives null.
    return quality >= 1 && quality <= std::ssize(glows) ? glows[quality - 1] : nullptr;
}
