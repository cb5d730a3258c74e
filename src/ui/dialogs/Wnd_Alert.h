#pragma once

#include "ui/WindowArguments.h"
#include "ui/Wnd_Base.h"

/// A notice with one button, on the login screens and in the game. It is opened with `AlertArguments`.
class Wnd_Alert : public Wnd_Base {
public:
    Wnd_Alert();

private:
    void excuteBeforeOpen() override;
    void onButton();
};
