#pragma once

#include "ui/Wnd_Base.h"

class Building46;

struct LightTowerArguments {
    platform::Weak<Building46> tower;
    int stock = 0;
};

/// Feeds a prism tower from the player's stock of light power. Only the server knows that stock, so its answer opens
/// the window, and it alone says whether a feed is possible.
class Wnd_LightTower : public Wnd_Base {
public:
    Wnd_LightTower() : Wnd_Base({.windowClassName = "lightTowerWindow", .isNeedBlock = true}) {}

    /// Shows the tower's reserve anew too.
    void setStock(int stock);

private:
    void excuteBeforeOpen() override;
    void showReserve();
    void feed();

    platform::Weak<Building46> _tower;
};
