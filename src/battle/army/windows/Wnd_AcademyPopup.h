#pragma once

#include "ui/Wnd_Base.h"

class PagedStrip;
struct Obj_unitData;

/// The unit types that one building researches, six to a page. A tap on a card opens its details.
///
/// It is opened with a `bool`: true for the academy's soldiers, false for the tech centre's vehicles and aircraft.
class Wnd_AcademyPopup : public Wnd_Base {
public:
    Wnd_AcademyPopup();

    void Update();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void connectCard(platform::MovieClip& card, int unitType);
    void showStock();

    std::vector<const Obj_unitData*> _units;
    PagedStrip& _cards;
};
