#pragma once

#include "ui/Wnd_Base.h"

/// The mine factory: a slot for each mine, the kind of charge that it makes, and the way to the next kind.
class Wnd_Mine : public Wnd_Base {
public:
    Wnd_Mine() : Wnd_Base({.windowClassName = "mineWindow"}) {}

    /// `MineFactory` calls it after each change, and every second.
    void update();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void showSlot(int slot);
    void showOverall();
    void showKind();
    void UpdateUpgradeUI();
    void showWealth();
    /// Costs nothing if that kind shows there already.
    void showMinePicture(const std::string& holder, int level);

    std::map<std::string, int> _picturedLevels;
};
