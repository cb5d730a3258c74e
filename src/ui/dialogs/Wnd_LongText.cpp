/*
 * Puts a title and a text, plain or HTML, into a scrolling page and then takes unused height off
 * the window. The text has to be set before the fit, which measures the field that holds it.
 */
#include "ui/dialogs/Wnd_LongText.h"

#include "ui/WindowArguments.h"

#include <algorithm>

Wnd_LongText::Wnd_LongText() : Wnd_Base({.windowClassName = "LONGTEXTWINDOW", .isNeedBlock = true}) {}

void Wnd_LongText::excuteBeforeOpen() {
    const auto help = arguments<LongTextArguments>();
    field("title").setText(help.title);
    if (help.kind == LongTextArguments::Kind::Html)
        _content.setHtmlText(help.text);
    else
        _content.setText(help.text);
    fitToText();
}

/// A few lines need no tall window.
void Wnd_LongText::fitToText() {
    constexpr double lowestPage = 160;
    // With a view of 400, a field of 100 and a page of 420, the text leaves 300 over but the page
    // may lose only 260, so 260 is taken.
    const double empty =
        std::min(_content.height() - _content.textField().height(), part("page").height() - lowestPage);
    if (empty <= 0)
        return;
    for (const char* ground : {"frame", "page"})
        part(ground).setHeight(part(ground).height() - empty);
    material().setY(material().y() + empty / 2);
}
