/*
 * Sets a field's text and style and can let a number run to its new value over one second. Each
 * call also ends a count that is still running in the field, which would otherwise write over the
 * new text. The field's own text is the state of a count: the start is read from it, and the steps
 * are written to it.
 */
#include "core/text/EmbedFontUtil.h"

#include "core/rules/Values.h"
#include "core/text/Digits.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/text/TextField.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

std::vector<std::pair<Weak<TextField>, Tween>> runningCounts;

// Also drops the finished counts of other fields, so that the list does not grow without end.
void stopCounting(const TextField& field) {
    for (auto& [counter, tween] : runningCounts)
        if (counter == &field)
            tween.cancel();
    std::erase_if(runningCounts, [](const auto& count) { return !count.second.isRunning(); });
}

// Takes out the commas that groupDigits put in: "1,234" gives 1234.
double shownNumber(std::string_view text) {
    return toNumber(replaceAll(text, ",", ""));
}

void countTo(TextField& field, std::int64_t target) {
    const auto shown = [&field] { return shownNumber(field.text()); };
    const auto show = [&field](double number) { field.setText(groupDigits(std::to_string(wholePart(number)))); };
    runningCounts.emplace_back(&field, Tween::to(&field, &field, 1s).value("count", shown, show, target));
}

void prepare(TextField& field, const EmbedFontUtil::Style& style) {
    stopCounting(field);
    field.setFont(style.font);
    if (style.font == Font::Game && style.size)
        field.setFontSize(*style.size);
}

} // namespace

void EmbedFontUtil::setText(TextField* field, std::string_view text, const Style& style, Count count) {
    if (!field)
        return;
    prepare(*field, style);
    // Turns the mouse off at most, whereas setHtmlText sets it either way.
    if (!style.mouseEnabled)
        field->setMouseEnabled(false);
    if (count == Count::No)
        return field->setText(text);

    const std::int64_t target = wholePart(shownNumber(text)); // before the field changes: it may be its own text
    // A text that is no number gives nothing to count from, so the count starts at 0.
    if (count == Count::FromZero || std::isnan(shownNumber(field->text())))
        field->setText("0");
    countTo(*field, target);
}

void EmbedFontUtil::setHtmlText(TextField* field, std::string_view html, const Style& style) {
    if (!field)
        return;
    field->setMouseEnabled(style.mouseEnabled);
    field->setHtmlText(html);
    prepare(*field, style); // its size holds for all of the text, whatever the markup says
}

std::string EmbedFontUtil::createHtmlText(std::string_view html, std::string_view color, int size) {
    std::string tag = "<font";
    if (!color.empty())
        tag.append(" color='").append(color).append("' ");
    if (size != 0)
        tag += " size='" + std::to_string(size) + "' ";
    return tag.append(">").append(html).append("</font>");
}
