#include "game/hud/MainUIs.h"

#include "base/BuildingInfo.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/UIBuff.h"
#include "battle/attacks/UIRightAttack.h"
#include "battle/drills/GOGOBAR.h"
#include "core/ViewControl.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "display/GMainDisplay.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "game/hud/HudButtons.h"
#include "game/hud/MainUiAdapt.h"
#include "game/ticker/BroadcastView.h"
#include "ui/Layers.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// Whether something has taken the HUD's place on the screen.
bool isReplaced() {
    const bool isResultOut = isAttack(GLOBAL::_mode) && ATTACK::attackEndPopup;
    return WindowManager::getInstance().gameWindowCount() > 0 || BuildingInfo::isOpen() || WeaponCenterSystem::popups ||
           GLOBAL::movingMode() || TUTORIAL::isSaying() || isResultOut;
}

void setMapTappable(bool tappable) {
    if (GMainDisplay::GROUND_)
        GMainDisplay::GROUND_->setMouseChildren(tappable);
}

} // namespace

/// The rest of the game does not know the HUD. It tells what has changed, and the HUD looks.
const struct HudListener {
    HudListener() {
        ViewControl& news = ViewControl::getInstance();
        news.addEventListener(ViewControl::SCENECHANGE, MainUIs::followEvents);
        news.addEventListener(ViewControl::STANDINGCHANGE, MainUIs::showStanding);
        news.addEventListener(ViewControl::WAITEND, [] {
            if (MainUIs::UITop_)
                MainUIs::UITop_->resetResource();
        });
    }
} hudListener;

void MainUIs::Setup() {
    if (!_asset)
        makeParts();
    GLOBAL::_layerUI->addChild(_asset);
    addBroadCastUI();

    UITop_->Setup();
    _attackRightUI->setVisible(!isHome());
    _attackRightUI->reset();
    if (!TUTORIAL::_completed)
        showBars(false);
    followEvents();
}

void MainUIs::Update() {
    if (!UITop_ || GLOBAL::_catchup)
        return;
    UITop_->Update();
    UILeft_->Update();
    UIRight_->Update();
}

void MainUIs::showStanding() {
    if (!UITop_)
        return;
    Update();
    UITop_->showStanding();
    UIRight_->updateUnitStanceBtn();
    UIBuyBuff_->setTipsTx();
}

void MainUIs::followEvents() {
    if (GLOBAL::_layerUI)
        GLOBAL::_layerUI->setVisible(!isReplaced());
    if (_asset && TUTORIAL::_completed) // until then it brings the bars in one by one
        showBars(!UIWarning_);
}

void MainUIs::resetFromTutorial() {
    followEvents();
    UILeft_->resetFromTutorial();
    UIRight_->resetFromTutorial();
    _attackRightUI->resetFromTutorial();
}

void MainUIs::beginWarning(const std::string& stopCaption) {
    if (UIWarning_)
        UIWarning_->removeFromParent();
    GLOBAL::_layerUI->addChild(UIWarning_ = std::make_shared<UIWarning>(stopCaption));
    followEvents();
    setMapTappable(false);
}

void MainUIs::endWarning() {
    if (const auto bar = std::exchange(UIWarning_, nullptr))
        bar->removeFromParent();
    followEvents();
    setMapTappable(true);
    GOGOBAR::_queue.clear();
}

void MainUIs::makeParts() {
    _asset = std::make_shared<MainUiAdapt>();
    UITop_ = std::make_shared<UITop>(*_asset);
    UIRight_ = std::make_shared<UIRight>(*_asset);
    UIBuyBuff_ = std::make_shared<UIBuff>(*_asset);
    UILeft_ = std::make_shared<UILeft>(*_asset);
    _attackRightUI = std::make_shared<UIRightAttack>(*_asset);
}

/// Even without the bars, a fight needs some buttons of the right one.
void MainUIs::showBars(bool shown) {
    UITop_->setVisible(shown);
    UILeft_->setVisible(shown && isHome());
    UIRight_->setVisible(shown && isHome());
    if (TUTORIAL::_completed && !UIRight_->visible())
        UIRight_->showForBattle();
    UIBuyBuff_->setVisible(shown);
}

void MainUIs::addBroadCastUI() {
    Sprite& layer = *GLOBAL::_layerBroadCast;
    layer.setMouseEnabled(false);
    layer.setMouseChildren(false);
    layer.addChild(BroadcastView::getInstance().broadcastUI());
}
