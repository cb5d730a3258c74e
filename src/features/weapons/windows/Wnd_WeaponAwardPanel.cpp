/*
 * Lists what an exploration has found and offers to repeat it. The finds come in as the window's
 * arguments, while the scene and the option are read from the static state that the explore tab
 * left behind. Equal finds are merged into one row with a count, and the repeat button explores
 * again with the same scene and option.
 */
#include "features/weapons/windows/Wnd_WeaponAwardPanel.h"

#include "core/text/Locales.h"
#include "features/weapons/WeaponExploring.h"
#include "features/weapons/WeaponTexts.h"
#include "features/weapons/windows/WeaponExplorePanelnew.h"
#include "ui/controls/ItemIcon.h"

using namespace platform;

namespace {

// The option indexes the counts, so it must be 0 to 2; option 1 stands for 10 cards. The text key
// uses the distance of the scene from `Battlefield`, and other scenes get an empty name.
std::string cardLine(int sceneId, int option) {
    constexpr int counts[WeaponSearchSceneData::optionCount] = {1, 10, 50};
    const bool isKnown = sceneId == WeaponSearchSceneData::Factory || sceneId == WeaponSearchSceneData::Laboratory;
    const std::string key = "weaponCenterNewCard" + std::to_string(sceneId - WeaponSearchSceneData::Battlefield);
    return Locales::counted(isKnown ? Locales::Get(key) : "", counts[option]);
}

// The scene is read at the tap, so the Battlefield goes free or paid by its state at that moment.
// Other scenes are paid and reuse the last option.
void exploreAgain() {
    const WeaponSearchSceneData* scene = WeaponCenterSystem::currentSceneData();
    if (scene && scene->id == WeaponSearchSceneData::Battlefield)
        WeaponCenterSystem::exploreOpt(0, scene->isFree() ? ExploreType::Free : ExploreType::Paid);
    else
        WeaponCenterSystem::exploreOpt(WeaponExplorePanelnew::indexNum, ExploreType::Paid);
}

} // namespace

Wnd_WeaponAwardPanel::Wnd_WeaponAwardPanel() : Wnd_Base({.windowClassName = "wndWeaponcenterAward"}) {}

void Wnd_WeaponAwardPanel::excuteBeforeOpen() {
    const int option = WeaponExplorePanelnew::indexNum;
    field("change_txt").setText(Locales::Get("weaponCenterNewbuyCardAg" + std::to_string(option)));
    const WeaponSearchSceneData* scene = WeaponCenterSystem::currentSceneData();
    if (scene && scene->id != WeaponSearchSceneData::Battlefield)
        field("awardItemTitle").setText(cardLine(scene->id, option));
    setItems(arguments<Finds>());
    onClick("btn_ok", &Wnd_Base::closeByPlayer);
    onClick("changeBtn", [] { exploreAgain(); });
}

/// Each once, in the order in which they first came.
void Wnd_WeaponAwardPanel::setItems(const Finds& finds) {
    Finds listed;
    for (const WeaponFind* find : finds) {
        // Finds are compared by pointer: A, B, A gives rows for A and B, and the row of A counts
        // 2.
        if (std::ranges::count(listed, find) == 0)
            listed.push_back(find);
    }
    // Both lists are captured by value, so the callback does not depend on the caller's vector.
    // The finds they point to are not copied and must outlive the rows.
    const auto fill = [finds, listed](MovieClip& row, int index) {
        const WeaponFind& find = *listed[index];
        ItemIcon{.picture = find.picture, .quality = find.shownQuality()}.showIn(row.get<Sprite>("icon"));
        row.get<TextField>("line").setHtmlText(
            Locales::Get("weaponCenterNewDorpItemInfo", positional(WeaponTexts::colorOf(find), Locales::Get(find.name),
                                                                   std::ranges::count(finds, &find))));
    };
    _list.setCards({.symbol = "weaponAwardRow", .count = int(listed.size()), .gap = {6, 6}, .fill = fill});
    _list.ScrollTo(0);
}
