/*
 * Paints with Cairo straight into the memory of an image. Drawing and filling both end in one
 * private method, which sets up transform, source, operator and clip and then restores the
 * context. A colour set on the canvas, by contrast, stays for the caller's own Cairo calls. The
 * free functions work on any Cairo context.
 */
#include "platform/graphics/Canvas.h"

#include <algorithm>

namespace platform {
namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

/// Cairo's view of the image's own memory.
Surface surfaceOf(const Image& image) {
    // Cairo takes only mutable bytes, hence the cast, though it merely reads an image that serves
    // as source.
    auto* bytes = reinterpret_cast<unsigned char*>(const_cast<Pixel*>(image.pixels().data()));
    // Rows are taken to follow each other without gaps.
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

// The context keeps its own reference to the surface, so the temporary handle may go. The pixels
// still belong to the image, which must outlive the canvas.
Canvas::Canvas(Image& image) : _image(image), _cairo(cairo_create(surfaceOf(image).get())) {
    _image.editPixels();
}

Canvas::~Canvas() {
    cairo_destroy(_cairo);
    _image.editPixels(); // it may have been drawn while it was half painted
}

void Canvas::setColor(Color color) {
    setSource(_cairo, color);
}

void Canvas::draw(const Image& image, const Matrix& matrix, const Paint& paint) {
    draw(image, image.rect(), matrix, paint);
}

void Canvas::draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint) {
    const cairo_filter_t filter = paint.smooth ? CAIRO_FILTER_GOOD : CAIRO_FILTER_NEAREST;
    // The corner of `source` is moved to the origin before `matrix` applies: with a source at (32,
    // 16), that pixel lands where the matrix takes (0, 0).
    paintArea(source, matrix * Matrix::translation({-source.x, -source.y}), paint, image, filter);
}

void Canvas::fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint) {
    paintArea(area, matrix, paint, color);
}

void Canvas::paintArea(const Rect& area, const Matrix& matrix, const Paint& paint, const auto&... source) {
    // A matrix without an inverse would leave the context broken for good.
    if (area.isEmpty() || !matrix.isInvertible())
        return;

    const cairo_matrix_t transform{matrix.a, matrix.b, matrix.c, matrix.d, matrix.tx, matrix.ty};
    cairo_save(_cairo);
    // This adds to the transform already in place, so one that the caller set on the context still
    // counts.
    cairo_transform(_cairo, &transform);
    // Cairo ties a source to the transform in force when it is set, so this has to follow the
    // transform.
    setSource(_cairo, source...);
    cairo_set_operator(_cairo, operators[int(paint.blend)]);
    // Saving does not cover the path: one that the caller had begun is lost here.
    cairo_new_path(_cairo);
    cairo_rectangle(_cairo, area.x, area.y, area.width, area.height);
    // Clipping, rather than filling the path, confines operators such as DEST_IN, which would
    // otherwise also clear what lies outside the area.
    cairo_clip(_cairo);
    cairo_paint_with_alpha(_cairo, paint.alpha);
    cairo_restore(_cairo);
}

void traceRoundRect(cairo_t* cr, const Rect& rect, double radius) {
    // The radius is at most half the shorter side: 5 on a 10 by 4 rectangle becomes 2.
    radius = std::max(0.0, std::min({radius, rect.width / 2, rect.height / 2}));
    const Rect inner = rect.grown(-radius);
    // Without a new sub-path, Cairo would draw a line from the current point to the first arc.
    cairo_new_sub_path(cr);
    // The corners of `inner` are the arcs' centres. Cairo joins each arc to the one before with a
    // straight line, which makes the sides.
    cairo_arc(cr, inner.right(), inner.bottom(), radius, 0, toRadians(90));
    cairo_arc(cr, inner.x, inner.bottom(), radius, toRadians(90), toRadians(180));
    cairo_arc(cr, inner.x, inner.y, radius, toRadians(180), toRadians(270));
    cairo_arc(cr, inner.right(), inner.y, radius, toRadians(270), toRadians(360));
    cairo_close_path(cr);
}

void setSource(cairo_t* cr, Color color) {
    cairo_set_source_rgba(cr, color.red(), color.green(), color.blue(), color.alpha);
}

void setSource(cairo_t* cr, const Image& image, cairo_filter_t filter) {
    cairo_set_source_surface(cr, surfaceOf(image).get(), 0, 0);
    // Extend and filter belong to the pattern just set, so they come after it. Padding repeats the
    // edge pixels, so a scaled image does not fade out at its border.
    cairo_pattern_set_extend(cairo_get_source(cr), CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(cairo_get_source(cr), filter);
}

} // namespace platform
