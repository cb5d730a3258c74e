#pragma once

#include "features/generals/windows/GeneralParts.h"
#include "ui/controls/Tabs.h"

/// Buys points of one ability with soul.
class Wnd_GeneralAddProperty : public generals::Window {
public:
    struct Arguments {
        AdmiralOptData general;
        BattleAbility ability = AdmiralTypes::ABILITY_ATK;
    };

    Wnd_GeneralAddProperty() : Window("General_AddPropertyWindow") {}

private:
    void excuteBeforeOpen() override;

    void updatePanelInfo();
    /// Only as many as may be bought at once, and can be paid.
    void choosePoints(int count);
    void showResult();
    void confirm();

    const AdmiralOptData& general() const { return given<Arguments>().general; }
    BattleAbility ability() const { return AdmiralTypes::abilities[_tabs.chosen() - 1]; }
    int pointsAlready() const;
    int price() const;

    int _addCount = 0;
    Tabs _tabs{
        material(), {"labelBtn_0", "labelBtn_1", "labelBtn_2", "labelBtn_3"}, [this](int) { updatePanelInfo(); }};
};
