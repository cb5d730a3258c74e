#pragma once

#include "features/generals/windows/GeneralParts.h"

/// Shows a general who has come, and what the player got in place of one who serves already.
class Wnd_GeneralGet : public generals::Window {
public:
    static constexpr WindowManager::Name name = WindowManager::GENERAL_GET_WINDOW;

    struct Instead {
        int soul = 0;
        std::string itemName; ///< comes with the soul; empty if nothing does
        int itemCount = 0;
        int trainExp = 0;
    };
    struct Arguments {
        AdmiralOptData general;
        Instead instead{};
    };

    Wnd_GeneralGet() : Window("General_GetWindow") {}

private:
    void excuteBeforeOpen() override;
    void showChange(std::string_view whatKey, int amount, const std::string& more = {});
};
