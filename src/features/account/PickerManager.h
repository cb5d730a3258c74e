#pragma once

#include "platform/graphics/Image.h"

/// Lets the player choose a head picture from the device's files.
class PickerManager {
public:
    static constexpr int headPictureSide = 100;

    /// Uploads what is chosen, and only tells how that went; see `PlatformManager::setUploadPicComfn`.
    static void pickerImage();
    /// Squeezed into the square: nothing is cut off.
    static platform::ImagePtr cropBitdata(platform::ImagePtr picture);
};
