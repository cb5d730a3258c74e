#include "features/account/PickerManager.h"

#include "core/text/Locales.h"
#include "launcher/edition/HeadPictures.h"
#include "platform/device/FileChooser.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

void uploadChoice(const FileChooser::Choice& choice) {
    using enum FileChooser::Choice::Outcome;
    if (choice.outcome == Cancelled)
        return;
    if (choice.outcome == NoChooser)
        return TextTipManager::getInstance().addTip(Locales::Get("uploadPic_noChooser"));
    const ImagePtr picture = choice.outcome == Chosen ? PickerManager::cropBitdata(Image::load(choice.file)) : nullptr;
    if (!picture)
        return TextTipManager::getInstance().addTip(Locales::Get("uploadPic_fail"));
    PlatformManager::uploadHeadPic(*picture);
}

} // namespace

void PickerManager::pickerImage() {
    FileChooser::choosePicture(Locales::Get("uploadPic_choose"), Owner::none(), uploadChoice);
}

ImagePtr PickerManager::cropBitdata(ImagePtr picture) {
    if (!picture || picture->size() == Size{headPictureSide, headPictureSide})
        return picture;
    return picture->scaled(headPictureSide, headPictureSide);
}
