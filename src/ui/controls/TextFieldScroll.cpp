/*
 * Puts a text field inside a scroller and moves it between 0, where its top shows, and `farEnd`,
 * the view's length less the field's height. That is negative for a text longer than the box and
 * positive for a shorter one. The bounds follow the field's height, so they shift whenever the
 * text or its width changes.
 */
#include "ui/controls/TextFieldScroll.h"

#include <algorithm>

using namespace platform;

TextFieldScroll& TextFieldScroll::Init(TextField& field, Rest rest, std::optional<Size> size) {
    const auto scroll = std::make_shared<TextFieldScroll>();
    scroll->takePlaceOf(field, Axis::Vertical, size);
    scroll->_field = std::static_pointer_cast<TextField>(field.shared_from_this());
    scroll->_rest = rest;

    TextFormat format = field.format();
    format.wordWrap = true;
    format.overflow = Overflow::Clip;
    format.verticalAlign = VerticalAlign::Top;
    field.setFormat(format);
    field.setAutoSize(AutoSize::Left);
    field.setPosition({});
    scroll->_listView.addChild(scroll->_field);
    return *scroll;
}

TextFieldScroll& TextFieldScroll::InitPage(TextField& field) {
    constexpr double roomForThumb = 18;
    TextFieldScroll& page = Init(field, Rest::Top);
    page._hold = Hold::OnceDragged;
    page._settleTime = 0.5s;
    page._pageBar = &page.add<ScrollBar>(page.viewSize(), ScrollBar::Tint::Blue);
    page._pageBar->fadeIn();
    // Narrower lines can wrap into more of them and make the field higher, so `rejust` has to come
    // after this.
    field.setWidth(field.width() - roomForThumb);
    page.rejust();
    return page;
}

void TextFieldScroll::setText(std::string_view text) {
    _field->setText(text);
    rejust();
}

void TextFieldScroll::setHtmlText(std::string_view markup) {
    _field->setHtmlText(markup);
    rejust();
}

void TextFieldScroll::appendLine(const std::string& line) {
    _field->setText(_field->text().empty() ? line : _field->text() + '\n' + line);
    if (!_gesture.isPressed())
        showEnd();
}

void TextFieldScroll::rejust() {
    if (_pageBar)
        setScrollable(farEnd() < 0);
    jumpTo(_rest == Rest::Top ? 0 : restingPlace());
}

void TextFieldScroll::onWheel(double steps) {
    if (farEnd() < 0)
        rollBy(steps, farEnd());
}

void TextFieldScroll::onScrolled() {
    // The bar gets the distance the text can travel as a positive number: 200 for a text of 300 in
    // a view of 100.
    if (_pageBar)
        _pageBar->update(scrollPosition(), _field->height(), -farEnd());
}

double TextFieldScroll::restingPlace() const {
    if (_rest == Rest::Top && farEnd() >= 0)
        return 0;
    // A text of 300 in a view of 100 is held between -200 and 0. One of 60 that rests at the
    // bottom has its far end at 40, and the maximum puts it there, against the lower edge.
    return std::max(farEnd(), std::min(scrollPosition(), 0.0));
}
