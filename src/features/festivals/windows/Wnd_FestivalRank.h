#pragma once

#include "ui/Wnd_Base.h"

/// Who has turned in the most snowballs. It is opened with a `wire::RseCollSnowBallShowRank`.
class Wnd_FestivalRank : public Wnd_Base {
public:
    Wnd_FestivalRank() : Wnd_Base({.windowClassName = "FestivalRankPanel"}) {}

private:
    void excuteBeforeOpen() override;
};
