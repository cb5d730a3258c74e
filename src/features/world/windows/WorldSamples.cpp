#include "core/GLOBAL.h"
#include "features/world/RankListManager.h"
#include "platform/time/Clock.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// Each tap leaves the server the time to answer the one before.
Sample mapRoomSample(const std::string& variant, const std::vector<std::string>& taps = {}) {
    return Sample::onVeteran(std::string(WindowManager::SpyWindow) + variant, [taps] {
        GLOBAL::ShowMap();
        Wnd_Base* window = WindowManager::getInstance().getCurrentWindowOpened(WindowManager::SpyWindow);
        Duration delay{};
        for (const std::string& path : taps)
            Clock::after(delay += 100ms, window,
                         [window, path] { window->material().get(path).dispatchEvent(MouseEvent::click); });
    });
}

const std::string firstReport = "reportPage.spyReports.reports.card0.detailBtn";

const Samples worldSamples = {
    mapRoomSample(""),
    mapRoomSample(".rivals", {"rivalsTab"}),
    mapRoomSample(".reports", {"reportsTab"}),
    mapRoomSample(".report", {"reportsTab", firstReport}),
    mapRoomSample(".course", {"reportsTab", firstReport, "reportPage.spyReports.sheet.detailsTab"}),
    Sample::onVeteran(std::string(WindowManager::PVE_WINDOW), Sample::window(WindowManager::PVE_WINDOW).open),
    Sample::onVeteran(std::string(WindowManager::ZhanyiWindow), Sample::window(WindowManager::ZhanyiWindow).open),
    Sample::onVeteran(std::string(WindowManager::RankListWindow), [] { RankListManager::getInstance().onRankListIconClick(); }),
    Sample::window(WindowManager::ZHENGZHAN_WINDOW),
};

} // namespace
