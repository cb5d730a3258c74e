/*
 * Builds the HUD's parts once, hangs them on the UI layer and chooses which of them show at home
 * and which elsewhere. Setup may run again when the place changes: it keeps the parts and sets
 * their visibility anew. A warning hides the bars and stops taps on the map until its end brings
 * both back.
 */
#include "ui/hud/MainUIs.h"

#include "battle/attacks/UIBuff.h"
#include "battle/attacks/UIRightAttack.h"
#include "battle/drills/GOGOBAR.h"
#include "core/global/Modes.h"
#include "display/GMainDisplay.h"
#include "ui/Layers.h"
#include "ui/hud/HudButtons.h"
#include "ui/hud/MainUiAdapt.h"
#include "ui/ticker/BroadcastView.h"

using namespace platform;

namespace {

// Does nothing while there is no ground, so a warning may begin or end without a map.
void setMapTappable(bool tappable) {
    if (GMainDisplay::GROUND_)
        GMainDisplay::GROUND_->setMouseChildren(tappable);
}

} // namespace

void MainUIs::Setup() {
    if (!_asset)
        makeParts();
    GLOBAL::_layerUI->addChild(_asset);
    addBroadCastUI();

    UITop_->Setup();
    UILeft_->setVisible(isHome());
    if (isHome())
        UIRight_->setVisible(true);
    else
        UIRight_->showForBattle();
    UIBuyBuff_->setVisible(!isHome());
    _attackRightUI->setVisible(!isHome());
    _attackRightUI->reset();
}

void MainUIs::Update() {
    // `UITop_` is null until Setup has made the parts, and it speaks for `UILeft_` too, since both
    // are made together.
    if (!UITop_ || GLOBAL::_catchup)
        return;
    UITop_->Update();
    UILeft_->Update();
}

void MainUIs::hideAll() {
    setBarsVisible(false);
}

void MainUIs::showAll() {
    setBarsVisible(true);
}

void MainUIs::resetFromTutorial() {
    UILeft_->resetFromTutorial();
    UIRight_->resetFromTutorial();
    UITop_->setVisible(true);
    _attackRightUI->resetFromTutorial();
}

void MainUIs::beginWarning(const std::string& stopCaption) {
    // Takes an earlier warning off the layer first: replacing the pointer alone would leave the
    // old bar on display, with nothing here to remove it.
    if (UIWarning_)
        UIWarning_->removeFromParent();
    GLOBAL::_layerUI->addChild(UIWarning_ = std::make_shared<UIWarning>(stopCaption));
    // Must come before `showForBattle`, because hiding the bars hides the right one as well.
    hideAll();
    if (tutorialAllows())
        UIRight_->showForBattle();
    setMapTappable(false);
}

// May be called with no warning open: the bars, the map and the queue are reset all the same.
void MainUIs::endWarning() {
    showAll();
    if (const auto bar = std::exchange(UIWarning_, nullptr))
        bar->removeFromParent();
    setMapTappable(true);
    GOGOBAR::_queue.clear();
}

void MainUIs::makeParts() {
    // Comes first, because the parts below are constructed with a reference to it.
    _asset = std::make_shared<MainUiAdapt>();
    UITop_ = std::make_shared<UITop>(*_asset);
    UIRight_ = std::make_shared<UIRight>(*_asset);
    UIBuyBuff_ = std::make_shared<UIBuff>(*_asset);
    UILeft_ = std::make_shared<UILeft>(*_asset);
    _attackRightUI = std::make_shared<UIRightAttack>(*_asset);
}

void MainUIs::setBarsVisible(bool visible) {
    if (!_asset)
        return;
    UITop_->setVisible(visible);
    UILeft_->setVisible(visible);
    UIRight_->setVisible(visible);
    UIBuyBuff_->setVisible(visible);
}

void MainUIs::addBroadCastUI() {
    Sprite& layer = *GLOBAL::_layerBroadCast;
    // Neither the layer nor what it holds takes the mouse, so the broadcast does not catch taps
    // meant for the HUD.
    layer.setMouseEnabled(false);
    layer.setMouseChildren(false);
    layer.addChild(BroadcastView::getInstance().broadcastUI());
}
