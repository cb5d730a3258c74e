#pragma once

#include "features/world/RankRecord.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/PagedStrip.h"
#include "ui/controls/Tabs.h"

/// The rank lists: a tab for each kind that is switched on, of the own server or of all, ten rows a page.
class Wnd_RankList : public Wnd_Base {
public:
    Wnd_RankList();

private:
    void excuteBeforeOpen() override;

    void showList();
    void showHeader(int columns);
    void showOwnValues();
    void fillRow(platform::MovieClip& row, const RankRecord& record) const;
    void explain() const;

    RankKind kind() const { return _kinds.at(_tabs.chosen() - 1); }
    RankChannel channel() const { return RankChannel{_channels.chosen()}; }
    std::string kindName() const { return std::string(namesOf(kind()).name); }

    std::vector<RankKind> _kinds; ///< by tab
    Tabs _tabs{
        material(), {"label_1", "label_2", "label_3", "label_4", "label_5"}, [this](int) { _channels.choose(1); }};
    Tabs _channels{material(), {"myChannel_btn", "allChannel_btn"}, [this](int) { showList(); }};
    PagedStrip& _rows = PagedStrip::Init(part("itemContainer"));
};
