/*
 * Paints three kinds of artwork with Cairo: surfaces drawn by a painter in a tone and mood, glyphs
 * from the library, and images fitted into a frame. The setters here refuse unknown names with a
 * `LayoutError` and ask for a repaint only when the value has changed. A `sharingKey` spells out
 * what its `paint` depends on, so anything that `paint` newly reads belongs in the key as well.
 */
#include "platform/layout/Artwork.h"

#include "platform/foundation/Numbers.h"
#include "platform/graphics/Canvas.h"
#include "platform/layout/Library.h"

#include <algorithm>
#include <utility>

namespace platform {
namespace {

// Glyph paths are written in a square of this side, and edges and line widths are in the same
// units: an icon of 48 doubles them.
constexpr double glyphSide = 24;
constexpr double glyphEdge = 1.1;
constexpr Color glyphEdgeColor{0x12150f, 0.85};

/// Down to this scale the quick filter skips too few pixels to be seen.
constexpr double leastQuickScale = 0.45;

std::string describe(Size size) {
    return toText(size.width) + "x" + toText(size.height);
}

// Strokes and fills one path up to three times, from the bottom up: edge, fill, line. Any other
// order would let the dark edge cover the colours.
void paintPath(Brush& brush, const Element& path) {
    const Gradient fill = path.colors("fill");
    const Gradient line = path.colors("line");
    const double lineWidth = path.number("width", line.empty() ? 0 : 2);
    try {
        brush.path(path.text("d"));
    } catch (const std::invalid_argument& error) {
        path.fail(error.what());
    }
    if (const double edge = path.number("edge", glyphEdge); edge > 0)
        brush.stroke({glyphEdgeColor}, lineWidth + 2 * edge);
    if (!fill.empty())
        brush.fill(fill);
    if (!line.empty())
        brush.stroke(line, lineWidth);
    // Has to come after the last attribute is read, or valid ones would be refused.
    path.refuseUnreadAttributes();
}

} // namespace

void Surface::setTone(std::string_view name) {
    const Tone* tone = Tone::named(name);
    if (!tone)
        throw LayoutError("there is no tone \"" + std::string(name) + '"');
    if (std::exchange(_tone, tone) != tone)
        repaint();
}

void Surface::setMood(Mood mood) {
    if (std::exchange(_mood, mood) != mood)
        repaint();
}

void Surface::paint(cairo_t* cr) const {
    // Cancels the surface's own scale and gives the painter a larger area instead. A width of 100
    // at scale 2 is painted as 200 in a context shrunk by half, so corners and margins keep their
    // size while the surface stretches.
    const Point by = stretch();
    cairo_scale(cr, 1 / by.x, 1 / by.y);
    Brush brush(cr);
    _painter.paint(brush, {0, 0, _size.width * by.x, _size.height * by.y}, *_tone, _mood);
}

Rect Surface::paintedBounds() const {
    // Margins are in the painter's units: 6 at a stretch of 2 reach 3 beyond the surface on each
    // side.
    const Point margin{_painter.margin / stretch().x, _painter.margin / stretch().y};
    return {-margin.x, -margin.y, _size.width + 2 * margin.x, _size.height + 2 * margin.y};
}

std::string Surface::sharingKey() const {
    // The stretch belongs here because `paint` lays out by it: the same size at another scale is
    // another picture.
    return std::string(_painter.name) + std::string(_tone->name) + std::to_string(int(_mood)) + " " + describe(_size) +
           " " + describe({stretch().x, stretch().y});
}

RasterCache::Savings Surface::savings() const {
    // A margin of 6 and a corner of 10 at a stretch of 2 give 8; without a corner it is 0,
    // whatever the margin.
    return {.endWidth = _painter.corner > 0 ? (_painter.margin + _painter.corner) / stretch().x : 0};
}

Point Surface::stretch() const {
    constexpr double least = 1e-3;
    // A mirrored surface counts by its plain size, and the lower limit keeps the divisions by this
    // from meeting a zero.
    return {std::max(std::abs(scaleX()), least), std::max(std::abs(scaleY()), least)};
}

Icon::Icon(std::string_view glyph, Size size) : _size(size) {
    setGlyph(glyph);
}

void Icon::setGlyph(std::string_view glyph) {
    if (!Library::shared().glyphs.contains(glyph))
        throw LayoutError("there is no glyph \"" + std::string(glyph) + '"');
    if (std::exchange(_glyph, glyph) != glyph)
        repaint();
}

void Icon::paint(cairo_t* cr) const {
    const double side = std::min(_size.width, _size.height);
    // Centres the largest square that fits: in 40 by 24 it has side 24 and moves 8 to the right.
    // Moving comes before scaling, so the shift is in the icon's units and not the glyph's.
    cairo_translate(cr, (_size.width - side) / 2, (_size.height - side) / 2);
    cairo_scale(cr, side / glyphSide, side / glyphSide);
    Brush brush(cr);
    for (const Element& path : Library::shared().glyphs.at(_glyph).children())
        paintPath(brush, path);
}

std::string Icon::sharingKey() const {
    return "glyph " + _glyph + " " + describe(_size);
}

void Picture::paint(cairo_t* cr) const {
    if (!_image || _image->rect().isEmpty())
        return;
    const Size size = _image->size();
    Point scale{_frame.width / size.width, _frame.height / size.height};
    // An image of 200 by 100 in a frame of 100 by 100 has scales 0.5 and 1. Cover takes 1 and
    // reaches 50 past the frame at the left and right; the remaining fit takes 0.5 and leaves room
    // above and below.
    if (_fit != Fit::Stretch)
        scale.x = scale.y = _fit == Fit::Cover ? std::max(scale.x, scale.y) : std::min(scale.x, scale.y);
    // Cairo applies the last of these first: the image's middle goes to the origin, is scaled
    // there and then moved to the middle of the frame.
    cairo_translate(cr, _frame.width / 2, _frame.height / 2);
    cairo_scale(cr, scale.x, scale.y);
    cairo_translate(cr, -size.width / 2, -size.height / 2);

    Point pixelSize{1, 1};
    // Measures an image pixel on the target, including any scale the context came with, since
    // `scale` alone would not tell how much is really shrunk.
    cairo_user_to_device_distance(cr, &pixelSize.x, &pixelSize.y);
    const bool mayHurry = std::min(pixelSize.x, pixelSize.y) > leastQuickScale;
    setSource(cr, *_image, mayHurry ? CAIRO_FILTER_BILINEAR : CAIRO_FILTER_GOOD);
    cairo_rectangle(cr, 0, 0, size.width, size.height);
    cairo_fill(cr);
}

} // namespace platform
