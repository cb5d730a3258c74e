/*
 * Fills the tooltip's layout with text, sizes the field by the options, and then sizes the
 * background to the field. The order matters, because each step measures what the one before it
 * has set.
 */
#include "ui/controls/ToolTips.h"

#include "core/functions/FieldTexts.h"
#include "core/text/EmbedFontUtil.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {
constexpr double roomAroundText = 20;
constexpr double roomAroundField = 15;
} // namespace

ToolTips::ToolTips(const std::string& text, const ToolTipOptions& options) {
    Layouts::fill(*this, "ToolTipsMC");
    setMouseEnabled(false);
    setMouseChildren(false);

    TextField& field = get<TextField>("content.contenttf");
    if (options.html)
        GlobalFunction::setHtmlText(&field, text);
    else
        EmbedFontUtil::setText(&field, text);
    if (options.width != 0)
        field.setWidth(options.width);
    // Comes after the fixed width, so with both options the text is measured within that width. A
    // text 130 wide gives a field of 150.
    if (options.fitWidth)
        field.setWidth(field.textWidth() + roomAroundText);

    DisplayObject& back = get("content.contentBack");
    // Cuts the size to whole units: a field 150.6 wide gives a background of 165.
    back.setWidth(std::trunc(field.width() + roomAroundField));
    back.setHeight(std::trunc(field.height() + roomAroundField));
}

void ToolTips::Fade() {
    setAlpha(0);
    Tween::to(this, this, fadeTime).alpha(1);
}
