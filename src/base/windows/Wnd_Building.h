#pragma once

#include "base/BuildCatalogue.h"
#include "base/windows/BuildingOffers.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/Tabs.h"

/// The build catalogue: a card for each type of building, on three tabs. Choosing one closes the window, and puts the
/// new building on the map to be placed. It may be opened with `BuildingWindowArguments`.
class Wnd_Building : public Wnd_Base, public BuildCatalogue {
public:
    Wnd_Building() : Wnd_Base({.windowClassName = "constructionWindow"}) {}

    void gotoTab(int tab) override { _tabs.choose(tab); }
    void tutorialHack(int lesson) override;
    platform::DisplayObject* tutorialButton() const override;

private:
    void excuteBeforeOpen() override;
    void showCounters();
    void setBuildingList(BuildingGroup group);
    void connectCard(platform::MovieClip& card, const BuildingOffer& offer);
    void build(BuildingOffer offer, BuildingOffer::Payment payment);

    /// -1 if it is not on this tab.
    int indexOf(BuildingType type) const;
    /// The only type that may be built during the tutorial; `None` before its lesson.
    BuildingType tutoredType() const;

    std::vector<BuildingOffer> buildings; ///< of the tab that shows
    int _tutorialStep = 0;                ///< the lesson, or 0
    PagedStrip& _strip = PagedStrip::Init(part("cards"), {.snap = PagedStrip::Snap::Card, .turnsAfter = 20});
    Tabs _tabs{material(), {"tab1", "tab2", "tab3"}, [this](int tab) { setBuildingList(BuildingGroup(tab)); }};
};
