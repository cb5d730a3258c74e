#pragma once

#include "features/generals/windows/GeneralParts.h"

/// The hub, with its three ways on: to the visits, to the own generals and to the collection.
class Wnd_GeneralMain : public generals::Window {
public:
    Wnd_GeneralMain() : Window("General_MainWindow") {}

private:
    void excuteBeforeOpen() override;
};
