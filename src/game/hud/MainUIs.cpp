/*
 * Owns the HUD's parts and decides which of them show. `Setup` makes them once and hangs the same
 * layout onto the current layer with every base. `followEvents` then works on two levels: it hides
 * the whole layer while something replaces the HUD, and switches the single bars through
 * `showBars`.
 */
#include "game/hud/MainUIs.h"

#include "base/BuildingInfo.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/UIBuff.h"
#include "core/global/Handling.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "features/social/ticker/BroadcastView.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/weapons/WeaponCenterSystem.h"
#include "game/hud/MainUiAdapt.h"
#include "game/hud/UIRightAttack.h"
#include "ui/Layers.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

/// Whether something has taken the HUD's place on the screen.
bool isReplaced() {
    // The result counts only in an attack mode, so a pop-up pointer that is still set elsewhere
    // does not hide the HUD.
    const bool isResultOut = isAttack(GLOBAL::_mode) && ATTACK::attackEndPopup;
    return WindowManager::getInstance().gameWindowCount() > 0 || BuildingInfo::isOpen() || WeaponCenterSystem::popups ||
           GLOBAL::movingMode() || TUTORIAL::isSaying() || isResultOut;
}

void makeParts() {
    using namespace MainUIs;
    // The layout comes first, because every part takes its controls from it.
    _asset = std::make_shared<MainUiAdapt>();
    UITop_ = std::make_shared<UITop>(*_asset);
    UIRight_ = std::make_shared<UIRight>(*_asset);
    UIBuyBuff_ = std::make_shared<UIBuff>(_asset->get<Sprite>("topleft_part.buyBuffMc"));
    UILeft_ = std::make_shared<UILeft>(*_asset);
    _attackRightUI = std::make_shared<UIRightAttack>(*_asset);
}

/// Even without the bars, a fight needs some buttons of the right one.
void showBars(bool shown) {
    using namespace MainUIs;
    if (!_asset)
        return;
    UITop_->setVisible(shown);
    UILeft_->setVisible(shown && isHome());
    UIRight_->setVisible(shown && isHome());
    // `visible` is false here both away from home and when the bars are hidden at home, as during
    // a drill. In either case the battle buttons come back.
    if (TUTORIAL::_completed && !UIRight_->visible())
        UIRight_->showForBattle();
    UIBuyBuff_->setVisible(shown);
}

void addBroadCastUI() {
    Sprite& layer = *GLOBAL::_layerBroadCast;
    // The ticker lies over the map, and without these two lines it could catch taps meant for what
    // is below.
    layer.setMouseEnabled(false);
    layer.setMouseChildren(false);
    layer.addChild(BroadcastView::getInstance().broadcastUI());
}

} // namespace

void MainUIs::Setup() {
    if (!_asset)
        makeParts();
    GLOBAL::_layerUI->addChild(_asset);
    addBroadCastUI();

    UITop_->Setup();
    _attackRightUI->setVisible(!isHome());
    _attackRightUI->reset();
    // `followEvents` leaves the bars alone until the tutorial is over, so they have to be hidden
    // here.
    if (!TUTORIAL::_completed)
        hideAll();
    followEvents();
}

void MainUIs::Update() {
    if (!UITop_ || GLOBAL::_catchup)
        return;
    UITop_->Update();
    UILeft_->Update();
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
    if (TUTORIAL::_completed) // until then it brings the bars in one by one
        UIWarning_ ? hideAll() : showAll();
}

void MainUIs::hideAll() {
    showBars(false);
}

void MainUIs::showAll() {
    showBars(true);
}

void MainUIs::resetFromTutorial() {
    // Comes before the slides, so that the bars are switched on by the usual rule when they start
    // to move.
    followEvents();
    UILeft_->resetFromTutorial();
    UIRight_->resetFromTutorial();
    _attackRightUI->resetFromTutorial();
}

void MainUIs::showBattle() {
    _attackRightUI->setVisible(false);
    UITop_->setTotalResNum();
    UITop_->setAllAiPanelVisible();
    UITop_->setTimeTickVisible();
}
