/*
 * Runs the one-scene layout: boxes to pick a scene, its offers, its possible drops, and a radar
 * that plays during an exploration. Clicks change the scene or explore through
 * `WeaponCenterSystem`, which also holds the current scene, so this panel keeps no copy of it. A
 * scene change repaints the marks, offers, card switch and drop slots together. New finds go to
 * the base class first, and then to the list, the rare lines and the flying name.
 */
#include "features/weapons/windows/WeaponExplorePanel.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Switches.h"
#include "core/text/EmbedFontUtil.h"
#include "features/store/ItemNames.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponExploring.h"
#include "features/weapons/WeaponTexts.h"
#include "platform/time/Tween.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

constexpr int sceneBoxes = 3, dropSlots = 18, rareLines = 3;

// Builds the names of numbered parts: `checkbox`, 2 and `.name` give `checkbox2.name`. Boxes,
// options and rare lines count from 1 in the artwork, drop slots from 0, hence the `+ 1` in some
// calls only.
std::string numbered(std::string_view stem, int number, std::string_view ending = {}) {
    return std::string(stem).append(std::to_string(number)).append(ending);
}

} // namespace

void WeaponExplorePanel::initModule() {
    WeaponCenterSystem::currentSceneIndex = 0;
    part<MovieClip>("radar.beam").gotoAndStop(1);
    for (int index = 0; index < sceneBoxes; ++index) {
        const WeaponSearchSceneData* scene = weaponTables().getSceneDataByIndex(index);
        part(numbered("checkbox", index + 1)).setVisible(scene != nullptr);
        // There may be fewer scenes than boxes. A box without a scene is hidden, and its name is
        // left alone because there is no row to read.
        if (scene)
            field(numbered("checkbox", index + 1, ".name")).setText(Locales::Get(scene->name));
    }
}

void WeaponExplorePanel::registerEvent() {
    for (int index = 0; index < sceneBoxes; ++index)
        onClick(numbered("checkbox", index + 1), [index] { WeaponCenterSystem::changeSceneByIndex(index); });
    for (int slot = 0; slot < dropSlots; ++slot)
        onClick(numbered("item", slot), [this, slot] { showDropTip(slot); });

    onClick("freeExploreBtnGroup.explore_btn", [] { exploreOnce(); });
    for (int option = 0; option < WeaponSearchSceneData::optionCount; ++option)
        onClick(numbered("exploreBtnGroup.explorebtn", option + 1),
                [option] { WeaponCenterSystem::exploreOpt(option, ExploreType::Paid); });
    onClick("useCard_Btn", [this] {
        const WeaponSearchSceneData& scene = *WeaponCenterSystem::currentSceneData();
        scene.id == WeaponSearchSceneData::Factory ? WeaponCenterSystem::setUseFactoryCardFirst()
                                                   : WeaponCenterSystem::setUseLabelCardFirst();
        // The switch is redrawn here, since only the preference has changed and the scene has not.
        setUseCardFirstLabel(scene);
    });
}

// ---- The scene ----

void WeaponExplorePanel::changeScene(const WeaponSearchSceneData& scene) {
    // Every box is set, not just the new one, so that the box chosen before loses its mark.
    for (int index = 0; index < sceneBoxes; ++index)
        part<MovieClip>(numbered("checkbox", index + 1, ".state"))
            .gotoAndStop(index == WeaponCenterSystem::currentSceneIndex ? "chosen" : "other");
    showOffers(scene);
    setUseCardFirstLabel(scene);
    changeDropItemList(scene);
}

void WeaponExplorePanel::showOffers(const WeaponSearchSceneData& scene) {
    // Free and paid buttons take each other's place. Both groups are filled all the same, so a
    // hidden one holds no texts of another scene.
    part("freeExploreBtnGroup").setVisible(scene.isFree());
    part("exploreBtnGroup").setVisible(!scene.isFree());
    GlobalFunction::setTextByKey(&field("freeExploreBtnGroup.leftCount_tf"), "weaponFreeCountTip",
                                 WeaponCenterSystem::getSceneLeftExploreCount(scene.id), scene.maxCount);
    updateFreeCountReloadTime();
    // The number rises only in the last statement of the body, so that all parts of one option
    // share it.
    for (int number = 1; const auto& [count, credit, disCost] : scene.options) {
        GlobalFunction::setTextByKey(&field(numbered("exploreBtnGroup.exploretf", number)), "weaponExploreCountBtn",
                                     count);
        GlobalFunction::setTextByKey(&field(numbered("exploreBtnGroup.real_costtf", number)), "weaponExploreCost",
                                     credit);
        GlobalFunction::setTextByKey(&field(numbered("exploreBtnGroup.oldPrice", number, ".costtf")),
                                     "weaponExploreCost", disCost);
        // The old price shows only if it differs: with `credit` 90 and `disCost` 100 both can be
        // read, with 100 and 100 only the real cost.
        part(numbered("exploreBtnGroup.oldPrice", number++)).setVisible(disCost != credit);
    }
}

void WeaponExplorePanel::setUseCardFirstLabel(const WeaponSearchSceneData& scene) {
    // A null pointer means that there is no preference to show, which hides the whole switch; a
    // pointer to false shows it without its mark.
    const bool* isOn = WeaponCenterSystem::cardPreference();
    part("useCard_Btn").setVisible(isOn != nullptr);
    part("useCard_Btn.mark").setVisible(isOn && *isOn);
    const char* key = scene.id == WeaponSearchSceneData::Factory ? "useCard_Factory" : "useCard_Lab";
    GlobalFunction::setTextByKey(&field("useCard_Btn.useCard_name"), key,
                                 GlobalFunction::getCardNameByID(scene.useItem));
}

void WeaponExplorePanel::changeDropItemList(const WeaponSearchSceneData& scene) {
    // The longer tip needs all three: a scene other than the battlefield, the switch turned on,
    // and an item to name.
    const bool bringsExtra =
        scene.id != WeaponSearchSceneData::Battlefield && GLOBAL::wenhuashuSwtich && scene.buyItemID != 0;
    field("may_get_tf")
        .setText(bringsExtra ? Locales::Get("weaponExploreSceneGetTip1",
                                            positional(GlobalFunction::getCardNameByID(scene.buyItemID)))
                             : Locales::Get("weaponExploreSceneGetTip"));
    // Slots beyond the scene's drops are drawn with an empty icon, to wipe what the last scene
    // left there. With 5 drops, slots 0 to 4 are filled and 5 to 17 cleared.
    for (int slot = 0; slot < dropSlots; ++slot) {
        ItemIcon icon;
        if (slot < std::ssize(scene.dropConfig)) {
            const WeaponDropConfigData& drop = scene.dropConfig[slot];
            icon = {.picture = drop.dropItem()->picture,
                    .count = drop.bundle ? drop.bundle->shownAmount() : 1,
                    .quality = drop.dropItem()->shownQuality()};
        }
        icon.showIn(part<Sprite>(numbered("item", slot)));
    }
}

void WeaponExplorePanel::showDropTip(int slot) {
    // An empty tip means that the slot has nothing to tell, so no box opens.
    if (const std::string tip = WeaponTexts::getItemTip(slot); !tip.empty())
        showTipAt(part(numbered("item", slot)), tip);
}

void WeaponExplorePanel::updateFreeCountReloadTime() {
    if (const WeaponSearchSceneData* scene = WeaponCenterSystem::currentSceneData())
        field("freeExploreBtnGroup.recoverTime_tf").setText(reloadText("weaponExploreReloadTime", *scene));
}

// ---- An exploration ----

void WeaponExplorePanel::playExploreAnimation() {
    MovieClip& beam = part<MovieClip>("radar.beam");
    beam.play();
    // The beam turns for one second and then rests on its first frame, whether or not an answer
    // has come.
    _radarStop.once(1s, [&beam] { beam.gotoAndStop(1); });
}

void WeaponExplorePanel::updateMyDropList(const Finds& finds) {
    // The base has to store the finds first, because the refill reads them from there and not from
    // the argument.
    ExplorePanel::updateMyDropList(finds);
    refillDropList();
    showRareFinds(finds);
    // The finds come oldest first, so the last one is the newest. Only that one flies, even if
    // several were added at once.
    if (!finds.empty())
        exploreAnimation(*finds.back());
}

/// The last three, for which the radar makes room.
void WeaponExplorePanel::showRareFinds(const Finds& finds) {
    Finds rare;
    std::ranges::copy_if(finds, std::back_inserter(rare),
                         [](const WeaponFind* find) { return find->shownQuality() == topQuality; });
    // With 5 rare finds 3 show, and the lines take `rare[2]`, `rare[3]` and `rare[4]`, the newest
    // at the bottom. With 2, they take `rare[0]` and `rare[1]`, and the third line is emptied.
    const int shown = std::min(int(rare.size()), rareLines);
    for (int line = 0; line < rareLines; ++line)
        field(numbered("tip", line + 1, "_tf"))
            .setHtmlText(line < shown ? lineFor(*rare[rare.size() - shown + line]) : "");
    part("radar").setY(_radarY - std::max(shown - 1, 0) * part("tip1_tf").height());
}

/// The name flies from the radar into the list of finds.
void WeaponExplorePanel::exploreAnimation(const WeaponFind& find) {
    MovieClip& flying = material().addChild(Layouts::make("weaponFlyingName"));
    flying.get<TextField>("name").setHtmlText(
        EmbedFontUtil::createHtmlText(Locales::Get(find.name), WeaponTexts::colorOf(find)));
    // The name passes over buttons on its way and must not catch their clicks.
    flying.setMouseEnabled(false);
    flying.setMouseChildren(false);
    // Start and goal are both measured in the panel's own coordinates, as the name is a child of
    // the panel while the radar and button may be nested differently.
    flying.setPosition(part("radar").boundsIn(material()).center());
    const Point goal = part("details_btn").boundsIn(material()).center();
    // The name shrinks to 0.4 of its size as it flies, and is taken off the panel on arrival;
    // otherwise each find would leave one behind.
    Tween::to(this, &flying, 1s)
        .x(goal.x)
        .y(goal.y)
        .scale(0.4)
        .ease(Ease::in(Ease::Back))
        .onComplete([&flying] { flying.removeFromParent(); });
}
