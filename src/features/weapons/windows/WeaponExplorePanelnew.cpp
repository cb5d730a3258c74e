/*
 * Fills the cards of the explore tab and connects their buttons. Texts and prices come from the
 * scene table, and each card has a front and a back that take turns. A tap on an offer first
 * stores its scene and option in static state and then starts the exploration, so the award window
 * can repeat the same choice. Card 0 differs from the rest: it has one button and a count of free
 * explorations instead of a row of priced offers.
 */
#include "features/weapons/windows/WeaponExplorePanelnew.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/weapons/ClientWeaponTables.h"
#include "features/weapons/WeaponExploring.h"

using namespace platform;

namespace {

constexpr int sceneCards = 3;

// Call this before the exploration starts. Both values are static, so they outlive the tap and the
// panel.
void takeOffer(int sceneIndex, int option) {
    WeaponCenterSystem::currentSceneIndex = sceneIndex;
    WeaponExplorePanelnew::indexNum = option;
}

} // namespace

void WeaponExplorePanelnew::initModule() {
    for (int index = 0; index < sceneCards; ++index)
        connectCard(index);
    onClick("chargeMc0.btn_change", [] {
        takeOffer(0, 0);
        exploreOnce();
    });
    onClick("useCard_Btn", [this] {
        WeaponCenterSystem::setUseFactoryCardFirst();
        WeaponCenterSystem::setUseLabelCardFirst();
        showCardMark();
    });
    field("useCard_Btn.useCard_name").setText(Locales::Get("weaponCenterNewUseCardDes"));
    showCardMark();
    showFreeCount();
}

// Without a scene in the table the front is hidden and the card gets no texts and no handlers.
void WeaponExplorePanelnew::connectCard(int sceneIndex) {
    const std::string front = "findMc" + std::to_string(sceneIndex), back = "chargeMc" + std::to_string(sceneIndex);
    const WeaponSearchSceneData* scene = weaponTables().getSceneDataByIndex(sceneIndex);
    part(front).setVisible(scene != nullptr);
    if (!scene)
        return;
    for (const std::string& face : {front, back})
        field(face + ".name").setText(Locales::Get(scene->name));
    // The second line reads what the first has just set, so one face shows at a time: with the
    // front visible, the back appears and then the front goes.
    const auto turnOver = [this, front, back] {
        part(back).setVisible(part(front).visible());
        part(front).setVisible(!part(back).visible());
    };
    onClick(front + ".btn_change", turnOver);
    onClick(back + ".backBtn", turnOver);
    if (sceneIndex > 0)
        connectOffers(sceneIndex, *scene);
}

void WeaponExplorePanelnew::connectOffers(int sceneIndex, const WeaponSearchSceneData& scene) {
    const std::string card = std::to_string(sceneIndex);
    field("findMc" + card + ".credit_tf").setText(GLOBAL::FormatNumber(scene.options[0].disCost));
    for (int option = 0; option < WeaponSearchSceneData::optionCount; ++option) {
        // The option number ends the clip names: option 1 of card 2 uses `chargeMc2.credit_tf1`
        // and `chargeMc2.btn_change1`.
        field("chargeMc" + card + ".credit_tf" + std::to_string(option))
            .setText(GLOBAL::FormatNumber(scene.options[option].credit));
        onClick("chargeMc" + card + ".btn_change" + std::to_string(option), [sceneIndex, option] {
            takeOffer(sceneIndex, option);
            WeaponCenterSystem::exploreOpt(option, ExploreType::Paid);
        });
    }
}

void WeaponExplorePanelnew::showFreeCount() {
    const WeaponSearchSceneData* scene = weaponTables().getSceneDataByIndex(0);
    if (!scene)
        return;
    const int left = WeaponCenterSystem::getSceneLeftExploreCount(scene->id);
    for (const char* path : {"findMc0.leftNum", "chargeMc0.useCard_desc"})
        GlobalFunction::setTextByKey(&field(path), "weaponCenterNewleftNumDes", left, scene->maxCount);
}

// The mark needs both flags. The button sets both and then calls this, because nothing else here
// redraws the mark after a tap.
void WeaponExplorePanelnew::showCardMark() {
    part("useCard_Btn.mark")
        .setVisible(WeaponCenterSystem::isUseFactoryCardFirst && WeaponCenterSystem::isUseLabelCardFirst);
}

void WeaponExplorePanelnew::updateFreeCountReloadTime() {
    if (const WeaponSearchSceneData* scene = weaponTables().getSceneDataByIndex(0))
        field("chargeMc0.useCard_time").setText(reloadText("weaponCenterNewtimeDes", *scene));
}
