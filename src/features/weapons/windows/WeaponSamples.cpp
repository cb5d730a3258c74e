/*
 * Defines samples, each a name with an action that brings a window or an effect on screen. Those
 * of the weapon centre choose the layout, open the centre and then replay a list of taps on clips
 * found by path. The others open the technology windows or report a rise in fight points. An
 * action does its work when the sample is run, not when the list is built.
 */
#include "core/global/Switches.h"
#include "features/weapons/FightPointSystem.h"
#include "features/weapons/TechSystem.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "features/weapons/rules/Techs.h"
#include "features/weapons/windows/WeaponCenterPanel.h"
#include "platform/time/Clock.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

enum class ExploreLayout { Usual, Alternative };

/// Each tap leaves time for its answer.
Sample weaponCentreSample(std::string name, std::vector<std::string> taps,
                          ExploreLayout layout = ExploreLayout::Usual) {
    return Sample::onVeteran(std::move(name), [taps, layout] {
        // The switch is global and must be set before the centre opens. It is written for both
        // layouts, so the choice of an earlier sample does not carry over.
        GLOBAL::_drelkWenhuashu = layout == ExploreLayout::Alternative;
        WeaponCenterSystem::openWeaponCenter();
        // The delay adds up: three taps come after 50, 100 and 150 ms.
        for (Duration delay{}; const std::string& path : taps) {
            // The clip is looked up when the timer fires, since a tap before it may have opened
            // the part that holds it. The path is copied because the callback runs after the loop
            // has ended.
            Clock::after(delay += 50ms, Owner::none(),
                         [path] { WeaponCenterSystem::popups->material().get(path).dispatchEvent(MouseEvent::click); });
        }
    });
}

// The index is the place within the group, and it must exist there when the sample runs.
Sample techUpgradeSample(const std::string& variant, TechRow::Group group, int index) {
    return Sample::onVeteran(std::string(WindowManager::TECH_UP_WINDOW) + variant, [group, index] {
        WindowManager::getInstance().openWindow(WindowManager::TECH_UP_WINDOW,
                                                TechSystem::getInstance().getTechDatasByGroup(group).at(index));
    });
}

void openDefenceTechSample() {
    WindowManager::getInstance()
        .openWindow(WindowManager::TECH_WINDOW)
        ->material()
        .get("label_2")
        .dispatchEvent(MouseEvent::click);
}

// The order of the taps matters. For the components, `bag2` picks an item, `mainPart` places it if
// that slot is empty, and `bag6` then picks another.
const Samples weaponSamples{
    weaponCentreSample("weaponCenter", {}),
    weaponCentreSample("weaponCenter.paid", {"cover.explore.checkbox3", "cover.explore.exploreBtnGroup.explorebtn3"}),
    weaponCentreSample("weaponCenter.finds", {"cover.explore.checkbox2", "cover.explore.exploreBtnGroup.explorebtn2",
                                              "cover.explore.details_btn"}),
    weaponCentreSample("weaponCenter.totals", {"cover.explore.check_explore_btn"}),
    weaponCentreSample("weaponCenter.cards", {"cover.explore.findMc1.btn_change"}, ExploreLayout::Alternative),
    weaponCentreSample("weaponCenter.components", {"component_btn", "cover.components.bag2",
                                                   "cover.components.mainPart", "cover.components.bag6"}),
    weaponCentreSample("weaponCenter.signets", {"signet_btn"}),
    weaponCentreSample("weaponCenter.books", {"book_btn"}),
    weaponCentreSample(std::string(WindowManager::WeaponAwardWindow), {"cover.explore.chargeMc2.btn_change1"},
                       ExploreLayout::Alternative),

    Sample::onVeteran(std::string(WindowManager::TECH_WINDOW), [] { TechSystem::getInstance().showTechWindow(); }),
    Sample::onVeteran(std::string(WindowManager::TECH_WINDOW) + ".defence", openDefenceTechSample),
    techUpgradeSample("", TechRow::Production, 1),
    techUpgradeSample(".barred", TechRow::Defending, 1),

    Sample::onVeteran("fightPoints.rise",
                      [] {
                          // Counted from the current points, so the sample asks for a rise of 250
                          // whatever the player has.
                          FightPointSystem::processUserData({}, FightPointSystem::getMyFightPoint() + 250,
                                                            FightPointSystem::Effect::Show);
                      }),
};

} // namespace
