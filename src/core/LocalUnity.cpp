#include "core/LocalUnity.h"

using namespace platform;

LocalUnity LocalUnity::instance;

void LocalUnity::setSize(int screenWidth, int screenHeight) {
    width = screenWidth;
    height = screenHeight;
    scaleX = width / AssetsRect.width;
    scaleY = height / AssetsRect.height;
    minScale = std::min(scaleX, scaleY);
}
