/*
 * Builds a list of named samples that bring the windows of the world features into a certain
 * state. The helpers differ in how they get there. Some open a window and then tap its controls
 * one after another, with a pause before each tap; others send requests first, or open the window
 * only from a request's answer. A sample's name is the window's name plus a variant, so that
 * several samples can share one window. Nothing is opened or sent until a sample is run.
 */
#include "features/world/ArenaSystem.h"
#include "features/world/BossExchanges.h"
#include "features/world/MAPROOM.h"
#include "features/world/NPCGroupSystem.h"
#include "features/world/RankListManager.h"
#include "features/world/WorldBoss.h"
#include "net/PendingRequests.h"
#include "platform/time/Clock.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"
#include "world.pb.h"

using namespace platform;

namespace {

/// Each tap leaves the server the time to answer what went before.
Sample sampleAfterTaps(WindowManager::Name name, void (*open)(), const std::string& variant,
                       const std::vector<std::string>& taps) {
    // Everything is captured by value, because the function runs long after the arguments are
    // gone.
    return Sample::onVeteran(std::string(name) + variant, [=] {
        open();
        Duration delay{};
        for (const std::string& path : taps)
            Clock::after(delay += 100ms, Owner::none(), [name, path] {
                // The window is looked up anew for each tap, since it may have been closed
                // meanwhile; the tap is then dropped.
                if (Wnd_Base* window = WindowManager::getInstance().getCurrentWindowOpened(name))
                    window->material().get(path).dispatchEvent(MouseEvent::click);
            });
    });
}

Sample mapRoomSample(const std::string& variant, const std::vector<std::string>& taps = {}) {
    return sampleAfterTaps(
        WindowManager::SpyWindow, [] { GLOBAL::ShowMap(); }, variant, taps);
}

Sample hubSample(const std::string& variant, const std::vector<std::string>& taps = {}) {
    // It captures nothing, which lets it pass as the plain function pointer that sampleAfterTaps
    // takes.
    const auto open = [] {
        // The window opens right after the request is sent, without waiting for the answer.
        // bossSample sends the same request but goes on only in its answer.
        PendingRequests::send<wire::RseGetPVEInfo>(wire::RceGetPVEInfo());
        WindowManager::getInstance().openWindow(WindowManager::PVE_WINDOW);
    };
    return sampleAfterTaps(WindowManager::PVE_WINDOW, open, variant, taps);
}

Sample rankListSample(const std::string& variant, const std::vector<std::string>& taps = {}) {
    const auto open = [] { RankListManager::getInstance().onRankListIconClick(); };
    return sampleAfterTaps(WindowManager::RankListWindow, open, variant, taps);
}

/// Through the hub's list, which tells the boss's times.
Sample bossSample(const std::string& name, const BossKind& boss) {
    return Sample::onVeteran(name, [boss] {
        PendingRequests::send<wire::RseGetPVEInfo>(wire::RceGetPVEInfo(),
                                                   {.then = [boss](const auto&) { WorldBoss::open(boss); }});
    });
}

/// One of the windows that open over the arena's.
Sample arenaSample(WindowManager::Name window, ArenaOp filledBy, const std::string& variant = {},
                   const char* tab = nullptr) {
    return Sample::onVeteran(std::string(window) + variant, [=] {
        // The arena's main information is asked for first, then what fills the window on top, and
        // only then is that window opened.
        ArenaSystem::getInstance().sendArenaOpt(ArenaOp::MainInfo);
        ArenaSystem::getInstance().sendArenaOpt(filledBy);
        Wnd_Base* opened = WindowManager::getInstance().openWindow(window);
        // Unlike in sampleAfterTaps, the tab is clicked at once, in the same call as the opening.
        if (tab)
            opened->material().get(tab).dispatchEvent(MouseEvent::click);
    });
}

// A path of names down through the window. It has to stand above worldSamples, which copies it:
// constants of one file are initialised in the order they are declared.
const std::string firstReport = "reportPage.spyReports.reports.card0.detailBtn";

// Where two entries open the same window, the variant keeps their names apart. The taps depend on
// their order: a report's detail button is looked for only after the reports tab was tapped.
const Samples worldSamples = {
    mapRoomSample(""),
    mapRoomSample(".rivals", {"rivalsTab"}),
    mapRoomSample(".reports", {"reportsTab"}),
    mapRoomSample(".report", {"reportsTab", firstReport}),
    mapRoomSample(".course", {"reportsTab", firstReport, "reportPage.spyReports.sheet.detailsTab"}),
    hubSample(""),
    hubSample(".events", {"pager.nextBtn"}),
    Sample::onVeteran(std::string(WindowManager::ZhanyiWindow), Sample::window(WindowManager::ZhanyiWindow).open),
    rankListSample(""),
    rankListSample(".staffs", {"label_2"}),
    rankListSample(".generals", {"label_3", "allChannel_btn"}),
    rankListSample(".guilds", {"label_4", "allChannel_btn"}),
    rankListSample(".members", {"label_5"}),
    Sample::onVeteran(
        std::string(WindowManager::NPC_GROUP_WINDOW),
        [] {
            NPCGroupSystem::open();
            Wnd_Base* window = WindowManager::getInstance().getCurrentWindowOpened(WindowManager::NPC_GROUP_WINDOW);
            // The entry to tap is found by its number, so the name follows NPCGroupSystem::custom
            // if that changes.
            window->material().get("item_" + std::to_string(NPCGroupSystem::custom)).dispatchEvent(MouseEvent::click);
        }),
    Sample::onVeteran(std::string(WindowManager::ARENA_WINDOW), [] { ArenaSystem::getInstance().openMainWindow(); }),
    arenaSample(WindowManager::ARENA_RANK_WINDOW, ArenaOp::RankLists),
    arenaSample(WindowManager::ARENA_REWARD_GET_WINDOW, ArenaOp::RewardInfo),
    arenaSample(WindowManager::ARENA_REWARD_GET_WINDOW, ArenaOp::RewardInfo, ".yesterday", "tab1"),
    bossSample(std::string(WindowManager::WorldBossWindow), worldBosses[1]),
    bossSample(std::string(WindowManager::WorldBossWindow) + ".first", worldBosses[0]),
    Sample::onVeteran(std::string(WindowManager::WorldBossAwardWindow),
                      [] { CommunicateWatcher::requestRewardInfo(worldBosses[0]); }),
    Sample::window(WindowManager::ZHENGZHAN_WINDOW),
};

} // namespace
