#pragma once

#include "ui/Wnd_Base.h"

/// A window in front of the game's title, which it dims only a little.
class TitleWindow : public Wnd_Base {
protected:
    explicit TitleWindow(std::string_view symbol)
        : Wnd_Base({.windowClassName = symbol, .isNeedBlock = true, .isLogin = true, .dimming = 0.35}) {}
};
