/*
 * Shows a text through a TextBlock that typeset() throws away and block() makes again when
 * something next measures or paints it. Setters change content, format or size and then call
 * typeset(), which for a field with automatic size also measures at once and moves the field.
 * `_scroll` shifts the block against the field, so painting subtracts it and looking up a point
 * adds it.
 */
#include "platform/text/TextField.h"

#include "platform/foundation/Strings.h"

#include <algorithm>
#include <utility>

namespace platform {
namespace {

/// Room for the shadow, the outline and the letters that lean out of their line.
constexpr double roomBeyondBox = 3;
constexpr double caretRoom = 2;

} // namespace

void TextField::setContent(StyledText content) {
    // An equal text keeps its scroll position, caret and selection.
    if (content == _content)
        return;
    _content = std::move(content);
    _editor.setText(_content.text);
    _scroll = {};
    if (std::ranges::any_of(_content.spans, [](const auto& span) { return !span.style.link.empty(); }))
        addEventListener(MouseEvent::click, this, &TextField::followLink);
    typeset();
}

void TextField::setFormat(const TextFormat& format) {
    if (std::exchange(_format, format) != format)
        typeset();
}

void TextField::setTextColor(Color color) {
    reformat(&TextFormat::color, color);
    unstyle(&TextStyle::color);
}

void TextField::setFontSize(double size) {
    reformat(&TextFormat::size, size);
    unstyle(&TextStyle::size);
}

template <class T>
void TextField::unstyle(std::optional<T> TextStyle::*property) {
    // The `|=` below does not stop at the first hit, so the property is cleared in each span.
    bool hadAny = false;
    for (StyledText::Span& span : _content.spans)
        hadAny |= std::exchange(span.style.*property, std::nullopt).has_value();
    if (hadAny)
        typeset();
}

void TextField::setWidth(double width) {
    _size.width = std::max(width, 0.0);
    typeset();
}

void TextField::setHeight(double height) {
    _size.height = std::max(height, 0.0);
    typeset();
}

void TextField::setAutoSize(AutoSize autoSize) {
    if (std::exchange(_autoSize, autoSize) != autoSize)
        typeset();
}

double TextField::maxScrollY() const {
    return std::max(0.0, textHeight() - _size.height);
}

void TextField::paint(cairo_t* cr) const {
    cairo_translate(cr, -_scroll.x, -_scroll.y);
    if (hasFocus())
        paintSelection(cr);
    block().paint(cr);
}

/// No more than the letters cover, which keeps the picture of a wide field small.
Rect TextField::paintedBounds() const {
    // The caret and the selection may stand where there are no letters, even in an empty field.
    if (takesText())
        return visibleArea();
    if (text().empty())
        return {};
    return Matrix::translation(_scroll * -1).apply(block().extent()).grown(roomBeyondBox).intersection(visibleArea());
}

/// A long text is mostly seen through an opening.
RasterCache::Savings TextField::savings() const {
    constexpr double longText = 200;
    return {.inBands = _size.height > longText};
}

/// A single line may stand out above and below its box; several are cut exactly where they scroll away.
Rect TextField::visibleArea() const {
    const Rect lines = block().extent();
    const double aside = lines.width > _size.width + 0.5 ? 0 : roomBeyondBox;
    const bool scrolls = numLines() > 1 && lines.height > _size.height + 1;
    // A line of 26 in a box of 20 gets 3 + 6 = 9 above and as much below.
    const double above = scrolls ? 0 : roomBeyondBox + std::max(0.0, lines.height - _size.height);
    return {-aside, -above, _size.width + 2 * aside, _size.height + 2 * above};
}

void TextField::typeset() {
    _block.reset();
    repaint();
    if (_autoSize == AutoSize::None)
        return;

    const Size fitted{_format.wordWrap ? _size.width : std::ceil(textWidth()), std::ceil(textHeight())};
    // With the right edge fixed, a field that goes from 100 to 60 moves right by 40, times its
    // scale.
    const double anchor = _autoSize == AutoSize::Left ? 0 : _autoSize == AutoSize::Center ? 0.5 : 1;
    setX(x() + (_size.width - fitted.width) * anchor * scaleX());
    _size = fitted;
    // Measuring has just made the block, for the old size; it moves into the new box without
    // having its lines set again.
    _block->setBox(fitted);
}

const TextBlock& TextField::block() const {
    if (_block)
        return *_block;
    TextFormat format = _format;
    // Shrinking to the present box would spoil the measure that automatic size needs, and a text
    // with a caret scrolls instead.
    if (_autoSize != AutoSize::None || takesText())
        format.overflow = Overflow::Clip;
    if (!_isPassword)
        return _block.emplace(_content, format, _size);
    return _block.emplace(StyledText{toUtf8(std::u32string(toCodePoints(text()).size(), U'•'))}, format, _size);
}

void TextField::scrollTo(Point scroll) {
    // The extra room lets the caret behind the last letter come into view: a text of 150 in a
    // field of 100 scrolls to 52.
    const double farthest = _format.wordWrap ? 0 : std::max(0.0, textWidth() + caretRoom - _size.width);
    _scroll = {std::clamp(scroll.x, 0.0, farthest), std::clamp(scroll.y, 0.0, maxScrollY())};
    repaint();
}

void TextField::followLink(MouseEvent& click) {
    constexpr std::string_view scheme = "event:";
    const TextStyle* style = block().styleAt(globalToLocal(click.position) + _scroll);
    if (style && !style->link.empty())
        dispatchEvent(link, TextEvent(style->link.substr(style->link.starts_with(scheme) ? scheme.size() : 0)));
}

} // namespace platform
