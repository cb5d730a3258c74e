#pragma once

#include "ui/controls/HudSheet.h"
#include "ui/controls/Tabs.h"

class IconRow;
struct MenuEntry;

/// The main menu: three tabs of icons along the bottom of the screen, each of which opens a feature.
/// It belongs to the HUD's layer, and is no window of the registry.
class Wnd_UI : public HudSheet {
public:
    /// In place of the one that is open.
    static void show();
    static bool open();

    Wnd_UI();

private:
    void showTab(int tab);
    platform::DisplayObjectPtr makeIcon(const MenuEntry& entry);
    void tick();
    void onClickIconHandler(const MenuEntry& entry);

    IconRow& _row;
    Tabs _tabs;
    std::vector<std::vector<const MenuEntry*>> _entries; ///< of each tab, as they were when the menu opened
};
