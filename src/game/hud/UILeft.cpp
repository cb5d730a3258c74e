/*
 * Connects the three ways out of the base and moves their corner for the tutorial. Each tap passes
 * its own checks before a window or the map opens. The corner's place in the layout is remembered
 * at construction, before any slide, and both slides are measured from it.
 */
#include "game/hud/UILeft.h"

#include "base/BuildingInfo.h"
#include "base/QUESTS.h"
#include "core/global/Modes.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "features/world/MAPROOM.h"
#include "features/world/WorldExchanges.h"
#include "game/hud/HudButtons.h"
#include "game/hud/MainUiAdapt.h"
#include "ui/Layers.h"
#include "ui/WindowManager.h"
#include "ui/controls/OnTap.h"
#include "ui/effects/ButtonEffect.h"

using namespace platform;

namespace {

/// Closes the building's pop-up. False if something is still open.
bool clearTheWay() {
    BuildingInfo::Hide();
    return GLOBAL::_layerWindows->numChildren() == 0;
}

void showMissions() {
    // The tutorial is asked first, so a refused tap leaves the building's pop-up open.
    if (!tutorialAllows(TutorialStage::openMissions) || !clearTheWay())
        return;
    countTap(TapCode::Missions);
    WindowManager::getInstance().openWindow(WindowManager::MissionWindow);
}

void showCampaigns() {
    if (!tutorialAllows({TutorialStage::openCampaigns}))
        return;
    CommunicateWatcher::requestPVEInfo();
    WindowManager::getInstance().openWindow(WindowManager::PVE_WINDOW);
}

void showWorldMap() {
    // Two codes tell taps from openings: with a window in the way just 3 is logged, otherwise 3
    // and then 4.
    countTap(TapCode::WorldButton);
    if (!clearTheWay())
        return;
    countTap(TapCode::WorldMap);
    GLOBAL::ShowMap();
}

} // namespace

UILeft::UILeft(MainUiAdapt& layout)
    : m_asset(layout.get<Sprite>("bottomleft_part")), _restingPlace(m_asset.position()) {
    ButtonEffect::registEffect(missionBtn());
    ButtonEffect::registEffect(pveBtn());
    // Missions and campaigns take plain taps because their handlers allow certain tutorial steps;
    // the map waits for the end.
    onTap(missionBtn(), showMissions);
    onTap(pveBtn(), showCampaigns);
    onTapAfterTutorial(m_asset.get("pvpBtn"), showWorldMap);
}

bool UILeft::visible() const {
    return m_asset.visible();
}

void UILeft::setVisible(bool visible) {
    m_asset.setVisible(visible);
}

void UILeft::Update() {
    if (isHome())
        missionBtn().get("tishi").setVisible(QUESTS::checkMissionComp());
}

void UILeft::addjustForTutorial(Action done) {
    // `slideInForTutorial` raises y at once, so a second call during the slide also lands here and
    // runs `done` immediately.
    if (visible() && m_asset.y() != _restingPlace.y)
        return done ? done() : void();
    setVisible(true);
    slideInForTutorial(m_asset, _restingPlace, -200, std::move(done));
}

void UILeft::resetFromTutorial() {
    slideBackFromTutorial(m_asset, _restingPlace);
}

Sprite& UILeft::missionBtn() const {
    return m_asset.get<Sprite>("missionBtn");
}

Sprite& UILeft::pveBtn() const {
    return m_asset.get<Sprite>("pveBtn");
}
