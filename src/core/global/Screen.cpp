/*
 * Gives the current stage's size in whole numbers, and names the picture folder after the design
 * space, not the stage.
 */
#include "core/global/Screen.h"

#include "platform/display/Stage.h"
#include "platform/foundation/Numbers.h"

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
