/*
 * Defines the samples that bring the windows of ranks, gems and heroes into a state worth looking
 * at. Most open a window on the veteran's account, and some then tap through it by dispatching
 * clicks at fixed intervals. Others ask for a pool or hand the window prepared arguments. The
 * table at the end gives each one its name; the functions behind them run only when a sample is
 * opened.
 */
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankExchanges.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/RankReplies.h"
#include "features/ranks/rules/Gems.h"
#include "features/ranks/windows/Wnd_MilitaryRank.h"
#include "features/ranks/windows/Wnd_MilitaryRankLevelUp.h"
#include "features/ranks/windows/Wnd_MilitaryRankSkillRefresh.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

using RankWindows = WindowManager;

/// The veteran's window after these taps, each of which is given the time for its answer.
Sample tappedSample(std::string name, RankWindows::Name window, std::vector<std::string> taps = {}) {
    // Window and taps are captured by value, because the lambda runs long after this function has
    // returned.
    return Sample::onVeteran(std::move(name), [window, taps] {
        Wnd_Base* opened = RankWindows::getInstance().openWindow(window);
        for (Duration due{}; const std::string& path : taps)
            Clock::after(due += 100ms, opened,
                         [opened, path] { opened->material().get(path).dispatchEvent(MouseEvent::click); });
    });
}

Sample plainSample(RankWindows::Name window) {
    return tappedSample(std::string(window), window);
}

Sample poolSample(RankWindows::Name window, int slot) {
    // The window serves only as the sample's name here. The code run is the request for the slot's
    // pool, with no call to open the window.
    return Sample::onVeteran(std::string(window), [slot] { CommunicateWatcher::requestPool(slot, PoolOrder::Fetch); });
}

void openPromotionEffectSample() {
    RankWindows::getInstance().openWindow(RankWindows::MilitaryRankWindow);
    // The window must be opened first, since rankWindow is used right away. The effect is given
    // the next rank and a callback that does nothing, so the player's own rank stays as it is.
    MilitaryRankManager::rankWindow->showRankUpEffect(MilitaryRankManager::ownRank() + 1, [] {});
}

void openPromotionSample() {
    const int rank = MilitaryRankManager::ownRank();
    RankWindows::getInstance().openWindow(
        RankWindows::MilitaryRankLevelUpWindow,
        PromotionArguments{MilitaryRankData::getRankDataByLevel(rank), MilitaryRankData::getRankDataByLevel(rank + 1)});
}

/// A skill that has no place in the ring is shown at once.
void openRollResultSample() {
    // This number must not be among the fourteen skills listed below. With 55, for example, the
    // skill would have a place in the ring and the result would no longer appear at once.
    constexpr int rolled = 51;
    RankWindows::getInstance().openWindow(
        RankWindows::MilitaryRankSkillRefreshWindow,
        SkillPool{.slot = 1, .skills = {12, 23, 34, 45, 55, 62, 73, 84, 95, 104, 113, 125, 134, 145}});
    // The qualified name calls the version of SkillRollWindow itself, even if the window's own
    // class overrides it.
    MilitaryRankManager::skillRefreshWindow->SkillRollWindow::showRefreshResult(rolled);
}

// The order of taps matters. In the pool sample the tab has to be open and its answer received
// before the socket is tapped, because the pool is filled from that answer, and only then does its
// first cell hold a gem. A tap on an empty grid cell does nothing.
const Samples rankSamples{
    tappedSample("MilitaryRankWindow", RankWindows::MilitaryRankWindow, {"rankPage.history.card19"}),
    tappedSample("MilitaryRankWindow.skills", RankWindows::MilitaryRankWindow, {"skillTab"}),
    tappedSample("MilitaryRankWindow.shop", RankWindows::MilitaryRankWindow, {"shopTab"}),
    Sample::onVeteran("MilitaryRankWindow.promoted", openPromotionEffectSample),
    Sample::onVeteran("MilitaryRankLevelUpWindow", openPromotionSample),
    plainSample(RankWindows::MilitaryFeastWindow),

    poolSample(RankWindows::MilitaryRankSkillRefreshWindow, 1),
    Sample::onVeteran("MilitaryRankSkillRefreshWindow.result", openRollResultSample),
    plainSample(RankWindows::marshalSkillWindow),
    poolSample(RankWindows::marshalSkillRefreshPanel, marshalSlot),

    plainSample(RankWindows::ShiLianYingWindow),
    plainSample(RankWindows::ShiLianYingBuyTili),
    tappedSample("jewelComposeWindow", RankWindows::jewelComposeWindow, {"composePage.grid.cell4"}),
    tappedSample("jewelComposeWindow.inlay", RankWindows::jewelComposeWindow, {"inlayTab", "inlayPage.slots.card4"}),
    tappedSample("jewelComposeWindow.pool", RankWindows::jewelComposeWindow,
                 {"inlayTab", "inlayPage.socket1", "inlayPage.pool.grid.cell0"}),

    plainSample(RankWindows::SuperHeroWindow),
    Sample::onVeteran("SuperHeroComposePanel", Sample::window(RankWindows::SuperHeroComposePanel, firstHero).open),
};

} // namespace
