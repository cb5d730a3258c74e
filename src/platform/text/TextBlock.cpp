/*
 * Sets a styled text in lines with Pango, fits it into a box by narrowing, shrinking or cutting
 * it, and paints it through stencils. The constructor fills the layout, lays the styles over it
 * and only then shrinks, because shrinking measures the finished lines. Pango works in unshrunk
 * units throughout; `_shrink` holds what is still to be applied, and toBox() joins it with the
 * alignment into one matrix. Measures go out through that matrix, points come in through its
 * inverse, and paint() puts it on the cairo context before trace() makes the stencils.
 */
#include "platform/text/TextBlock.h"

#include "platform/foundation/Strings.h"
#include "platform/graphics/Canvas.h"
#include "platform/text/Stencil.h"

#include <pango/pangocairo.h>

#include <algorithm>

namespace platform {
namespace {

constexpr const char* families =
    "Roboto Condensed, WenQuanYi Micro Hei, DejaVu Sans, FreeSans, FreeSerif, Symbola, sans-serif";

/// A line that is too long is first narrowed to this, which the eye hardly notices, and only then made smaller.
constexpr double narrowest = 0.85;
constexpr double shrinkStep = 0.05;
/// It shrinks to neither less than this share of its size nor fewer pixels than can be read.
constexpr double smallestShare = 0.6;
constexpr double smallestSize = 12;

/// How far the shadow or the outline of a line reaches into a band beside it.
constexpr double overhang = 3;
constexpr double outlineWidth = 2.6;

// The clamp keeps the product inside an int: Pango counts 1024 units to a pixel, so 1e6 pixels
// become 1,024,000,000, below the limit of 2,147,483,647.
int toUnits(double pixels) {
    return pango_units_from_double(std::clamp(pixels, -1e6, 1e6));
}
double toPixels(int units) {
    return pango_units_to_double(units);
}
Rect toRect(const PangoRectangle& rect) {
    return {toPixels(rect.x), toPixels(rect.y), toPixels(rect.width), toPixels(rect.height)};
}

/// Without hinting and rounding, so that no measure depends on the scale at which a text is later painted.
PangoContext* context() {
    static PangoContext* const shared = [] {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(made, false);
        pango_context_set_language(made, pango_language_from_string("en"));
        return made;
    }();
    return shared;
}

void setFont(PangoLayout* layout, const TextFormat& format) {
    PangoFontDescription* font = pango_font_description_new();
    // Pango keeps this pointer without copying the names, so they must outlive the layouts that
    // use them; `families` is a constant and does.
    pango_font_description_set_family_static(font, families);
    pango_font_description_set_weight(font, format.font == Font::Game ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_MEDIUM);
    pango_font_description_set_absolute_size(font, toUnits(std::max(format.size, 1.0)));
    pango_layout_set_font_description(layout, font);
    pango_font_description_free(font);
}

/// Texts name pure screen colours, which glare, and blue can hardly be read. Their letters take a calmer tone of the
/// same name: a light one, or a dark one where the text around them is dark and so stands on paper.
Color readable(Color named, Color textAround) {
    constexpr struct {
        std::uint32_t pure, light, dark;
    } tones[] = {{0xff0000, 0xff5040, 0xc0241a}, {0xff00ff, 0xee8ae4, 0x96308c}, {0x0000ff, 0x82b0ff, 0x2a55b0},
                 {0x00ff00, 0x8ade5c, 0x3a7a1e}, {0x00ffff, 0x74d8e8, 0x1c7484}, {0xffff00, 0xffe25a, 0x886600}};
    const bool isOnPaper = std::max({textAround.red(), textAround.green(), textAround.blue()}) < 0.5;
    // Only an exact match is replaced: 0xff0000 becomes 0xff5040, or 0xc0241a on paper, while
    // 0xfe0000 stays as it is. The alpha is kept in either case.
    const auto tone = std::ranges::find(tones, named.rgb, [](const auto& each) { return each.pure; });
    return tone == std::end(tones) ? named : Color(isOnPaper ? tone->dark : tone->light, named.alpha);
}

/// How much of the spare room lies before the text.
template <class Alignment>
double share(Alignment alignment) {
    // The values 0, 1 and 2 give 0, 0.5 and 1: none of the spare room, half of it, or all of it.
    return static_cast<int>(alignment) / 2.0;
}

/// The nearest height that lies between two rows of pixels: letters that stand on it have sharp feet.
double snapped(cairo_t* cr, double y) {
    cairo_matrix_t matrix;
    cairo_get_matrix(cr, &matrix);
    // Goes to device rows, rounds and comes back. With a scale of 1.5 and an offset of 0.25, y =
    // 10 lies at 15.25, is rounded to 15 and returns as 9.83. A scale of 0 has no way back, so y
    // is left alone.
    return matrix.yy == 0 ? y : (std::round(y * matrix.yy + matrix.y0) - matrix.y0) / matrix.yy;
}

} // namespace

/// Letters of one colour in one line.
struct TextBlock::Run {
    Stencil letters;
    std::optional<Stencil> outlined;
    Rect underline; ///< empty if they have none
    Color color;
};

TextBlock::TextBlock(StyledText text, const TextFormat& format, Size box)
    : _text(std::move(text)), _format(format), _box(box), _layout(pango_layout_new(context()), g_object_unref) {
    constexpr PangoAlignment alignments[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
    PangoLayout* layout = _layout.get();
    setFont(layout, format);
    // One byte replaces one byte, so offsets in the layout are also offsets in `_text`, which
    // styleAt(), placeAt() and trace() rely on.
    const std::string shown = replaceAll(_text.text, "\t", " "); // the game's texts have no columns
    pango_layout_set_text(layout, shown.data(), int(shown.size()));
    pango_layout_set_auto_dir(layout, false);
    pango_layout_set_alignment(layout, alignments[int(format.align)]);
    pango_layout_set_spacing(layout, toUnits(format.leading));
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    if (format.wordWrap)
        pango_layout_set_width(layout, toUnits(std::max(box.width, 1.0)));
    applyStyles();

    if (format.overflow == Overflow::Shrink && box.width > 0 && box.height > 0)
        format.wordWrap ? shrinkParagraphs() : shrinkLine();
}

Rect TextBlock::extent() const {
    return toBox().apply(unscaledExtent());
}

int TextBlock::lineCount() const {
    return pango_layout_get_line_count(_layout.get());
}

bool TextBlock::isCutShort() const {
    return pango_layout_is_ellipsized(_layout.get());
}

const TextStyle* TextBlock::styleAt(Point point) const {
    const Point inner = toBox().inverse().apply(point);
    int byte = 0;
    if (!pango_layout_xy_to_index(_layout.get(), toUnits(inner.x), toUnits(inner.y), &byte, nullptr))
        return nullptr;
    return &_text.styleAt(std::size_t(byte));
}

std::size_t TextBlock::placeAt(Point point) const {
    const Point inner = toBox().inverse().apply(point);
    int byte = 0;
    int lettersPassed = 0;
    // Pango names the letter at the point and how many characters to go past its start: over the
    // right half of a two-byte letter at byte 3 that is 3 and 1, which gives place 5. The answer
    // is used for points outside the text too, where it is the nearest letter.
    pango_layout_xy_to_index(_layout.get(), toUnits(inner.x), toUnits(inner.y), &byte, &lettersPassed);
    const char* start = _text.text.c_str();
    return std::size_t(g_utf8_offset_to_pointer(start + byte, lettersPassed) - start);
}

Rect TextBlock::caretAt(std::size_t place) const {
    PangoRectangle caret;
    pango_layout_get_cursor_pos(_layout.get(), int(std::min(place, _text.text.size())), &caret, nullptr);
    return toBox().apply(toRect(caret));
}

std::vector<Rect> TextBlock::cover(std::size_t begin, std::size_t end) const {
    std::vector<Rect> lines;
    const Matrix placing = toBox();
    for (std::size_t byte = begin; byte < std::min(end, _text.text.size());
         byte += std::size_t(g_utf8_skip[guchar(_text.text[byte])])) {
        PangoRectangle position;
        pango_layout_index_to_pos(_layout.get(), int(byte), &position);
        const Rect letter = placing.apply(toRect(position));
        if (lines.empty() || letter.center().y > lines.back().bottom())
            lines.push_back(letter);
        else
            lines.back() = lines.back().united(letter);
    }
    return lines;
}

void TextBlock::paint(cairo_t* cr) const {
    const Matrix placing = toBox();
    cairo_save(cr);
    // Measured before the block's own scale is applied, so that shrinking the text does not bring
    // its shadow nearer. At two device pixels to a unit, the shadow falls two pixels lower.
    Point shadowOffset{0, 1};
    cairo_user_to_device_distance(cr, &shadowOffset.x, &shadowOffset.y);
    cairo_translate(cr, placing.tx, placing.ty);
    cairo_scale(cr, placing.a, placing.d);

    // The stencils are made for the matrix that `cr` has now, so trace() must come after the
    // translation and the scaling.
    const std::vector<Run> runs = trace(cr);
    // Shadows, outlines and letters each get a pass over all runs, so that the outline of one run
    // cannot cover the letters of its neighbour.
    for (const Run& run : runs) {
        // A faint text casts a faint shadow: alphas of 0.5 and 0.8 give 0.4. An outlined run casts
        // the shadow of its outline instead.
        const double strength = run.outlined ? _format.outline.alpha : run.color.alpha;
        setSource(cr, Color(_format.shadow.rgb, _format.shadow.alpha * strength));
        (run.outlined ? *run.outlined : run.letters).paintThrough(cr, int(std::round(shadowOffset.y)));
    }
    setSource(cr, _format.outline);
    for (const Run& run : runs)
        if (run.outlined)
            run.outlined->paintThrough(cr);
    for (const Run& run : runs) {
        setSource(cr, readable(run.color, _format.color));
        run.letters.paintThrough(cr);
        cairo_rectangle(cr, run.underline.x, run.underline.y, run.underline.width, run.underline.height);
        cairo_fill(cr);
    }
    cairo_restore(cr);
}

void TextBlock::applyStyles() {
    PangoAttrList* attributes = pango_attr_list_new();
    // An attribute without a range holds for the whole text. This one stops Pango from adding a
    // hyphen where it breaks a line inside a word.
    pango_attr_list_insert(attributes, pango_attr_insert_hyphens_new(false));
    if (_format.capitals)
        pango_attr_list_insert(attributes, pango_attr_text_transform_new(PANGO_TEXT_TRANSFORM_UPPERCASE));
    if (_format.letterSpacing != 0)
        pango_attr_list_insert(attributes, pango_attr_letter_spacing_new(toUnits(_format.letterSpacing)));

    const auto insert = [attributes](PangoAttribute* attribute, std::size_t begin, std::size_t end) {
        attribute->start_index = guint(begin);
        attribute->end_index = guint(end);
        pango_attr_list_insert(attributes, attribute);
    };
    constexpr std::string_view beforeCount = " ×"; // "Ration Crate ×2" is not broken before its count
    for (std::size_t at = 0; (at = _text.text.find(beforeCount, at)) != std::string::npos; at += beforeCount.size())
        insert(pango_attr_allow_breaks_new(false), at, at + beforeCount.size());

    for (const StyledText::Span& span : _text.spans) {
        const auto add = [&](PangoAttribute* attribute) { insert(attribute, span.begin, span.end); };
        // Colours and underlines are painted here, not by Pango; this only makes it end a run where a span ends.
        add(pango_attr_foreground_new(guint16(span.begin), 0, 0));
        if (span.style.size)
            add(pango_attr_size_new_absolute(toUnits(*span.style.size)));
        if (span.style.bold)
            add(pango_attr_weight_new(PANGO_WEIGHT_BOLD));
        if (span.style.italic)
            add(pango_attr_style_new(PANGO_STYLE_ITALIC));
    }
    pango_layout_set_attributes(_layout.get(), attributes);
    pango_attr_list_unref(attributes);
}

// The smallest letters in the text decide. At size 16 the limit is 12 / 16 = 0.75; at 30 it is
// 0.6, because 0.4 would be too little; at 12 or below it is 1, so the height is never reduced.
double TextBlock::smallestScale() const {
    double size = _format.size;
    for (const StyledText::Span& span : _text.spans)
        size = std::min(size, span.style.size.value_or(size));
    return std::max(smallestShare, smallestSize / std::max(size, smallestSize));
}

void TextBlock::shrinkLine() {
    const double smallest = smallestScale();
    const Rect natural = unscaledExtent();
    const double across = _box.width / std::max(natural.width, _box.width);
    const double down = lineCount() > 1 ? std::min(1.0, _box.height / natural.height) : 1;
    // In a box of 200, a line of 250 has `across` = 0.8: its height becomes 0.8 / 0.85 = 0.94 and
    // its width 0.8. A line of 220 has 0.91, keeps its full height and is only narrowed.
    _shrink.y = std::max(smallest, std::min(down, across / narrowest));
    _shrink.x = std::clamp(across, _shrink.y * narrowest, _shrink.y);
    // Even the narrowest letters do not fit. The layout measures in unshrunk units, so the width
    // it may fill is that of the box divided by the scale.
    if (across < smallest * narrowest) {
        pango_layout_set_width(_layout.get(), toUnits(_box.width / _shrink.x));
        pango_layout_set_ellipsize(_layout.get(), PANGO_ELLIPSIZE_END);
    }
}

void TextBlock::shrinkParagraphs() {
    // A single line always fits, and one unit of excess is let pass.
    const auto fits = [this] { return lineCount() == 1 || unscaledExtent().height * _shrink.y <= _box.height + 1; };
    const double smallest = smallestScale();
    // Narrower letters leave room for more words in a line, so each step widens the layout and
    // measures it anew. With a limit of 0.6, both scales fall together to 0.6; then the width
    // alone goes on to 0.51, where the loop ends.
    while (!fits() && _shrink.x > smallest * narrowest) {
        _shrink.x = std::max(_shrink.x - shrinkStep, smallest * narrowest);
        _shrink.y = std::max(_shrink.x, smallest);
        pango_layout_set_width(_layout.get(), toUnits(_box.width / _shrink.x));
    }
    if (!fits()) {
        pango_layout_set_height(_layout.get(), toUnits(_box.height / _shrink.y));
        pango_layout_set_ellipsize(_layout.get(), PANGO_ELLIPSIZE_END);
    }
}

Rect TextBlock::unscaledExtent() const {
    PangoRectangle logical;
    pango_layout_get_extents(_layout.get(), nullptr, &logical);
    return toRect(logical);
}

/// From Pango's coordinates to the box's. What is too large starts at the box's edge, where scrolling begins;
/// only a single line stays centred in a box that is too low for it.
Matrix TextBlock::toBox() const {
    const Rect lines = unscaledExtent();
    const double spareWidth = std::max(0.0, _box.width - lines.width * _shrink.x);
    double spareHeight = _box.height - lines.height * _shrink.y;
    if (spareHeight < 0 && lineCount() > 1)
        spareHeight = 0;
    const Point corner{spareWidth * share(_format.align), spareHeight * share(_format.verticalAlign)};
    // Pango has already aligned the lines within its own width, so their start is subtracted
    // again. Centred lines of 100 in a box of 200 start at 50; the spare room also gives 50, and
    // the shift is 0.
    return Matrix::placing({corner.x - lines.x * _shrink.x, corner.y - lines.y * _shrink.y}, _shrink.x, _shrink.y, 0);
}

std::vector<TextBlock::Run> TextBlock::trace(cairo_t* cr) const {
    double left = 0, top = 0, right = 0, bottom = 0;
    cairo_clip_extents(cr, &left, &top, &right, &bottom);

    std::vector<Run> runs;
    PangoLayoutIter* iterator = pango_layout_get_iter(_layout.get());
    do {
        PangoGlyphItem* glyphs = pango_layout_iter_get_run_readonly(iterator);
        PangoRectangle logical;
        pango_layout_iter_get_run_extents(iterator, nullptr, &logical);
        const Rect area = toRect(logical);
        // Pango ends each line with a run that has no glyphs. Runs outside the clip are skipped
        // too, with room left for shadow and outline. `continue` goes to the loop's condition and
        // so still moves the iterator on.
        if (!glyphs || area.bottom() < top - overhang || area.y > bottom + overhang)
            continue;

        // applyStyles() makes runs end where spans end, so the style at the first byte holds for
        // the entire run.
        const TextStyle& style = _text.styleAt(std::size_t(glyphs->item->offset));
        const double baseline = snapped(cr, toPixels(pango_layout_iter_get_baseline(iterator)));
        Run& run = runs.emplace_back(Run{.letters = Stencil(cr, {*glyphs, {area.x, baseline}}),
                                         .color = {style.color.value_or(_format.color.rgb), _format.color.alpha}});
        if (_format.outline.alpha > 0)
            run.outlined.emplace(cr, Stencil::Row{*glyphs, {area.x, baseline}, outlineWidth});
        if (style.underline || _format.underline)
            run.underline = {area.x, snapped(cr, baseline + area.height / 12), area.width, area.height / 16};
    } while (pango_layout_iter_next_run(iterator));
    pango_layout_iter_free(iterator);
    return runs;
}

} // namespace platform
