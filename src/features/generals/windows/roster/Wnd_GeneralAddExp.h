#pragma once

#include "features/generals/windows/GeneralParts.h"

/// Feeds experience items from the bag to the general that it is opened with. It stays for the next one.
class Wnd_GeneralAddExp : public generals::Window {
public:
    static constexpr WindowManager::Name name = WindowManager::GENERAL_ADDEXP_WINDOW;

    Wnd_GeneralAddExp() : Window("General_AddExpWindow") {}

    void updateInfo();

private:
    void excuteBeforeOpen() override;

    void select(int index);
    void useItem();
    platform::Sprite& slot(int index) const { return part<platform::Sprite>(generals::numbered("item_", index)); }

    int _itemIndex = 0;
};
