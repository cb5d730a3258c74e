/*
 * Records vector figures as outline functions, which cairo traces later both to paint them and to
 * test whether a point hits them. Every figure is entered through addFigure, which widens the
 * shared bounds and forgets the plain rectangle; drawRect notes it again if it is the only figure.
 * While it is noted, an upright shape is filled directly by the renderer; otherwise the base class
 * does the drawing.
 */
#include "platform/display/Shape.h"

#include "platform/graphics/Canvas.h"

#include <algorithm>

namespace platform {
namespace {

// Needs at least one point, since the minmax of an empty range is undefined.
Rect extentOf(const std::vector<Point>& points) {
    const auto [left, right] = std::ranges::minmax(points, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(points, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

void traceLine(cairo_t* cr, const std::vector<Point>& points) {
    // Right after cairo_new_path there is no current point, so the first cairo_line_to only moves
    // there.
    for (const Point point : points)
        cairo_line_to(cr, point.x, point.y);
}

} // namespace

void Shape::drawRect(const Rect& rect, const Ink& ink) {
    const Rect upright = rect.normalized(); // a box may be drawn from any of its corners
    drawRoundRect(upright, 0, ink);
    // Must follow the call above, which resets _rectangle; a second figure makes the size 2 and
    // leaves it unset.
    if (_figures.size() == 1 && ink.fill && !ink.line)
        _rectangle = upright;
}

void Shape::drawRoundRect(const Rect& rect, double radius, const Ink& ink) {
    addFigure(rect, ink, [=](cairo_t* cr) { traceRoundRect(cr, rect, radius); });
}

void Shape::drawEllipse(const Rect& rect, const Ink& ink) {
    if (rect.isEmpty())
        return;
    addFigure(rect, ink, [=](cairo_t* cr) {
        // The path outlives cairo_restore but the scale does not, so a line stroked later is
        // equally thick all round.
        cairo_save(cr);
        cairo_translate(cr, rect.center().x, rect.center().y);
        cairo_scale(cr, rect.width / 2, rect.height / 2);
        cairo_arc(cr, 0, 0, 1, 0, toRadians(360));
        cairo_restore(cr);
    });
}

void Shape::drawCircle(Point center, double radius, const Ink& ink) {
    drawEllipse(Rect{center.x, center.y}.grown(radius), ink);
}

void Shape::drawPolygon(std::vector<Point> corners, const Ink& ink) {
    if (corners.empty())
        return;
    addFigure(extentOf(corners), ink, [corners](cairo_t* cr) {
        traceLine(cr, corners);
        cairo_close_path(cr);
    });
}

void Shape::clear() {
    _figures.clear();
    _bounds = {};
    _rectangle.reset();
    repaint();
}

void Shape::addFigure(const Rect& extent, const Ink& ink, Outline outline) {
    _figures.push_back({std::move(outline), ink});
    // Half of a line lies outside its outline: a width of 4 adds 2 on each side.
    _bounds = _bounds.united(extent.grown(ink.line ? ink.lineWidth / 2 : 0));
    _rectangle.reset();
    repaint();
}

void Shape::drawContent(const Pen& pen) {
    if (!_rectangle || !pen.matrix.isUpright())
        return Drawing::drawContent(pen);
    if (const Color fill = *_figures.front().ink.fill; fill.alpha > 0) // dimmers cover the screen: spare the picture
        Renderer::current().fill(*_rectangle, pen.matrix, fill, pen.paint);
}

void Shape::paint(cairo_t* cr) const {
    for (const Figure& figure : _figures) {
        figure.trace(cr);
        if (figure.ink.fill) {
            setSource(cr, *figure.ink.fill);
            cairo_fill_preserve(cr);
        }
        if (figure.ink.line) {
            setSource(cr, *figure.ink.line);
            cairo_stroke(cr);
        }
    }
}

bool Shape::covers(Point local) const {
    if (_rectangle || !_bounds.contains(local))
        return _bounds.contains(local);
    // Cairo tests a path only through a context; nothing is drawn, and the size of the surface
    // does not matter to the test.
    Image scrap(1, 1);
    Canvas canvas(scrap);
    return std::ranges::any_of(_figures, [&, cr = canvas.get()](const Figure& figure) {
        figure.trace(cr);
        return (figure.ink.fill && cairo_in_fill(cr, local.x, local.y)) ||
               (figure.ink.line && cairo_in_stroke(cr, local.x, local.y));
    });
}

void Shape::Figure::trace(cairo_t* cr) const {
    cairo_new_path(cr);
    cairo_set_line_width(cr, ink.lineWidth);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
    outline(cr);
}

} // namespace platform
