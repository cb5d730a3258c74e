#pragma once

#include "ui/Wnd_Base.h"

class BuildingProducer;
class PagedStrip;
struct Obj_unitData;

/// The production window of a barracks, war factory or airfield: its queue, and a card for each unit that it makes.
/// The server owns the queue: a tap only sends a request, and the window shows the building as the answer leaves it.
///
/// It is opened with a `platform::Weak<BuildingProducer>`.
class Wnd_Zaobing : public Wnd_Base {
public:
    Wnd_Zaobing();

    void update();

private:
    void excuteBeforeOpen() override;

    void layOutCards();
    void fillCard(platform::MovieClip& card, const Obj_unitData& unit) const;
    void connectCard(platform::MovieClip& card, const Obj_unitData& unit);
    void showHousing();
    void RenderQueue();
    void showUnitInProduction();
    void guideNewcomer();

    void QueueAdd(const Obj_unitData& unit);
    /// Slot 0 is the unit in production.
    void QueueRemove(int slot);
    void finishQueue();
    void showUnit(int unitType);

    platform::Weak<BuildingProducer> m_building;
    std::vector<const Obj_unitData*> m_unitArray;
    PagedStrip& _cards;
};
