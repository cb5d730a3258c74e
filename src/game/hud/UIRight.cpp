/*
 * Runs the lower right corner, whose one button for fighters has two meanings: targeting away from
 * home, stance at home. The button's frames and the notice after a tap follow the same split.
 * Buttons are shown and hidden one by one instead of through their container, so that a fight can
 * keep some of them.
 */
#include "game/hud/UIRight.h"

#include "battle/drills/DrillRun.h"
#include "battle/units/Stance.h"
#include "battle/units/UnitsSearch.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Modes.h"
#include "display/MapCamera.h"
#include "features/defence/DefenceManager.h"
#include "features/tutorial/rules/TutorialStages.h"
#include "game/hud/HudButtons.h"
#include "game/hud/MainUiAdapt.h"
#include "game/menu/Wnd_UI.h"
#include "platform/time/Tween.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/OnTap.h"
#include "ui/effects/ButtonEffect.h"

using namespace platform;

namespace {

/// The stance button's first frames are the kinds of targeting; the stances follow.
constexpr int targetingFrames = 3;

/// As the texts and the button's frames count them.
int numberOfStance() {
    // Any stance other than the two named counts as 3.
    switch (GLOBAL::unitStance) {
    case UnitTypes::STANCE_STANDGROUND:
        return 1;
    case UnitTypes::STANCE_NORMAL:
        return 2;
    default:
        return 3;
    }
}

void showMainMenu() {
    if (tutorialAllows({TutorialStage::openMenuToBuild, TutorialStage::openMenuForRank}))
        Wnd_UI::show();
}

void zoomWorld() {
    countTap(TapCode::Zoom);
    GMainDisplay::useBinoculars(!GMainDisplay::usesBinoculars());
}

} // namespace

UIRight::UIRight(MainUiAdapt& layout)
    : m_asset(layout.get<Sprite>("bottomright_part.rightUI")), _restingPlace(m_asset.position()) {
    for (const char* button : {"fangdaBtn", "setBtn", "btn_changeAI"})
        ButtonEffect::registEffect(m_asset.get(button));
    onTap(mainMenuBtn(), showMainMenu);
    onTapAfterTutorial(fangdaIcon(), zoomWorld);
    onTapAfterTutorial(m_asset.get("setBtn"), opens(WindowManager::ZhanghaoWindow));
    // Has no tutorial check; what limits this button is its visibility. The handler holds `this`,
    // so the bar must live as long as the button can be tapped.
    onTap(changeAIBtn(), [this] { onClickChangeAIBtn(); });
}

bool UIRight::visible() const {
    // The main menu button stands for the whole bar, as `showForBattle` hides it while others
    // stay.
    return mainMenuBtn().visible();
}

void UIRight::setVisible(bool visible) {
    mainMenuBtn().setVisible(visible);
    fangdaIcon().setVisible(visible);
    m_asset.get("setBtn").setVisible(visible);
    const bool isFighting = !isHome() || GOGOBAR::_attacking || DefenceManager::getInstance().isStart;
    changeAIBtn().setVisible(visible && isFighting);
    updateUnitStanceBtn();
}

void UIRight::showForBattle() {
    // Clears everything first and then brings back two buttons. At home this call has also set the
    // stance frame, so just the targeting frame remains to be set below.
    setVisible(false);
    fangdaIcon().setVisible(tutorialAllows());
    changeAIBtn().setVisible(true);
    if (!isHome())
        updateAIBtn();
}

void UIRight::updateAIBtn() {
    changeAIBtn().gotoAndStop(Units::CurAIType());
}

void UIRight::updateUnitStanceBtn() {
    // Stance 1 is frame 4 and stance 3 is frame 6. Away from home the frame belongs to the
    // targeting, and `MainUIs::showStanding` calls this in every mode, so the check keeps it from
    // being overwritten.
    if (isHome())
        changeAIBtn().gotoAndStop(targetingFrames + numberOfStance());
}

void UIRight::addjustForTutorial(Action done) {
    setVisible(true);
    // Starts 200 to the right, and unlike the left corner slides in anew at each call.
    slideInForTutorial(m_asset, _restingPlace, 200, std::move(done));
}

void UIRight::resetFromTutorial() {
    slideBackFromTutorial(m_asset, _restingPlace);
}

Sprite& UIRight::mainMenuBtn() const {
    return m_asset.get<Sprite>("mainMenuBtn");
}

Sprite& UIRight::fangdaIcon() const {
    return m_asset.get<Sprite>("fangdaBtn");
}

MovieClip& UIRight::changeAIBtn() const {
    return m_asset.get<MovieClip>("btn_changeAI");
}

void UIRight::onClickChangeAIBtn() {
    if (!isHome()) {
        // The change comes before the text, so the notice names the new kind of targeting.
        Units::ChangeAIType();
        updateAIBtn();
        return ShowNoticeText("qv_change_aimode_" + std::to_string(Units::CurAIType()));
    }
    GLOBAL::addUnitStance();
    ShowNoticeText("qv_defencestance_" + std::to_string(numberOfStance()));
}

void UIRight::ShowNoticeText(const std::string& key) {
    // Takes away the previous notice, so that quick taps do not pile up texts.
    if (_changeStanceNoticeText)
        _changeStanceNoticeText->removeFromParent();
    Sprite& notice = TextTipManager::getInstance().tipLayer().add<HudSheet>("QVChangeAINoticeTxt");
    _changeStanceNoticeText = &notice;
    GlobalFunction::setTextByKey(&notice.get<TextField>("tf"), key);
    // The notice stands for one second, fades during the next and is then removed.
    Tween::to(&notice, &notice, 1s).delay(1s).alpha(0).ease(Ease::out(Ease::Back)).onComplete([&notice] {
        notice.removeFromParent();
    });
}
