/*
 * Draws a row of glyphs into an 8-bit coverage mask in device pixels, through which any cairo
 * source can then be painted. The constructor sizes the mask to the visible ink, walks the glyphs
 * with a pen and adds a small mask for each one that has a shape. These letter masks come from
 * `ofLetter`, which keeps them in a static cache shared by all stencils. An empty `_pixels` marks
 * a stencil with nothing to draw, and painting then does nothing.
 */
#include "platform/text/Stencil.h"

#include <algorithm>
#include <map>
#include <span>
#include <tuple>

namespace platform {
namespace {

constexpr double curveTolerance = 0.2; ///< in pixels
constexpr double mostPixelsKept = 8e6;

/// A pixel wider than the ink on all sides.
Rect reachOf(const PangoRectangle& ink, double outlineWidth, const Matrix& toPixels) {
    const Rect area{pango_units_to_double(ink.x), pango_units_to_double(ink.y), pango_units_to_double(ink.width),
                    pango_units_to_double(ink.height)};
    // Half the outline lies outside the letter's edge, because a stroke is centred on its path.
    return toPixels.apply(area.grown(outlineWidth / 2)).grown(1).roundedOut();
}

Matrix matrixOf(cairo_t* cr) {
    cairo_matrix_t matrix;
    cairo_get_matrix(cr, &matrix);
    // Takes over just the offset and the two scales, so the context is expected to be neither
    // turned nor sheared.
    return Matrix::placing({matrix.x0, matrix.y0}, matrix.xx, matrix.yy, 0);
}

Rect pixelsShownOf(cairo_t* cr, const Stencil::Row& row) {
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(cr, &left, &top, &right, &bottom);
    constexpr double shadowRoom = 2;
    // The clip is widened because a mask painted lower can bring ink from just above it into view.
    const Rect shown = matrixOf(cr).apply(Rect{left, top, right - left, bottom - top}.grown(shadowRoom)).roundedOut();

    PangoRectangle ink;
    pango_glyph_string_extents(row.letters.glyphs, row.letters.item->analysis.font, &ink, nullptr);
    return reachOf(ink, row.outlineWidth, matrixOf(cr) * Matrix::translation(row.start)).intersection(shown);
}

void fillLetter(cairo_surface_t* surface, PangoFont* font, PangoGlyph glyph, const Matrix& toPixels, double outline) {
    // The geometry stays zero, so the letter stands exactly at the origin that the matrix gives.
    PangoGlyphInfo letter{.glyph = glyph};
    int cluster = 0;
    PangoGlyphString string{.num_glyphs = 1, .glyphs = &letter, .log_clusters = &cluster};

    cairo_t* cr = cairo_create(surface);
    cairo_translate(cr, toPixels.tx, toPixels.ty);
    // The outline is scaled too, since its width is set in the same units as the letter.
    cairo_scale(cr, toPixels.a, toPixels.d);
    cairo_set_tolerance(cr, curveTolerance);
    cairo_move_to(cr, 0, 0);
    pango_cairo_glyph_string_path(cr, font, &string);
    // Keeps the path, which the stroke below needs again.
    cairo_fill_preserve(cr);
    if (outline > 0) {
        cairo_set_line_width(cr, outline);
        cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
        cairo_stroke(cr);
    }
    cairo_destroy(cr);
    // `add` reads the bytes directly, so cairo must have finished with them.
    cairo_surface_flush(surface);
}

} // namespace

Stencil::Stencil(cairo_t* cr, const Row& row) : Stencil(pixelsShownOf(cr, row)) {
    if (_pixels.isEmpty())
        return;
    const Matrix toPixels = matrixOf(cr);
    const PangoGlyphString& string = *row.letters.glyphs;
    Point pen = row.start;
    for (const PangoGlyphInfo& letter : std::span(string.glyphs, string.num_glyphs)) {
        const auto [advance, aside, down] = letter.geometry;
        const Point place = toPixels.apply(pen + Point{pango_units_to_double(aside), pango_units_to_double(down)});
        // Comes before the check for an empty glyph, which draws nothing but still takes up its
        // width.
        pen.x += pango_units_to_double(advance);
        if (letter.glyph == PANGO_GLYPH_EMPTY)
            continue;
        // Across, letters are placed to a quarter of a pixel, so at most four masks per letter are
        // needed: 10.3 becomes 10.25, which is pixel 10 and quarter 1. Rounding down also works
        // left of zero: -0.25 is pixel -1 and quarter 3. Downwards, whole pixels do.
        const double x = std::round(place.x * 4) / 4;
        const int quarters = int((x - std::floor(x)) * 4);
        add(ofLetter(row.letters.item->analysis.font, letter.glyph, toPixels.scale(), quarters, row.outlineWidth),
            {std::floor(x), std::round(place.y)});
    }
    // The bytes were changed behind cairo's back, and it must not go on using an older state of
    // them.
    cairo_surface_mark_dirty(_coverage.get());
}

void Stencil::paintThrough(cairo_t* cr, int pixelsLower) const {
    if (_pixels.isEmpty())
        return;
    cairo_save(cr);
    // The mask is already in device pixels, so the current transformation must not apply again. It
    // therefore lands where the context stood at construction, whatever has been set since.
    cairo_identity_matrix(cr);
    cairo_mask_surface(cr, _coverage.get(), _pixels.x, _pixels.y + pixelsLower);
    cairo_restore(cr);
}

Stencil::Stencil(const Rect& pixels)
    : _pixels(pixels), _coverage(cairo_image_surface_create(CAIRO_FORMAT_A8, int(pixels.width), int(pixels.height)),
                                 cairo_surface_destroy) {
    // Without a surface there are no bytes to write to; the empty area makes the other methods
    // stop early.
    if (cairo_surface_status(_coverage.get()) != CAIRO_STATUS_SUCCESS)
        _pixels = {};
}

/// Its pixels count from the whole pixel at which the letter begins.
const Stencil& Stencil::ofLetter(PangoFont* font, PangoGlyph glyph, Point scale, int quarters, double outlineWidth) {
    struct Kept {
        std::shared_ptr<void> font; ///< so that no other font gets its address
        Stencil letter;
    };
    static std::map<std::tuple<PangoGlyph, int, PangoFont*, double, double, double>, Kept> kept;
    static double pixelsKept = 0;

    const std::tuple key(glyph, quarters, font, scale.x, scale.y, outlineWidth);
    if (const auto known = kept.find(key); known != kept.end())
        return known->second.letter;
    // The cache is emptied as a whole, which ends the life of references given out before. A
    // caller must be done with one letter before it asks for the next, as the constructor is.
    if (pixelsKept > mostPixelsKept) {
        kept.clear();
        pixelsKept = 0;
    }

    PangoRectangle ink;
    pango_font_get_glyph_extents(font, glyph, &ink, nullptr);
    const Matrix toPixels = Matrix::placing({quarters / 4.0, 0}, scale.x, scale.y, 0);
    const Stencil letter(reachOf(ink, outlineWidth, toPixels));
    // Shifts the letter so that its top left pixel falls on the first byte of the surface.
    // `_pixels` still holds the offset, which `add` needs to place it.
    fillLetter(letter._coverage.get(), font, glyph, Matrix::translation(letter._pixels.topLeft() * -1) * toPixels,
               outlineWidth);
    pixelsKept += letter._pixels.width * letter._pixels.height;
    // The deleter also runs for a null font, which `g_clear_object` accepts.
    const std::shared_ptr<void> heldFont(font ? g_object_ref(font) : nullptr,
                                         [](void* held) { g_clear_object(&held); });
    return kept.emplace(key, Kept{heldFont, letter}).first->second.letter;
}

void Stencil::add(const Stencil& letter, Point place) {
    const Rect placed = Matrix::translation(place).apply(letter._pixels);
    // Letters may stick out of the row's area, and only the shared part has bytes in both
    // surfaces.
    const Rect shared = placed.intersection(_pixels);
    if (shared.isEmpty())
        return;
    const auto rowOf = [&shared](cairo_surface_t* surface, const Rect& area, int y) {
        // If the letter begins at -2 and the row at 0, the shared part begins at 0: byte 2 of the
        // letter goes to byte 0 of the row. The stride is used because cairo may pad its rows.
        return cairo_image_surface_get_data(surface) +
               (int(shared.y - area.y) + y) * cairo_image_surface_get_stride(surface) + int(shared.x - area.x);
    };
    const int width = int(shared.width);
    for (int y = 0; y < shared.height; ++y) {
        const unsigned char* from = rowOf(letter._coverage.get(), placed, y);
        unsigned char* to = rowOf(_coverage.get(), _pixels, y);
        for (int x = 0; x < width; ++x)
            to[x] = static_cast<unsigned char>(std::min(to[x] + from[x], 255));
    }
}

} // namespace platform
