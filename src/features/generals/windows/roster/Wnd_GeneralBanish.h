#pragma once

#include "features/generals/windows/GeneralParts.h"

/// Asks whether the general that it is opened with is to be banished for soul.
class Wnd_GeneralBanish : public generals::Window {
public:
    Wnd_GeneralBanish() : Window("General_BanishWindow") {}

private:
    void excuteBeforeOpen() override;
};
