#pragma once

#include "ui/Wnd_Base.h"

#include <vector>

class PagedStrip;

/// Puts a drill together: its units, the side from which they come, and the energy for them. `GOGOBAR` holds all that.
class Wnd_Yanxi : public Wnd_Base {
public:
    Wnd_Yanxi();

    void update();

private:
    void excuteBeforeOpen() override;

    void fillCard(platform::MovieClip& card, int unitType) const;
    void connectCard(platform::MovieClip& card, int unitType);
    void showEnergy();
    void showButtons();

    const std::vector<int> _unitTypes;
    PagedStrip& _cards;
};
