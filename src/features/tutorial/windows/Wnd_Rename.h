#pragma once

#include "platform/display/InputEvents.h"
#include "ui/Wnd_Base.h"

/// Asks a new player for a name, at the end of the tutorial.
class Wnd_Rename : public Wnd_Base {
public:
    Wnd_Rename() : Wnd_Base({.windowClassName = "RENAME_WINDOW"}) {}

    /// Also during the tutorial, which then goes on under the old name.
    void closeByPlayer() override { closeWindow(); }

private:
    void excuteBeforeOpen() override;
    void onKeyUp(const platform::KeyboardEvent& release);
    void submit();
    /// It may come after the window has closed.
    static void onAnswer(const std::string& name, const std::string& answer);
};
