#include "display/ImageText.h"

#include "core/text/EmbedFontUtil.h"
#include "platform/text/TextField.h"

using namespace platform;

ImagePtr ImageText::Get(std::string_view html, const Style& style) {
    constexpr Size room{600, 100};
    constexpr double margin = 5;

    const TextFormat format{
        .font = FontNames::NORMAL, .size = style.size, .color = 0xffffff, .letterSpacing = style.letterSpacing};
    const auto field = std::make_shared<TextField>(room, format);
    field->setHtmlText(html);
    field->setFilters(style.filters);

    const Snapshot shot = field->snapshot();
    return shot.image->cropped({-shot.origin.x, -shot.origin.y, std::ceil(field->textWidth()) + margin,
                                std::ceil(field->textHeight()) + margin});
}
