#include "ui/controls/RemotePicture.h"

#include "platform/layout/Controls.h"
#include "ui/ImageCache.h"

using namespace platform;

namespace {

/// An unseen child of the holder. It owns the request, which therefore ends with it.
struct Request : Sprite {
    explicit Request(std::string path) : path(std::move(path)) { setName("request"); }
    const std::string path;
};

} // namespace

void RemotePicture::show(Holder& holder, const std::string& path) {
    if (auto* earlier = holder.find<Request>("request")) {
        if (earlier->path == path)
            return;
        earlier->removeFromParent();
    }
    holder.show(nullptr);
    if (path.empty())
        return;
    const auto deliver = [&holder](const ImagePtr& image) { holder.show(image); };
    ImageCache::GetImageWithCallBack(path, &holder.add<Request>(path), deliver, ImageCache::ofWindows);
}
