// The loading screen's five steps. Their percentages follow the clock, not the work; only the base load decides
// whether the screen may go on.
#include "game/Tavelk.h"

#include "core/text/Locales.h"
#include "features/account/EvaluateInfo.h"
#include "game/hud/MainUIs.h"
#include "launcher/GMainLoader.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/TongjiEvent.h"
#include "launcher/screens/AndroidUpdateTool.h"
#include "launcher/screens/ExitGameTool.h"
#include "launcher/web/AddressInfo.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "platform/text/TextField.h"

using namespace platform;

namespace {

/// The closing steps, which follow the base load's.
constexpr std::array _textArray{"get_friend_info", "create_gamescreen", "create_units"};
constexpr int barPerStep = 20;
constexpr double unusedBarLength = 50;

std::string _text;
Duration _timer{};        ///< when the step began
int _textSpeed = 150;     ///< milliseconds for a percent
int _textProOri = 70;     ///< the percentage at which it began
// Tick turns it into the bar's position, which is why UpdateLoader has to be the only way to begin
// a step.
int count = 0;            ///< steps begun after the first
std::size_t _textNum = 0; ///< closing steps begun
int progress = 0;         ///< of the bar, from 0 to 100

// Null before the launcher exists and again once RemoveLoader has let go of the screen.
MovieClip* loadingScreen() {
    return GLOBAL::_mainLoader ? GLOBAL::_mainLoader->preloader.get() : nullptr;
}

void show(int percent) {
    MovieClip* screen = loadingScreen();
    if (!screen)
        return;
    screen->get<TextField>("loadingTxt").setHtmlText(_text + " " + std::to_string(percent) + "%");
    // With a measured width of 450 the full bar is 400, and a progress of 50 draws 200.
    const double fullLength = screen->get("progressbar.bar_length").width() - unusedBarLength;
    screen->get("progressbar.bar").setWidth(fullLength * progress / 100);
}

/// Only an outer launcher hears of it.
void announceGameScreen(GMainLoader& launcher) {
    launcher.dispatchEvent(TongjiEvent::tapjoy, TongjiEvent());
    launcher.dispatchEvent(TongjiEvent::tongji,
                           TongjiEvent({{"type", "sendView"}, {"trackId", "easy"}, {"screenLabel", "Game Screen"}}));
    launcher.dispatchEvent(TongjiEvent::GooglePush, TongjiEvent({{"uid", ServerInfo::uid},
                                                                 {"serverid", ServerInfo::getNowServerId()},
                                                                 {"url", AddressInfo::pushToken_Url}}));
}

} // namespace

void Tavelk::startLoader() {
    _text = Locales::getLoadingTip("loadAsset");
    _timer = Clock::now();
    if (MovieClip* screen = loadingScreen())
        screen->addEventListener(enterFrame, Tick);
}

void Tavelk::UpdateLoader(std::string text, int millisecondsPerPoint) {
    _text = std::move(text);
    _textSpeed = millisecondsPerPoint;
    // A step starts at 65 or above, so it has at most 35 percent to run: at 100 ms for each, 3.5
    // seconds.
    _textProOri = 65 + Random::shared().below(30);
    _timer = Clock::now();
    ++count;
}

void Tavelk::Tick() {
    // The first step starts at 70 and gains one percent in 150 ms, so it is through after 4.5
    // seconds.
    const int percent = wholePartInt(_textProOri + toMilliseconds(Clock::now() - _timer) / _textSpeed);
    if (percent < 100) {
        // A step owns a fifth of the bar: with count 4 and 95 percent, 80 + 19 = 99. The first
        // step and the one after it share the same fifth, as count is 0 and then 1. The cap holds
        // if more steps are begun.
        progress = std::min(barPerStep * std::max(count, 1) + percent / 5, 100);
        return show(percent);
    }
    // All closing steps have begun and the last has reached 100, so the screen can go.
    if (_textNum == _textArray.size()) {
        RemoveLoader();
        return AndroidUpdateTool::startUpdate();
    }
    // The text waits at 99 percent, and the bar stays where the last frame left it.
    if (!_textComplete)
        return show(99);
    // This sets a new start and a new timer, so the next frame counts from below 100 again.
    UpdateLoader(Locales::getLoadingTip(_textArray[_textNum++]), 20 + Random::shared().below(80));
    show(_textProOri);
}

void Tavelk::RemoveLoader() {
    if (GLOBAL::_mainLoader)
        announceGameScreen(*GLOBAL::_mainLoader);
    if (MovieClip* screen = loadingScreen()) {
        // From here loadingScreen() gives null, so a second RemoveLoader passes over this block.
        // The lines below use the pointer taken before.
        GLOBAL::_mainLoader->preloader = nullptr;
        screen->removeEventListener(enterFrame, Tick);
        screen->removeFromParent();
        // The Back key is heeded only from now on, see Tavelk::onKeyDown.
        GLOBAL::_loaderRemoved = true;
        if (MainUIs::UITop_)
            MainUIs::UITop_->resetResource();
        ExitGameTool::stopExitControl();
    }
    EvaluateInfo::getInstance().showAlert();
}
