#include "platform/display/RasterCache.h"

namespace platform {
namespace {

constexpr double longestSide = 4094;
constexpr double mostStretch = 1.5;

bool isSame(Point one, Point other) {
    return (one - other).length() < 1e-6;
}

} // namespace

void RasterCache::draw(const Pen& pen, const Rect& area, const Rasterise& rasterise) {
    Renderer& renderer = Renderer::current();
    if (!pen.matrix.apply(area).intersects(renderer.viewport()))
        return;

    const Point scale{std::min(pen.matrix.scale().x, longestSide / area.width),
                      std::min(pen.matrix.scale().y, longestSide / area.height)};
    if (!isGoodFor(scale, pen)) {
        const Matrix scaling = Matrix::scaling(scale.x, scale.y);
        const Rect pixels = scaling.apply(area).roundedOut();
        if (pixels.isEmpty())
            return;
        _scale = scale;
        _origin = pixels.topLeft();
        _image = rasterise(Matrix::translation(_origin * -1) * scaling, int(pixels.width), int(pixels.height));
    }
    _scaleLastFrame = scale;

    const Matrix fromPixels = Matrix::scaling(1 / _scale.x, 1 / _scale.y) * Matrix::translation(_origin);
    renderer.draw(*_image, _image->rect(), pen.matrix * fromPixels, pen.paint);
}

bool RasterCache::isGoodFor(Point scale, const Pen& pen) const {
    if (!_image)
        return false;
    if (isSame(scale, _scale))
        return true;
    const bool isResting = pen.isStill || isSame(scale, _scaleLastFrame);
    return !isResting && scale.x < _scale.x * mostStretch && scale.y < _scale.y * mostStretch;
}

} // namespace platform
