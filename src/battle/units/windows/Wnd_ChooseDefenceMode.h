#pragma once

#include "ui/Wnd_Base.h"

/// Lets the player choose the stance of all defenders of the own base.
class Wnd_ChooseDefenceMode : public Wnd_Base {
public:
    Wnd_ChooseDefenceMode();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void markStance();
    void explain(int item);
};
