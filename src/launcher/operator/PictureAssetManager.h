#pragma once

#include "platform/layout/Controls.h"

#include <map>

/// Pictures from the web, each fetched once in a run.
class PictureAssetManager {
public:
    static PictureAssetManager& getInstance();

    /// Empty until the image has come, and for good if it does not.
    std::shared_ptr<platform::Holder> getPicture(const std::string& address, int width = 40, int height = 40);
    /// The next `getPicture` fetches it again; pictures that were handed out keep what they show.
    void setBitdataOnUrl(const std::string& address) { _loaders.erase(address); }

private:
    struct Loader {
        platform::ImagePtr image;
        bool complete = false;
        std::vector<platform::Weak<platform::Holder>> waiting;
    };

    static std::shared_ptr<Loader> load(const std::string& address);

    std::map<std::string, std::shared_ptr<Loader>> _loaders;
};
