#pragma once

#include "ui/Wnd_Base.h"

/// What the player has earned against a world boss, and its claim. It is opened with an `RseGetRewardInfo`.
class Wnd_WorldBossAwardPanel : public Wnd_Base {
public:
    Wnd_WorldBossAwardPanel();

private:
    void excuteBeforeOpen() override;
    void claim();
};
