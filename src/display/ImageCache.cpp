#include "display/ImageCache.h"

#include "core/NotBuiltYet.h"
#include "platform/storage/Folders.h"

using namespace platform;

/// A picture that was installed with the game is there at once.
void ImageCache::GetImageWithCallBack(const std::string& path, Owner, const Callback& callback, int /*priority*/) {
    const auto file = Folders::readInstalled("assets/" + path);
    if (!file)
        return notBuiltYet("ImageCache::fetch");
    if (const ImagePtr image = callback ? Image::decode(*file) : nullptr)
        callback(image);
}
