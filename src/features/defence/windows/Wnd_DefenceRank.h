#pragma once

#include "ui/Wnd_Base.h"

/// Yesterday's ranking, with the gift of each place.
class Wnd_DefenceRank : public Wnd_Base {
public:
    Wnd_DefenceRank();

private:
    void excuteBeforeOpen() override;
};
