/*
 * Keeps a Cairo painting as pictures in a `RasterCache` and lets drawings with equal, non-empty
 * sharing keys use the same `Image`. Drawing goes to the cache, which calls back into
 * `sharedPicture` only for a piece that has no image; `repaint` empties the cache first, so that
 * the next drawing asks for its pieces again.
 */
#include "platform/display/Drawing.h"

#include "platform/graphics/Canvas.h"

#include <map>
#include <tuple>

namespace platform {

void Drawing::repaint() {
    _picture.clear();
    changed();
}

void Drawing::drawContent(const Pen& pen) {
    _picture.draw(pen, paintedBounds(), std::bind_front(&Drawing::sharedPicture, this), savings());
}

ImagePtr Drawing::sharedPicture(const Matrix& toPixels, int width, int height) const {
    // Weak references: the caches that show a picture own it, and it dies with the last of them.
    static std::map<std::tuple<std::string, double, double, double, double>, std::weak_ptr<Image>> inUse;

    std::tuple key(sharingKey(), toPixels.a, toPixels.d, toPixels.tx, toPixels.ty);
    if (std::get<std::string>(key).empty())
        return newPicture(toPixels, width, height);
    if (ImagePtr picture = inUse[key].lock())
        return picture;

    std::erase_if(inUse, [](const auto& entry) { return entry.second.expired(); });
    ImagePtr picture = newPicture(toPixels, width, height);
    inUse[std::move(key)] = picture;
    return picture;
}

ImagePtr Drawing::newPicture(const Matrix& toPixels, int width, int height) const {
    auto picture = std::make_shared<Image>(width, height);
    Canvas canvas(*picture);
    cairo_translate(canvas.get(), toPixels.tx, toPixels.ty);
    cairo_scale(canvas.get(), toPixels.a, toPixels.d);
    paint(canvas.get());
    return picture;
}

} // namespace platform
