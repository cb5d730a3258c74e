/*
 * Runs the strip along the top of the screen and chooses its parts by mode: wealth and protection
 * at home, the loot panel elsewhere. `Setup` places the loot panel for the current base, and
 * `Update` then recalculates the resources before passing figures to the gauges or the panel. The
 * head bar's visibility stands for that of the whole strip, and the protection timer depends on
 * it.
 */
#include "game/hud/UITop.h"

#include "base/yard/Loading.h"
#include "base/yard/Stock.h"
#include "core/GlobalConsts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/store/StorePurchases.h"
#include "game/hud/AttackUI.h"
#include "game/hud/EventIcons.h"
#include "game/hud/HeadBar.h"
#include "game/hud/HudButtons.h"
#include "game/hud/MainUiAdapt.h"
#include "launcher/PointerListeners.h"
#include "launcher/Trading.h"
#include "platform/text/TextField.h"
#include "platform/time/Clock.h"
#include "ui/Layers.h"
#include "ui/ToolTips.h"
#include "ui/WindowManager.h"
#include "ui/controls/Gauge.h"

using namespace platform;

namespace {

void openStoreOnPress(DisplayObject& gauge, STORE::Tab tab) {
    PlatformManager::addMouseClickListener(gauge, &gauge, [tab] {
        // Asked at the press and not when the listener is added, so the gauges start to respond as
        // soon as the tutorial allows it.
        if (tutorialAllows())
            STORE::ShowB(tab);
    });
}

void showTopUp() {
    countTap(TapCode::Credits);
    PlatformManager::showChongzhi();
}

void showProtectionTip(const DisplayObject& timer) {
    GLOBAL::ShowToolTips(&timer, Locales::Get("protectedTips"), {.html = true});
    Clock::after(1s, &timer, [] { GLOBAL::RemoveToolTips(); });
}

} // namespace

UITop::UITop(MainUiAdapt& layout)
    : resourceBar(layout.get<Sprite>("topright_part.resourceBar")), mcProtected(layout.get<Sprite>("protectTime")),
      headBar(std::make_unique<HeadBar>(layout.get<Sprite>("topleft_part.headBar"))),
      _metal(std::make_unique<Gauge>(resourceBar.get<Sprite>("r1"), "hud_cap")),
      _oil(std::make_unique<Gauge>(resourceBar.get<Sprite>("r2"), "hud_cap")),
      _icons(std::make_unique<EventIcons>(layout)), AIPanel(std::make_shared<AttackUI>()) {
    openStoreOnPress(_metal->artwork(), STORE::Tab::Metal);
    openStoreOnPress(_oil->artwork(), STORE::Tab::Oil);
    onTapAfterTutorial(resourceBar.get("cash"), showTopUp);
    mcProtected.addEventListener(MouseEvent::mouseDown, this, [this](MouseEvent& press) {
        // Keeps the press from listeners further up the display tree, so a tap on the timer does
        // nothing but show the tip.
        press.stopPropagation();
        showProtectionTip(mcProtected);
    });
}

UITop::~UITop() = default;

void UITop::Setup() {
    headBar->Setup();
    // Index 0 puts the loot panel beneath everything else on the layer. The panel is shared
    // between this object and the layer, so it outlives its removal from either parent.
    GLOBAL::_layerUI->addChildAt(AIPanel, 0);
    AIPanel->setVisible(!isHome());
    if (!isHome())
        AIPanel->setTotalResVisible();
}

void UITop::Update() {
    // Must come first, since the gauges below read the stock that this brings up to date.
    BASE::CalcResources();
    if (isHome())
        updateWealth();
    else if (isAttack(GLOBAL::_mode))
        AIPanel->Update();
    // Runs in every mode, because it is also what hides the timer away from home.
    updateProtection();
    headBar->Update();
    _icons->Update();
}

void UITop::showStanding() {
    headBar->showStanding();
    _icons->showStanding();
}

bool UITop::visible() const {
    return headBar->artwork().visible();
}

void UITop::setVisible(bool visible) {
    headBar->artwork().setVisible(visible);
    resourceBar.setVisible(visible && isHome());
    // Has to follow the head bar's change, since `updateProtection` asks `visible()`, which reads
    // the head bar.
    updateProtection();
    _icons->setVisible(visible && isHome());
}

// Wealth

void UITop::resetResource() {
    _metal->reset();
    _oil->reset();
}

void UITop::updateWealth() {
    const Resources& stock = BASE::_resources;
    _metal->show(stock.r1, stock.r1max);
    _oil->show(stock.r2, stock.r2max);
    resourceBar.get<TextField>("cash.num5").setText(GLOBAL::FormatNumber(BASE::_credits));
}

void UITop::updateProtection() {
    // Seconds until protection ends; zero or less means that there is none, and the timer is
    // hidden.
    const std::int64_t left = BASE::_isProtected - GLOBAL::Timestamp();
    mcProtected.setVisible(left > 0 && isHome() && tutorialAllows() && visible());
    // The text is written only while the timer shows. With more than a day left the seconds are
    // left out; from exactly one day down they are included.
    if (mcProtected.visible())
        mcProtected.get<TextField>("tf").setText(
            GLOBAL::ToTime(left, {.brief = true, .seconds = left <= GlobalConsts::SecsPerDay}));
}

// What its parts do

void UITop::UIDonghua() {
    _icons->UIDonghua();
}

void UITop::showShouchong() {
    if (tutorialAllows())
        WindowManager::getInstance().openWindow(WindowManager::ShouchongWindow);
}

void UITop::setTotalResNum() {
    AIPanel->setTotalResNum();
}

void UITop::setAllAiPanelVisible() {
    AIPanel->setAllAiPanelVisible();
}

void UITop::setTimeTickVisible(bool visible) {
    AIPanel->setTimeTickVisible(visible);
}
