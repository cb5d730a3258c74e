#pragma once

#include "features/generals/windows/GeneralParts.h"

/// The collection: every general there is, with a face and a name once the player has had them.
class Wnd_GeneralList : public generals::Window {
public:
    Wnd_GeneralList() : Window("General_listWindow") {}

private:
    void excuteBeforeOpen() override;

    Generals _generals;
};
