#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/Tabs.h"

struct TechRow;

/// The techs as cards, one tab for each group.
class Wnd_Tech : public Wnd_Base {
public:
    Wnd_Tech();

private:
    void excuteBeforeOpen() override;

    void showLabel(int group);
    void updateResources();
    void updateAfterUpgrade();

    Tabs _labels{material(), {"label_1", "label_2", "label_3"}, [this](int group) { showLabel(group); }};
    PagedStrip& _cards = PagedStrip::Init(part("itemContainer"));
};

/// One tech, with what its next level does and what it takes. It is opened with a `const TechRow*`.
class Wnd_TechUpgrade : public Wnd_Base {
public:
    Wnd_TechUpgrade();

private:
    void excuteBeforeOpen() override;

    void showTechInfo();
    void showOffer(int level);

    const TechRow* _tech = nullptr;
    int _credit = 0; ///< the price that shows
};
