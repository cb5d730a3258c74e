#pragma once

#include "platform/foundation/Geometry.h"

#include <pango/pangocairo.h>

#include <memory>

namespace platform {

/// The pixels that a row of letters covers, to paint through in any colour.
///
/// Cairo would put ready-made glyphs on whole pixels and so space them unevenly, and filling every outline anew takes
/// longer than a frame for a page of text. So each letter is filled once for each quarter of a pixel that it stands on.
class Stencil {
public:
    struct Row {
        const PangoGlyphItem& letters;
        Point start; ///< on the baseline, in the coordinates of `cr`, which must not be rotated
        /// With a width, the letters come with a line around them.
        double outlineWidth = 0;
    };

    /// Of as much of the row as `cr` can show.
    Stencil(cairo_t* cr, const Row& row);

    /// With the source that `cr` has.
    void paintThrough(cairo_t* cr, int pixelsLower = 0) const;

private:
    explicit Stencil(const Rect& pixels);

    static const Stencil& ofLetter(PangoFont* font, PangoGlyph glyph, Point scale, int quarters, double outlineWidth);
    void add(const Stencil& letter, Point place);

    Rect _pixels;
    std::shared_ptr<cairo_surface_t> _coverage;
};

} // namespace platform
