#pragma once

#include "ui/Wnd_Base.h"

/// What a claim at the snowman has brought, stage by stage. It is opened with a `wire::RseCollSnowBallGetReward`.
class Wnd_FestivalSnowAwardpanel : public Wnd_Base {
public:
    Wnd_FestivalSnowAwardpanel() : Wnd_Base({.windowClassName = "FestivalSnowAwardPanel"}) {}

private:
    void excuteBeforeOpen() override;
};
