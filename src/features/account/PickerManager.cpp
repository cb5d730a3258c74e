/*
 * Opens the device's picture chooser, brings the chosen picture to the head picture's size and
 * uploads it. Any outcome but Chosen ends without an upload.
 */
#include "features/account/PickerManager.h"

#include "core/text/Locales.h"
#include "launcher/edition/HeadPictures.h"
#include "platform/device/FileChooser.h"

using namespace platform;

namespace {

void uploadChoice(const FileChooser::Choice& choice) {
    if (choice.outcome != FileChooser::Choice::Outcome::Chosen)
        return;
    if (const ImagePtr picture = PickerManager::cropBitdata(Image::load(choice.file)))
        PlatformManager::uploadHeadPic(*picture);
}

} // namespace

void PickerManager::pickerImage() {
    FileChooser::choosePicture(Locales::Get("uploadPic_choose"), Owner::none(), uploadChoice);
}

ImagePtr PickerManager::cropBitdata(ImagePtr picture) {
    // Null is passed on, and a picture that is already 100 by 100 is not scaled again.
    if (!picture || picture->size() == Size{headPictureSide, headPictureSide})
        return picture;
    return picture->scaled(headPictureSide, headPictureSide);
}
