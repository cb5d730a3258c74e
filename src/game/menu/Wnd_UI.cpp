/*
 * Builds the main menu from the entry tables and turns taps on its icons into their actions. The
 * constructor filters the entries once, and choosing a tab fills the row from that list. A tick
 * each second refreshes the countdowns of the tab on show. During the tutorial only the icon of
 * the current lesson responds.
 */
#include "game/menu/Wnd_UI.h"

#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "features/tutorial/ArrowTarget.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "game/menu/IconRow.h"
#include "game/menu/MenuEntries.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/BackKey.h"
#include "ui/Dimmer.h"
#include "ui/Layers.h"
#include "ui/controls/OnTap.h"

using namespace platform;

namespace {

constexpr int firstTab = 2;

// Weak, so it empties when the menu goes and does not keep it alive.
Weak<Wnd_UI> _panel;

/// The tutorial points at an icon in one step, and lets it be tapped in the next.
bool isLessonOf(const MenuEntry& entry, int stepsAgo) {
    // With `stepsAgo` 0 this asks whether the tutorial is at the step that points at the icon,
    // with 1 whether it is at the step after, where the tap counts.
    return (entry.name == "build" && tutorialAllows({TutorialStage::openMenuToBuild + stepsAgo})) ||
           (entry.name == "militaryRank" && tutorialAllows({TutorialStage::openMenuForRank + stepsAgo}));
}

} // namespace

void Wnd_UI::show() {
    if (_panel)
        _panel->removeFromParent();
    _panel = &GLOBAL::_layerUI->add<Wnd_UI>();
}

bool Wnd_UI::open() {
    return _panel && _panel->stage();
}

Wnd_UI::Wnd_UI()
    : HudSheet("uiwindow"), _row(IconRow::Init(get("container"))),
      _tabs(*this, {"tab0", "tab1", "tab2"}, [this](int chosen) { showTab(chosen - 1); }), _entries(menuTabCount) {
    DisplayObject& blocker = Dimmer::addAllAround(*this);
    // Moved to the bottom, so that it catches taps beside the menu without covering the icons.
    setChildIndex(blocker, 0);
    onTapAfterTutorial(blocker, [this] { removeFromParent(); });
    closeWithBackKey(this, [this] { dismiss(this); });
    onTap(get("preArrow"), [this] { _row.step(-1); });
    onTap(get("nextArrow"), [this] { _row.step(1); });
    GLOBAL::TimeTick.addEventListener(GLOBAL::TIME_EVENT_SECOND, this, &Wnd_UI::tick);

    for (int tab = 0; tab < menuTabCount; ++tab) {
        for (const MenuEntry& entry : menuEntriesOf(tab))
            if (entry.isPresent())
                _entries[tab].push_back(&entry);
        get("tab" + std::to_string(tab)).setMouseEnabled(tutorialAllows());
    }
    // `Tabs` counts from 1 and the tables from 0, so 3 here shows tab 2. The entries must be
    // filled before this, since showing a tab reads them.
    _tabs.choose(firstTab + 1);
}

void Wnd_UI::showTab(int tab) {
    std::vector<DisplayObjectPtr> icons;
    for (const MenuEntry* entry : _entries[tab])
        icons.push_back(makeIcon(*entry));
    _row.show(icons);
    get("preArrow").setVisible(_row.overflows());
    get("nextArrow").setVisible(_row.overflows());
    // Fills in the countdowns at once instead of leaving them until the next second.
    tick();
}

DisplayObjectPtr Wnd_UI::makeIcon(const MenuEntry& entry) {
    const auto icon = Layouts::make("ui_" + std::string(entry.name));
    icon->setName(std::string(entry.name));
    // The icon's parts take no taps of their own, so the icon as a whole is the target.
    icon->setMouseChildren(false);
    icon->get<TextField>("txt").setText(entry.caption());
    onTap(*icon, [this, &entry] { onClickIconHandler(entry); });
    if (!tutorialAllows() && isLessonOf(entry, 0))
        GLOBAL::tutorialArrowTarget = icon.get();
    return icon;
}

void Wnd_UI::tick() {
    // Only the chosen tab's icons are in the row, so only they can be found by name.
    for (const MenuEntry* entry : _entries[_tabs.chosen() - 1]) {
        if (!entry->secondsLeft)
            continue;
        const std::optional<int> left = entry->secondsLeft();
        _row.get<Sprite>(entry->name).get<TextField>("time_txt").setText(left ? GLOBAL::toColonTime(*left) : "");
    }
}

void Wnd_UI::onClickIconHandler(const MenuEntry& entry) {
    if (!tutorialAllows() && !isLessonOf(entry, 1))
        return;
    // The menu closes before the action opens anything. `entry` remains valid, as it lies in the
    // static tables, and nothing after this line uses the menu itself.
    removeFromParent();
    countTap(entry.code, entry.name);
    entry.open();
}
