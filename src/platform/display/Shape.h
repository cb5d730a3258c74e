#pragma once

#include "platform/display/Drawing.h"
#include "platform/foundation/Color.h"

#include <vector>

namespace platform {

/// How a figure is filled and outlined. A fill with no alpha shows nothing but can be touched.
struct Ink {
    std::optional<Color> fill;
    std::optional<Color> line;
    double lineWidth = 1;
};

/// Vector figures, one over the other.
///
///     dimmer.drawRect({0, 0, 960, 640}, {.fill = Color(0x000000, 0.4)});
class Shape : public Drawing {
public:
    void drawRect(const Rect& rect, const Ink& ink);
    void drawRoundRect(const Rect& rect, double radius, const Ink& ink);
    void drawEllipse(const Rect& rect, const Ink& ink);
    void drawCircle(Point center, double radius, const Ink& ink);
    void drawPolygon(std::vector<Point> corners, const Ink& ink);
    void clear();

    Rect bounds() const override { return _bounds; }

protected:
    void paint(cairo_t* cr) const override;
    void drawContent(const Pen& pen) override;
    Rect paintedBounds() const override { return _bounds.grown(1); }
    bool covers(Point local) const override;
    std::optional<Rect> asRectangle() const override { return _rectangle; }

private:
    using Outline = std::function<void(cairo_t*)>;
    struct Figure {
        Outline outline;
        Ink ink;
        void trace(cairo_t* cr) const;
    };

    void addFigure(const Rect& extent, const Ink& ink, Outline outline);

    std::vector<Figure> _figures;
    Rect _bounds;
    std::optional<Rect> _rectangle; ///< while the shape is one filled rectangle without a line
};

} // namespace platform
