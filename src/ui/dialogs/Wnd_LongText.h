/*
 * A titled window whose text scrolls and whose height shrinks for a short text.
 */
#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/TextFieldScroll.h"

/// Help and rules, opened through `GlobalFunction::openLongTextInfoWindow`.
class Wnd_LongText : public Wnd_Base {
public:
    Wnd_LongText();

private:
    void excuteBeforeOpen() override;
    void fitToText();

    // Found in the window's own artwork, which works here because the base is constructed before
    // the members.
    TextFieldScroll& _content = TextFieldScroll::InitPage(field("content_tf"));
};
