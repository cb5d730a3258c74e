#include "ui/dialogs/Wnd_LongText.h"

#include "ui/WindowArguments.h"

Wnd_LongText::Wnd_LongText() : Wnd_Base({.windowClassName = "LONGTEXTWINDOW", .isNeedBlock = true}) {}

void Wnd_LongText::excuteBeforeOpen() {
    const auto help = arguments<LongTextArguments>();
    field("title").setText(help.title);
    if (help.kind == LongTextArguments::Kind::Html)
        _content.setHtmlText(help.text);
    else
        _content.setText(help.text);
}
