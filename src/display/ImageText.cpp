/*
 * Lays the markup out in a text field of 600 by 100, takes a snapshot of it and cuts that down to
 * the text.
 */
#include "display/ImageText.h"

#include "core/text/EmbedFontUtil.h"
#include "platform/text/TextField.h"

using namespace platform;

ImagePtr ImageText::Get(std::string_view html, const Style& style) {
    constexpr Size room{600, 100};
    constexpr double margin = 5;
    constexpr Point inset{2, 2}; // for the glow

    const TextFormat format{
        .font = FontNames::NORMAL, .size = style.size, .color = 0xffffff, .letterSpacing = style.letterSpacing};
    const auto field = std::make_shared<TextField>(room, format);
    field->setHtmlText(html);
    field->setFilters(style.filters);

    const Snapshot shot = field->snapshot();
    const Rect area{0, 0, std::ceil(field->textWidth()) + margin, std::ceil(field->textHeight()) + margin};
    // The cut starts two pixels before the field's corner, so a text of 40.3 by 15 gives 46 by 20.
    return shot.image->cropped(area.moved(Point{} - inset - shot.origin));
}
