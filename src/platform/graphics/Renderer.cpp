#include "platform/graphics/Renderer.h"

#include "platform/graphics/Backend.h"

#include <stdexcept>
#include <utility>

namespace platform {
namespace {

Renderer* currentRenderer = nullptr;

Rect wholeOf(Size size) {
    return {0, 0, size.width, size.height};
}

Rect pixelsWithCentresIn(const Rect& area) {
    const auto edge = [](double at) { return std::ceil(at - 0.5); };
    return {edge(area.x), edge(area.y), edge(area.right()) - edge(area.x), edge(area.bottom()) - edge(area.y)};
}

/// At many scales a pixel of the screen falls just between two of the image, and rounding errors would choose another
/// wherever the image moves. A nudge, far too small to see, makes the choice once and for all.
Matrix withTiesSettled(Matrix matrix) {
    constexpr double nudge = 1.0 / 32;
    matrix.tx -= nudge;
    matrix.ty -= nudge;
    return matrix;
}

/// Undoes something at the end of a block, also when a drawing throws.
template <class Undo>
struct AtEnd {
    Undo undo;
    ~AtEnd() { undo(); }
};
template <class Undo>
AtEnd(Undo) -> AtEnd<Undo>;

} // namespace

Renderer& Renderer::current() {
    if (!currentRenderer)
        throw std::logic_error("nothing can be drawn without a window");
    return *currentRenderer;
}

Renderer::Renderer(Size size, BackendFactory makeBackend)
    : _makeBackend(std::move(makeBackend)), _targetSize(size), _clip(wholeOf(size)) {
    currentRenderer = this;
}

Renderer::~Renderer() {
    if (currentRenderer == this)
        currentRenderer = nullptr;
}

void Renderer::clear(Color color) {
    if (_clip == wholeOf(_targetSize))
        backend().clear(color);
    else
        fill(_clip, {}, color, {.blend = BlendMode::Opaque});
}

void Renderer::draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint) {
    if (!source.isEmpty() && image.width() > 0 && image.height() > 0)
        backend().draw(image, source, paint.smooth ? matrix : withTiesSettled(matrix), paint);
}

void Renderer::fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint) {
    if (!area.isEmpty())
        backend().fill(area, matrix, color, paint);
}

void Renderer::clipped(const Rect& area, const Drawing& drawing) {
    if (area.isEmpty())
        return;
    const Rect clip = pixelsWithCentresIn(_clip.intersection(area));
    if (!clip.isEmpty())
        withClip(clip, drawing);
}

void Renderer::layer(const Paint& paint, const Drawing& drawing) {
    onSheet(_targetSize, _clip, drawing, [&] { backend().laySheetDown(_clip, paint); });
}

ImagePtr Renderer::capture(int width, int height, const Drawing& drawing) {
    auto image = std::make_shared<Image>(width, height);
    if (!image->pixels().empty())
        onSheet(image->size(), image->rect(), drawing, [&] { backend().read(*image); });
    return image;
}

ImagePtr Renderer::readScreen() {
    auto image = std::make_shared<Image>(int(_targetSize.width), int(_targetSize.height));
    backend().read(*image);
    for (Pixel& pixel : image->editPixels())
        pixel |= 0xff000000; // nobody sees through a window, whatever was blended into its alpha
    return image;
}

void Renderer::present() {
    backend().present();
}

void Renderer::loseContext() {
    _backend.reset(); // a window takes one context at a time
    _backend = _makeBackend();
    dispatchEvent(contextRestored);
}

std::string Renderer::driverName() {
    return backend().name();
}

Backend& Renderer::backend() {
    if (!_backend)
        _backend = _makeBackend();
    return *_backend;
}

void Renderer::withClip(const Rect& clip, const Drawing& drawing) {
    const AtEnd restore{[this, outer = _clip] { backend().clip(_clip = outer); }};
    backend().clip(_clip = clip);
    drawing();
}

void Renderer::onSheet(Size size, const Rect& clip, const Drawing& drawing, const Drawing& finish) {
    backend().pushSheet(int(size.width), int(size.height));
    const AtEnd restore{[this, outerSize = _targetSize, outerClip = _clip] {
        backend().popSheet();
        _targetSize = outerSize;
        backend().clip(_clip = outerClip);
    }};
    _targetSize = size;
    backend().clip(_clip = clip);
    clear({0, 0});
    drawing();
    finish();
}

} // namespace platform
