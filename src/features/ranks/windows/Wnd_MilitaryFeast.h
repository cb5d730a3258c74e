#pragma once

#include "ui/Wnd_Base.h"

/// Three feasts, each of which turns metal, oil or credits into reputation. Only so many may be held in a day.
class Wnd_MilitaryFeast : public Wnd_Base {
public:
    Wnd_MilitaryFeast() : Wnd_Base({.windowClassName = "MilitaryFeastWindow", .isNeedBlock = true}) {}

    void updateCountStr();
    void updateTimeStr();

private:
    void excuteBeforeOpen() override;
};
