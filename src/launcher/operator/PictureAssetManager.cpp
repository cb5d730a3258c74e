/*
 * Shares one download per address among all the holders that show it. Holders asked for before the
 * image is there wait in the loader's list and are filled when the answer comes.
 */
#include "launcher/operator/PictureAssetManager.h"

#include "platform/network/Http.h"

using namespace platform;

PictureAssetManager& PictureAssetManager::getInstance() {
    static PictureAssetManager instance;
    return instance;
}

std::shared_ptr<Holder> PictureAssetManager::getPicture(const std::string& address, int width, int height) {
    std::shared_ptr<Loader>& loader = _loaders[address];
    if (!loader)
        loader = load(address);
    const auto picture = std::make_shared<Holder>(Size{double(width), double(height)}, Fit::Stretch);
    if (loader->complete)
        picture->show(loader->image);
    else
        loader->waiting.emplace_back(picture);
    return picture;
}

std::shared_ptr<PictureAssetManager::Loader> PictureAssetManager::load(const std::string& address) {
    const auto loader = std::make_shared<Loader>();
    // The callback owns the loader too, so waiting holders are still served if `setBitdataOnUrl`
    // has meanwhile erased its map entry.
    Http::get(address, Owner::none(), [loader](const Http::Result& result) {
        loader->image = result.isOk() ? Image::decode(result.body) : nullptr;
        // Failure also counts as complete, with a null image, so the address is not fetched again
        // until its entry is erased.
        loader->complete = true;
        for (const Weak<Holder>& picture : std::exchange(loader->waiting, {})) {
            // A holder that its user has let go is skipped.
            if (picture)
                picture->show(loader->image);
        }
    });
    return loader;
}
