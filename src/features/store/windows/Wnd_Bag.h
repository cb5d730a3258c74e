#pragma once

#include "features/store/windows/BagCardTip.h"
#include "features/store/windows/TwoRowStrip.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"
#include "ui/controls/TextFieldScroll.h"

/// The bag and the temporary bag behind six tabs, and the log of what went in and out.
class Wnd_Bag : public Wnd_Base {
public:
    Wnd_Bag();

    /// Reads the bag anew.
    void updateWindowShow();
    void updateBagLog();

private:
    void excuteBeforeOpen() override;

    BagTab currentTab() const;
    bool isLogShown() const { return part("logPage").visible(); }
    void showPage(int tab);
    void showGrid();
    void showLog();
    void setGridNumShow();

    void fillSlot(platform::MovieClip& slot, int index) const;
    bool isLockSlot(int index) const;
    void onSlot(const platform::DisplayObject& slot, int index);
    void offerExpansion();
    void closeTip();

    BagInfo& _bag = BagInfo::getInstance();
    BagInfo::Records _entries; ///< of the tab, one for each slot that is filled
    int _slotCount = 0;        ///< without the lock slot
    TwoRowStrip _grid{part<platform::Sprite>("gridPage"), "slots", "bagColumn"};
    TextFieldScroll& _log = TextFieldScroll::InitPage(field("logPage.log"));
    Tabs _tabs{
        material(), {"tab1", "tab2", "tab3", "tab4", "tab5", "tab6", "logBtn"}, [this](int tab) { showPage(tab); }};
    std::unique_ptr<BagCardTip> _tip;
};
