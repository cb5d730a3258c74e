/*
 * Registers samples of the festival and lamp windows in their various states. Most open a window
 * by name and then click through to a tab or panel, with the clicks spaced out in time.
 */
#include "features/festivals/FestivalExchanges.h"
#include "platform/time/Clock.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// The window after some taps, each of which waits for the server's answer to the one before.
Sample festivalSample(WindowManager::Name name, const std::string& variant, std::vector<std::string> taps = {}) {
    return Sample::onVeteran(std::string(name) + variant, [name, taps] {
        Wnd_Base* window = WindowManager::getInstance().openWindow(name);
        // The delay adds up, so the first tap comes after 150 ms and the second after 300 ms. The
        // path is resolved only when its tap is due, because "panel.waziTab" does not exist until
        // the tap on "paihang_bt" has made the panel.
        for (Duration delay{}; const std::string& path : taps)
            Clock::after(delay += 150ms, window,
                         [window, path] { window->material().get(path).dispatchEvent(MouseEvent::click); });
    });
}

// The ranking and award samples send a request instead of opening a window, since those windows
// are opened by the answer's handler.
const Samples festivalSamples{
    festivalSample(WindowManager::FestivalActivityWindow, ""),
    festivalSample(WindowManager::FestivalActivityWindow, ".words", {"tabBtn_1"}),
    festivalSample(WindowManager::FestivalActivityWindow, ".snowman", {"tabBtn_2"}),
    Sample::onVeteran(std::string(WindowManager::FestivalSnowRankWindow), CommunicateWatcher::requestSnowballRanking),
    Sample::onVeteran(std::string(WindowManager::FestivalSnowAwardWindow), CommunicateWatcher::requestSnowmanRewards),
    festivalSample(WindowManager::ShengdanWindow, ""),
    festivalSample(WindowManager::ShengdanWindow, ".candies", {"paihang_bt"}),
    festivalSample(WindowManager::ShengdanWindow, ".socks", {"paihang_bt", "panel.waziTab"}),
    festivalSample(WindowManager::ShengdanWindow, ".daily", {"paihang_bt", "panel.jiangliTab"}),
    festivalSample(WindowManager::ShengdanWindow, ".record", {"exploreBtnGroup.explorebtn2", "jilu_bt"}),
    festivalSample(WindowManager::ShengdanWindow, ".help", {"bangzhu_bt"}),
};

} // namespace
