#pragma once

#include "features/weapons/windows/ExplorePanel.h"
#include "features/weapons/windows/WeaponItemPanel.h"
#include "ui/controls/Tabs.h"

/// The window of the weapon centre: a tab to explore, and one for each kind of weapon.
class WeaponCenterPanel : public View {
public:
    enum Tab { Explore = 1, Components, Signets, Books };

    WeaponCenterPanel();

    /// Shows that page; the tab buttons stay as they are.
    void changePanel(Tab tab);
    ExplorePanel& explorePanel() const { return *_explorePanel; }

private:
    void addPage(const std::string& name, const BasePanel& page);
    void onTabChosen(Tab tab);
    void changePanelClear(const platform::MouseEvent& click);

    std::unique_ptr<ExplorePanel> _explorePanel;
    std::vector<std::unique_ptr<WeaponItemPanel>> _itemPanels; ///< by `WeaponKind`
    bool _isBuilt = false;
    Tabs _tabs{material(), {"base_btn", "component_btn", "signet_btn", "book_btn"}, [this](int tab) {
                   onTabChosen(static_cast<Tab>(tab));
               }};
};
