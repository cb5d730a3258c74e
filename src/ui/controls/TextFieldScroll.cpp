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
    field.setFormat(format);
    field.setAutoSize(AutoSize::Left);
    field.setPosition({});
    scroll->_listView.addChild(scroll->_field);
    return *scroll;
}

void TextFieldScroll::rejust() {
    jumpTo(_rest == Rest::Top ? 0 : restingPlace());
}

void TextFieldScroll::onWheel(double steps) {
    if (farEnd() < 0)
        rollBy(steps, farEnd());
}

double TextFieldScroll::restingPlace() const {
    if (_rest == Rest::Top && farEnd() >= 0)
        return 0;
    return std::max(farEnd(), std::min(scrollPosition(), 0.0));
}
