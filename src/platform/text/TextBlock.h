#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/text/Markup.h"
#include "platform/text/TextFormat.h"

#include <cairo.h>

#include <memory>

using PangoLayout = struct _PangoLayout;

namespace platform {

/// A text set in lines inside a box. It is set once, in the box's own units, so that its lines break at the same
/// words on every screen. Places in the text are byte offsets.
class TextBlock {
public:
    TextBlock(StyledText text, const TextFormat& format, Size box);

    /// Moves the lines as they are into another box.
    void setBox(Size box) { _box = box; }

    /// Where the lines stand in the box; they may reach beyond it.
    Rect extent() const;
    int lineCount() const;
    /// The height of its letters after any shrinking.
    double fontSize() const { return _format.size * _shrink.y; }
    /// Whether it ends in "…" for lack of room.
    bool isCutShort() const;

    /// The style of the letter under the point; none beside the letters.
    const TextStyle* styleAt(Point point) const;
    /// The gap between letters that is nearest to the point.
    std::size_t placeAt(Point point) const;
    /// The line, without width, that a caret at this place covers.
    Rect caretAt(std::size_t place) const;
    /// One rectangle for each line that the stretch touches.
    std::vector<Rect> cover(std::size_t begin, std::size_t end) const;

    void paint(cairo_t* cr) const;

private:
    struct Run;

    void applyStyles();
    double smallestScale() const;
    void shrinkLine();
    void shrinkParagraphs();
    Rect unscaledExtent() const;
    Matrix toBox() const;
    std::vector<Run> trace(cairo_t* cr) const;

    StyledText _text;
    TextFormat _format;
    Size _box;
    std::shared_ptr<PangoLayout> _layout;
    Point _shrink{1, 1};
};

} // namespace platform
