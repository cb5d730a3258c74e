/*
 * Builds the window from one explore page and one item page for each weapon kind, all stacked in
 * the same cover with only the chosen one visible. Choosing a tab shows its page at once and then
 * asks the matching system to open it, so that a page can be seen before its answer is there.
 * Clicks that hit no cell are passed to the item pages, to end what they have under way.
 */
#include "features/weapons/windows/WeaponCenterPanel.h"

#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "features/weapons/BookSystem.h"
#include "features/weapons/EquippedComponents.h"
#include "features/weapons/SignetSystem.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/windows/WeaponExplorePanel.h"
#include "features/weapons/windows/WeaponExplorePanelnew.h"
#include "ui/Notices.h"

using namespace platform;

WeaponCenterPanel::WeaponCenterPanel() : View("WndExploreWeaponParts") {
    if (GLOBAL::_drelkWenhuashu)
        _explorePanel = BasePanel::make<WeaponExplorePanelnew>();
    else
        _explorePanel = BasePanel::make<WeaponExplorePanel>();
    // The order of `weaponKinds`, the page names below and the tabs after Explore must agree,
    // because pages are matched to them by position alone.
    for (const WeaponKind kind : weaponKinds)
        _itemPanels.push_back(BasePanel::make<WeaponItemPanel>(kind));
    addPage("explore", *_explorePanel);
    for (int index = 0; const char* name : {"components", "signets", "books"})
        addPage(name, *_itemPanels[index++]);
    // This already runs `onTabChosen`. The flag is still false then, so no request goes out; each
    // later choice of the tab sends one.
    _tabs.choose(Explore);
    _isBuilt = true;

    onClick("exit_bt", [] { WeaponCenterSystem::closeWeaponCenter(); });
    addTargetEvent(part("tishi"), MouseEvent::mouseDown, [] {
        GlobalFunction::openLongTextInfoWindow(Locales::Get("weaponCenterTitle"), Locales::Get("weaponCenterDesc"),
                                               LongTextArguments::Kind::Html);
    });
    addTargetEvent(material(), MouseEvent::click, &WeaponCenterPanel::changePanelClear);
}

void WeaponCenterPanel::addPage(const std::string& name, const BasePanel& page) {
    // The display tree shares ownership of the artwork, while the panel object itself belongs to
    // this window.
    part<Sprite>("cover").addChild(page.material().shared_from_this()).setName(name);
}

void WeaponCenterPanel::changePanel(Tab tab) {
    _explorePanel->material().setVisible(tab == Explore);
    // Counting starts at `Components`, which is 2: for `Signets`, 3, the first panel is hidden,
    // the second shown and the third hidden.
    for (int page = Components; const auto& panel : _itemPanels)
        panel->material().setVisible(tab == page++);
}

/// The window is built from an answer, so its first page needs no other.
void WeaponCenterPanel::onTabChosen(Tab tab) {
    changePanel(tab);
    if (tab == Components)
        WeaponCenterSystem::openComponent();
    else if (tab == Signets)
        SignetSystem::openSignet();
    else if (tab == Books)
        BookSystem::openBook();
    else if (_isBuilt)
        WeaponCenterSystem::openWeaponCenter();
}

void WeaponCenterPanel::changePanelClear(const MouseEvent& click) {
    // The listener sits on the whole window, so clicks on cells arrive here too and have to be
    // left alone.
    if (std::ranges::any_of(_itemPanels, [&](const auto& panel) { return panel->hasGrid(click.targetObject()); }))
        return;
    for (const auto& panel : _itemPanels)
        panel->stopProcessEmptyGrid();
}
