#pragma once

#include "platform/foundation/Color.h"
#include "platform/foundation/Geometry.h"

#include <cairo.h>

#include <initializer_list>
#include <string_view>
#include <vector>

namespace platform {

/// Colours spread evenly from the top of a figure to its bottom. One colour is flat.
using Gradient = std::vector<Color>;

/// Names a figure, then fills and strokes it:
///
///     brush.box(area, 6).fill({0x4b5340, 0x2b3127}).stroke({0x12150f}, 2);
class Brush {
public:
    explicit Brush(cairo_t* cr) : _cr(cr) {}

    Brush& box(const Rect& area, double radius = 0);
    Brush& circle(Point center, double radius);
    Brush& line(Point from, Point to);
    Brush& polygon(std::initializer_list<Point> corners);
    /// SVG's path commands M, L, H, V, C and Z in both cases, and "O x y r" for a circle. Throws on anything else.
    Brush& path(std::string_view commands);

    Brush& fill(const Gradient& colors);
    Brush& stroke(const Gradient& colors, double width = 1);

private:
    void use(const Gradient& colors);

    cairo_t* _cr;
};

} // namespace platform
