#pragma once

#include "platform/graphics/Image.h"
#include "platform/graphics/Paint.h"

#include <cairo.h>

namespace platform {

/// Lets Cairo paint on an image, for as long as the canvas exists.
///
///     Canvas canvas(image);
///     canvas.setColor(0xffcc00);
///     cairo_arc(canvas.get(), 20, 20, 16, 0, toRadians(360));
///     cairo_fill(canvas.get());
class Canvas {
public:
    explicit Canvas(Image& image);
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;
    ~Canvas();

    cairo_t* get() const { return _cairo; }

    void setColor(Color color);

    /// These do on the CPU what the renderer's namesakes do.
    void draw(const Image& image, const Matrix& matrix, const Paint& paint = {});
    void draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint = {});
    void fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint = {});

private:
    void paintArea(const Rect& area, const Matrix& matrix, const Paint& paint, const auto&... source);

    Image& _image;
    cairo_t* _cairo;
};

/// Adds a rectangle with round corners to the path.
void traceRoundRect(cairo_t* cr, const Rect& rect, double radius);

/// What Cairo paints with from now on. An image lies at the origin, its edges drawn out, and must outlast the painting.
void setSource(cairo_t* cr, Color color);
void setSource(cairo_t* cr, const Image& image, cairo_filter_t filter);

} // namespace platform
