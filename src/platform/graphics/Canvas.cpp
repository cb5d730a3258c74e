#include "platform/graphics/Canvas.h"

namespace platform {

namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Pattern = std::unique_ptr<cairo_pattern_t, decltype(&cairo_pattern_destroy)>;

/// Cairo's view of the image's own memory.
Surface surfaceOf(const Image& image) {
    auto* bytes = reinterpret_cast<unsigned char*>(const_cast<Pixel*>(image.pixels().data()));
    const int stride = image.width() * int(sizeof(Pixel));
    return {cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, image.width(), image.height(), stride),
            cairo_surface_destroy};
}

/// In the order of `BlendMode`.
constexpr cairo_operator_t operators[] = {
    CAIRO_OPERATOR_OVER,     CAIRO_OPERATOR_ADD,     CAIRO_OPERATOR_MULTIPLY, CAIRO_OPERATOR_SCREEN,
    CAIRO_OPERATOR_DEST_OUT, CAIRO_OPERATOR_DEST_IN, CAIRO_OPERATOR_SOURCE,
};

} // namespace

Canvas::Canvas(Image& image) : _image(image), _cairo(cairo_create(surfaceOf(image).get())) {
    _image.editPixels();
}

Canvas::~Canvas() {
    cairo_destroy(_cairo);
    _image.editPixels(); // it may have been drawn while it was half painted
}

void Canvas::setColor(Color color) {
    cairo_set_source_rgba(_cairo, color.red(), color.green(), color.blue(), color.alpha);
}

void Canvas::draw(const Image& image, const Matrix& matrix, const Paint& paint) {
    draw(image, image.rect(), matrix, paint);
}

void Canvas::draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint) {
    const Pattern pattern(cairo_pattern_create_for_surface(surfaceOf(image).get()), cairo_pattern_destroy);
    cairo_pattern_set_extend(pattern.get(), CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(pattern.get(), paint.smooth ? CAIRO_FILTER_GOOD : CAIRO_FILTER_NEAREST);
    paintArea(source, matrix * Matrix::translation({-source.x, -source.y}), pattern.get(), paint);
}

void Canvas::fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint) {
    const Pattern pattern(cairo_pattern_create_rgba(color.red(), color.green(), color.blue(), color.alpha),
                          cairo_pattern_destroy);
    paintArea(area, matrix, pattern.get(), paint);
}

void Canvas::paintArea(const Rect& area, const Matrix& matrix, cairo_pattern_t* pattern, const Paint& paint) {
    // A matrix without an inverse would leave the context broken for good.
    if (area.isEmpty() || !matrix.isInvertible())
        return;

    const cairo_matrix_t transform{matrix.a, matrix.b, matrix.c, matrix.d, matrix.tx, matrix.ty};
    cairo_save(_cairo);
    cairo_transform(_cairo, &transform);
    cairo_set_source(_cairo, pattern);
    cairo_set_operator(_cairo, operators[int(paint.blend)]);
    cairo_new_path(_cairo);
    cairo_rectangle(_cairo, area.x, area.y, area.width, area.height);
    cairo_clip(_cairo);
    cairo_paint_with_alpha(_cairo, paint.alpha);
    cairo_restore(_cairo);
}

} // namespace platform
