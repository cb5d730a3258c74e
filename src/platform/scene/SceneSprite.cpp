#include "platform/scene/SceneSprite.h"

#include "platform/graphics/Renderer.h"

namespace platform {
namespace {

bool reachesInto(const Rect& viewport, const Matrix& matrix, Size size) {
    const Point middle = matrix.apply(Point{size.width / 2, size.height / 2});
    const Point distance = middle - viewport.center();
    const double width = std::abs(matrix.a) * size.width + std::abs(matrix.c) * size.height;
    const double height = std::abs(matrix.b) * size.width + std::abs(matrix.d) * size.height;
    return 2 * std::abs(distance.x) < width + viewport.width && 2 * std::abs(distance.y) < height + viewport.height;
}

/// Only what is a whole number of pixels large can be moved onto them: other tiles would part from their neighbours.
bool fitsThePixels(const Matrix& matrix, Size size) {
    return matrix.isUpright() && std::fmod(matrix.a * size.width, 1) == 0 && std::fmod(matrix.d * size.height, 1) == 0;
}

} // namespace

Rect SceneSprite::bounds() const {
    if (!_texture)
        return {};
    const Point corner = Point{_texture->width(), _texture->height()} * -0.5 - _texture->pivot();
    return {corner.x, corner.y, _texture->width(), _texture->height()};
}

void SceneSprite::draw(const SceneView& view) const {
    if (!_texture)
        return;

    const Rect& region = _texture->region();
    Matrix matrix = view.toScreen * Matrix::translation(bounds().topLeft());
    if (fitsThePixels(matrix, region.size())) // an odd width would put every pixel between two of the screen's
        matrix = matrix.onWholePixels();
    if (!reachesInto(view.renderer.viewport(), matrix, region.size()))
        return;

    const bool mustBlend = _blendMode == BlendMode::Opaque && view.alpha < 1;
    const Paint paint{view.alpha, mustBlend ? BlendMode::Normal : _blendMode, view.smooth || _alwaysSmooth};
    if (_colorMatrix) {
        const Image& recolored = _texture->recolored(*_colorMatrix);
        view.renderer.draw(recolored, recolored.rect(), matrix, paint);
    } else {
        view.renderer.draw(_texture->image(), region, matrix, paint);
    }
}

} // namespace platform
