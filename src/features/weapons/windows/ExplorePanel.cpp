/*
 * Keeps what the explore layouts have in common: two dialogs laid over the tab, the finds behind
 * one of them, and the texts and the first exploration that a layout can reuse. Each dialog is
 * brought to the front and filled when its button is clicked, and its hide button only makes it
 * invisible. Storing new finds does not redraw anything, so a layout that overrides the update has
 * to call the refill itself.
 */
#include "features/weapons/windows/ExplorePanel.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "features/weapons/WeaponExploring.h"
#include "features/weapons/WeaponTexts.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/ScrollSet.h"

using namespace platform;

ExplorePanel::ExplorePanel(std::string_view symbol)
    : BasePanel(symbol), _dropList(ScrollSet::Init(part("details.maskPanel"), Axis::Vertical, ScrollBar::Tint::Green)) {
    onClick("details_btn", &ExplorePanel::showWeaponCenterDropListPanel);
    onClick("check_explore_btn", [this] {
        updateExploreCounts();
        showDialog("counts");
    });
    // The name is captured by value, because the loop variable is gone by the time a button is
    // clicked.
    for (const std::string dialog : {"details", "counts"})
        onClick(dialog + ".hide_btn", [this, dialog] { part(dialog).setVisible(false); });
}

void ExplorePanel::exploreOnce() {
    const WeaponSearchSceneData* scene = WeaponCenterSystem::currentSceneData();
    // Without a current scene this asks for the paid kind; the option is 0 either way.
    WeaponCenterSystem::exploreOpt(0, scene && scene->isFree() ? ExploreType::Free : ExploreType::Paid);
}

std::string ExplorePanel::reloadText(std::string_view key, const WeaponSearchSceneData& scene) {
    const std::int64_t seconds = WeaponCenterSystem::secondsToNextFree(scene.id);
    return seconds > 0 ? Locales::Get(key, positional(GlobalFunction::getHMSByLeftSecond(seconds)))
                       : Locales::Get("weaponExploreFullTime");
}

std::string ExplorePanel::lineFor(const WeaponFind& find) {
    return Locales::Get("weaponDropItemInfo", positional(Locales::Get("weaponDropInfoMine"), Locales::Get(find.name),
                                                         WeaponTexts::colorOf(find)));
}

// ---- The two dialogs ----

void ExplorePanel::showWeaponCenterDropListPanel() {
    showDialog("details");
    refillDropList();
}

/// The newest first.
void ExplorePanel::refillDropList() {
    // A hidden list may go stale, since opening the dialog refills it. That is why the dialog has
    // to be made visible before the refill is called.
    if (!part("details").visible())
        return;
    part("details.noFinds").setVisible(_finds.empty());
    // The filler owns a copy of the pointers, so its index arithmetic still fits the count given
    // below after `_finds` has been replaced.
    const auto fill = [finds = _finds](MovieClip& row, int index) {
        // With 5 finds, row 0 takes `finds[4]` and row 4 takes `finds[0]`.
        const WeaponFind& find = *finds[finds.size() - 1 - index];
        RemotePicture::show(row.get<Holder>("picture"), find.picture);
        row.get<TextField>("content_tf").setHtmlText(lineFor(find));
    };
    _dropList.setCards({.symbol = "WeaponDropListItem", .count = int(_finds.size()), .gap = {0, 4}, .fill = fill});
}

void ExplorePanel::updateExploreCounts() {
    GlobalFunction::setTextByKey(&field("counts.today.exploreNum"), "check_explore_time", GLOBAL::todayExploreNum);
    GlobalFunction::setTextByKey(&field("counts.yestoday.exploreNum"), "check_explore_time",
                                 GLOBAL::yesterdayExploreNum);
}

void ExplorePanel::showDialog(std::string_view name) {
    DisplayObject& dialog = part(name);
    material().setChildIndex(dialog, material().numChildren() - 1);
    dialog.setVisible(true);
    // The scale is set back on each opening, so that the short growth to full size plays again.
    dialog.setScale(0.9);
    Tween::to(this, &dialog, 0.2s).scale(1);
}
