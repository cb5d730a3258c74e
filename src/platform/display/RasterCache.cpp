/*
 * Keeps a drawing as rasterised pieces and draws them through the renderer, so that painting is
 * needed only when the scale no longer suits or a piece has no image. `draw` settles the scale,
 * has `cutUp` lay out the pieces if need be, and fills in images just for those within the
 * viewport, dropping the others.
 */
#include "platform/display/RasterCache.h"

namespace platform {
namespace {

constexpr double longestSide = 4094;
constexpr double mostStretch = 1.5;
constexpr double bandHeight = 128;
/// Three pieces of a picture that is any narrower cost more than the whole.
constexpr double leastWidthInEnds = 6;

bool isSame(Point one, Point other) {
    return (one - other).length() < 1e-6;
}

} // namespace

void RasterCache::draw(const Pen& pen, const Rect& area, const Rasterise& rasterise, Savings savings) {
    Renderer& renderer = Renderer::current();
    if (!pen.matrix.apply(area).intersects(renderer.viewport()))
        return;

    Point scale = pen.matrix.scale();
    scale.x = std::min(scale.x, longestSide / area.width);
    if (!savings.inBands)
        scale.y = std::min(scale.y, longestSide / area.height);
    if (!isGoodFor(scale, pen)) {
        _scale = scale;
        cutUp(area, savings);
    }
    // Stored only after `isGoodFor` has compared this scale with that of the previous drawing.
    _scaleLastFrame = scale;

    const Matrix toPixels = Matrix::scaling(_scale.x, _scale.y);
    const Matrix toScreen = pen.matrix * Matrix::scaling(1 / _scale.x, 1 / _scale.y);
    for (auto& [place, paintedWidth, image] : _pieces) {
        if (!toScreen.apply(place).intersects(renderer.viewport())) {
            image = nullptr;
            continue;
        }
        if (!image)
            image =
                rasterise(Matrix::translation(place.topLeft() * -1) * toPixels, int(paintedWidth), int(place.height));
        const Matrix toPlace = Matrix::placing(place.topLeft(), place.width / paintedWidth, 1, 0);
        renderer.draw(*image, image->rect(), toScreen * toPlace, pen.paint);
    }
}

void RasterCache::cutUp(const Rect& area, Savings savings) {
    _pieces.clear();
    const Rect all = Matrix::scaling(_scale.x, _scale.y).apply(area).roundedOut();
    if (all.isEmpty())
        return;
    const double end = std::ceil(savings.endWidth * _scale.x);
    const double step = savings.inBands ? bandHeight : all.height;
    for (double top = all.y; top < all.bottom(); top += step) {
        const double height = std::min(step, all.bottom() - top);
        // With ends of 20 pixels and a width of 300, the pieces are 20, 260 and 20 wide; the
        // middle one is painted 1 pixel wide and stretched. Narrower than 6 * 20 = 120, the
        // picture stays whole.
        if (end == 0 || all.width < end * leastWidthInEnds) {
            _pieces.push_back({{all.x, top, all.width, height}, all.width});
            continue;
        }
        _pieces.push_back({{all.x, top, end, height}, end});
        _pieces.push_back({{all.x + end, top, all.width - 2 * end, height}, 1});
        _pieces.push_back({{all.right() - end, top, end, height}, end});
    }
}

bool RasterCache::isGoodFor(Point scale, const Pen& pen) const {
    if (_pieces.empty())
        return false;
    if (isSame(scale, _scale))
        return true;
    // While the scale keeps changing, the old picture is stretched, up to 1.5 times, rather than
    // painted anew for each drawing. Once the scale repeats or the pen is still, it is painted at
    // the exact size.
    const bool isResting = pen.isStill || isSame(scale, _scaleLastFrame);
    return !isResting && scale.x < _scale.x * mostStretch && scale.y < _scale.y * mostStretch;
}

} // namespace platform
