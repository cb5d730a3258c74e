#pragma once

#include "features/store/windows/ShopBuyPanel.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"
#include "ui/controls/Tabs.h"

/// The store: metal, oil and goods for the base, for credits. It is opened with a `STORE::Tab`.
class Wnd_Shop : public Wnd_Base {
public:
    Wnd_Shop();

private:
    void excuteBeforeOpen() override;
    void showTab(int tab);
    void buy(const ShopOffer& offer);
    void update();

    std::vector<ShopOffer> _offers;
    ScrollSet& _strip = ScrollSet::Init(part("goods"), Axis::Horizontal);
    Tabs _tabs{material(), {"tab1", "tab2", "tab3"}, [this](int tab) { showTab(tab); }};
    std::unique_ptr<ShopBuyPanel> _panel;
};
