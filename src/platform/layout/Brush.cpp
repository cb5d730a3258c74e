/*
 * Traces a figure as the current path of a cairo context and paints it flat or with a vertical
 * gradient. Naming a figure drops the path before it, while filling and stroking keep it, so one
 * figure can be filled and then stroked in a chain. Written paths go through a reader that
 * consumes the string from the front and throws where it cannot go on. Source, fill rule and line
 * style stay set on the context afterwards.
 */
#include "platform/layout/Brush.h"

#include "platform/graphics/Canvas.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>
#include <string>

namespace platform {
namespace {

class PathReader {
public:
    PathReader(cairo_t* cr, std::string_view commands) : _cr(cr), _rest(commands) {}

    void read() {
        // A letter stays in force until the next one, so bare numbers repeat it. After M they draw
        // lines, as in SVG: "M 0 0 10 0" moves to the origin and then draws to (10, 0). Numbers
        // after Z or before the first letter are an error.
        for (char command = 0; skipBlanks();) {
            if (std::isalpha(static_cast<unsigned char>(_rest.front()))) {
                command = _rest.front();
                _rest.remove_prefix(1);
            } else if (command == 'M' || command == 'm') {
                command = command == 'M' ? 'L' : 'l';
            } else if (command == 'Z' || command == 'z') {
                fail();
            }
            follow(command);
        }
    }

private:
    void follow(char command) {
        Point here;
        cairo_get_current_point(_cr, &here.x, &here.y);
        const Point origin = std::islower(command) ? here : Point{};
        // Braces evaluate their contents from left to right, so x is read before y. The arguments
        // of a plain call have no such order.
        const auto point = [&] { return origin + Point{number(), number()}; };
        switch (std::toupper(command)) {
        case 'M': {
            const Point to = point();
            return cairo_move_to(_cr, to.x, to.y);
        }
        case 'L': {
            const Point to = point();
            return cairo_line_to(_cr, to.x, to.y);
        }
        case 'H':
            return cairo_line_to(_cr, origin.x + number(), here.y);
        case 'V':
            return cairo_line_to(_cr, here.x, origin.y + number());
        case 'C': {
            const Point first = point(), second = point(), to = point();
            return cairo_curve_to(_cr, first.x, first.y, second.x, second.y, to.x, to.y);
        }
        case 'O': {
            const Point center = point();
            // Without a new sub-path, cairo would join the current point to the start of the arc
            // with a line.
            cairo_new_sub_path(_cr);
            cairo_arc(_cr, center.x, center.y, number(), 0, toRadians(360));
            return cairo_close_path(_cr);
        }
        case 'Z':
            return cairo_close_path(_cr);
        default:
            fail();
        }
    }

    bool skipBlanks() {
        _rest.remove_prefix(std::min(_rest.find_first_not_of(" ,\n"), _rest.size()));
        return !_rest.empty();
    }

    double number() {
        skipBlanks();
        double value = 0;
        const auto [end, error] = std::from_chars(_rest.data(), _rest.data() + _rest.size(), value);
        if (error != std::errc{})
            fail();
        _rest.remove_prefix(std::size_t(end - _rest.data()));
        return value;
    }

    [[noreturn]] void fail() const { throw std::invalid_argument("bad path before \"" + std::string(_rest) + '"'); }

    cairo_t* _cr;
    std::string_view _rest;
};

} // namespace

Brush& Brush::box(const Rect& area, double radius) {
    cairo_new_path(_cr);
    // An empty area leaves an empty path, so filling or stroking it paints nothing.
    if (!area.isEmpty())
        traceRoundRect(_cr, area, radius);
    return *this;
}

Brush& Brush::circle(Point center, double radius) {
    return box(Rect{center.x, center.y, 0, 0}.grown(radius), radius);
}

Brush& Brush::line(Point from, Point to) {
    cairo_new_path(_cr);
    cairo_move_to(_cr, from.x, from.y);
    cairo_line_to(_cr, to.x, to.y);
    return *this;
}

Brush& Brush::polygon(std::initializer_list<Point> corners) {
    cairo_new_path(_cr);
    // With no current point yet, the first cairo_line_to acts as a move.
    for (const Point corner : corners)
        cairo_line_to(_cr, corner.x, corner.y);
    cairo_close_path(_cr);
    return *this;
}

Brush& Brush::path(std::string_view commands) {
    cairo_new_path(_cr);
    PathReader(_cr, commands).read();
    return *this;
}

Brush& Brush::fill(const Gradient& colors) {
    use(colors);
    // Even-odd makes a figure inside another a hole, whichever way the two are drawn.
    cairo_set_fill_rule(_cr, CAIRO_FILL_RULE_EVEN_ODD);
    cairo_fill_preserve(_cr);
    return *this;
}

Brush& Brush::stroke(const Gradient& colors, double width) {
    use(colors);
    cairo_set_line_width(_cr, width);
    cairo_set_line_join(_cr, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(_cr, CAIRO_LINE_CAP_ROUND);
    cairo_stroke_preserve(_cr);
    return *this;
}

void Brush::use(const Gradient& colors) {
    if (colors.size() < 2)
        return setSource(_cr, colors.empty() ? Color(0, 0) : colors.front());
    // Three colours stop at 0, 0.5 and 1 of the figure's height. Fewer than two have returned
    // above, as one colour would divide by zero here. The extents leave out the line width, so a
    // stroke gets the same gradient as the fill.
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_path_extents(_cr, &left, &top, &right, &bottom);
    cairo_pattern_t* gradient = cairo_pattern_create_linear(0, top, 0, bottom);
    for (double step = 0; const Color color : colors)
        cairo_pattern_add_color_stop_rgba(gradient, step++ / double(colors.size() - 1), color.red(), color.green(),
                                          color.blue(), color.alpha);
    cairo_set_source(_cr, gradient);
    cairo_pattern_destroy(gradient);
}

} // namespace platform
