/*
 * Registers sample openings of the mission, target and rename windows. The target samples first
 * put a made-up week and a matching creation time in the global state, because the window reads
 * both while it opens. The overdue sample then works the opened window by clicks, as a player
 * would.
 */
#include "core/GlobalConsts.h"
#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "features/tutorial/FreshTargets.h"
#include "features/tutorial/rules/TargetDay.h"
#include "tutorial.pb.h"
#include "ui/WindowManager.h"
#include "ui/Wnd_Base.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// The veteran's first week is long past, so this one is made up: its third morning.
Sprite& openTargetsSample() {
    constexpr int today = 3;
    const auto week = std::make_shared<wire::RseNewTask>();
    week->set_day(today);
    *week->add_newtaskinfo() =
        DayProgress{{0, 4, 2, 1, 5, 2, 900}, {true, true, true, true, true, true, true}}.toWire(1);
    *week->add_newtaskinfo() = DayProgress{{0, 3, 2, 600, 0, 1, 0}, {false, false, true}}.toWire(2);
    *week->add_newtaskinfo() = DayProgress{{0, 5, 1, 420}, {false, false, true}}.toWire(3);
    GlobalReference::_rseNewTask = week;
    // The countdown runs to the end of day 3 after creation, so this leaves 55,000 seconds on it,
    // or 15:16:40.
    GLOBAL::creatTime = GLOBAL::Timestamp() - (today * GlobalConsts::SecsPerDay - 55'000);
    return WindowManager::getInstance().openWindow(WindowManager::FreshTargetWindow)->material();
}

void openOverdueTargetSample() {
    Sprite& artwork = openTargetsSample();
    // The tab must come first: it chooses day 2 and its whole-day row, and the button acts on
    // whatever is chosen.
    for (const char* path : {"day2", "takeBtn"})
        artwork.get(path).dispatchEvent(MouseEvent::click);
}

const Samples taskSamples{
    Sample::onVeteran(std::string(WindowManager::MissionWindow), Sample::window(WindowManager::MissionWindow).open),
    Sample::onVeteran(std::string(WindowManager::FreshTargetWindow), [] { openTargetsSample(); }),
    Sample::onVeteran(std::string(WindowManager::FreshTargetWindow) + ".overdue", openOverdueTargetSample),
    Sample::onVeteran(std::string(WindowManager::RenameWindow), Sample::window(WindowManager::RenameWindow).open),
};

} // namespace
