/*
 * Writes one amount as text, with its colour taken from the stock and its transparency from
 * whether it is 0.
 */
#include "ui/TextManager.h"

#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "platform/layout/Painters.h"
#include "platform/text/TextField.h"

using namespace platform;

void TextManager::setResource(TextField& field, Kind kind, std::int64_t amount, Check check) {
    constexpr Color affordable = 0xf1f4fc;
    // An amount equal to the stock can be paid: with `r1` at 500, 500 is enough and 501 lacks.
    // Plain numbers and times never lack.
    const bool isLacking =
        (kind == Kind::Metal && amount > BASE::_resources.r1) || (kind == Kind::Oil && amount > BASE::_resources.r2);
    field.setTextColor(isLacking && check == Check::Yes ? *colorNamed("red") : affordable);
    field.setFont(Font::Game);
    field.setText(kind == Kind::Seconds ? GLOBAL::ToTime(amount, {.brief = true})
                                        : GLOBAL::FormatNumber(static_cast<double>(amount)));
    field.setAlpha(amount == 0 ? 0.5 : 1);
}
