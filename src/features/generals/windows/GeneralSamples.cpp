/*
 * Registers samples that bring the windows of the generals into a state worth looking at. Each
 * sample is named after its window, with a suffix such as ".tip" where one window has several.
 * Most go through withGenerals, which opens the hub, waits, closes it and then runs the action of
 * the sample. That action usually ends in openAndTap, which opens a window and clicks its way to
 * the wanted state.
 */
#include "core/Action.h"
#include "core/global/Switches.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/GeneralExchanges.h"
#include "features/generals/windows/Wnd_GeneralGet.h"
#include "features/generals/windows/skills/SkillOfGeneral.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

using Windows = WindowManager;

/// The veteran's generals are there a moment after the hub has opened.
Sample withGenerals(Windows::Name name, const std::string& variant, Action open) {
    // `open` is copied into both lambdas, because they run after this function has returned. The
    // hub is closed before the action runs, so that it does not stand behind the window of the
    // sample.
    return Sample::onVeteran(std::string(name) + variant, [open] {
        AdmiralSystem::opeAdmiralWindow();
        Clock::after(100ms, Owner::none(), [open] {
            Windows::getInstance().closeWindow(Windows::GENERAL_MAIN_WINDW);
            open();
        });
    });
}

// The clicks go out in order, and each path is looked up only when its turn comes. A later path
// may therefore name a part that an earlier click brings up: the ".banish" sample taps "tabBtn_4"
// before the quality boxes of the banish panel.
void openAndTap(Windows::Name name, const std::vector<std::string>& paths, std::any data = {}) {
    Sprite& artwork = Windows::getInstance().openWindow(name, std::move(data))->material();
    for (const std::string& path : paths)
        artwork.get(path).dispatchEvent(MouseEvent::click);
}

Sample tapped(Windows::Name name, const std::string& variant = {}, std::vector<std::string> paths = {}) {
    return withGenerals(name, variant, [name, paths] { openAndTap(name, paths); });
}

/// A window that a part of the own generals' window opens.
Sample fromRoster(Windows::Name name, std::vector<std::string> paths) {
    // `name` only labels the sample. The window opened here is the roster, and the last tap has to
    // lead to the one that was named.
    return withGenerals(name, "", [paths] { openAndTap(Windows::GENERAL_MY_GENERALS_WINDOW, paths); });
}

// Needs a first general whose skill data has an entry 1, which is the second, as they count from
// 0. Both are read inside the action, since the generals are not there yet when the samples are
// registered.
Sample ofSecondSkill(Windows::Name name, const std::string& variant = {}, std::vector<std::string> paths = {}) {
    return withGenerals(name, variant, [name, paths] {
        const AdmiralOptData general = AdmiralSystem::getAdmiralList().front();
        openAndTap(name, paths, SkillOfGeneral{general, general.skillData().at(1)});
    });
}

// `id` must be one that processData knows, because its result is dereferenced at once. An empty
// `instead` gives the plain form of the window, while .soul = 25 gives the one with a
// compensation.
Sample obtained(const std::string& variant, int id, Wnd_GeneralGet::Instead instead) {
    return withGenerals(Wnd_GeneralGet::name, variant, [=] {
        generals::open(Wnd_GeneralGet::name, Wnd_GeneralGet::Arguments{*AdmiralOptData::processData(id), instead});
    });
}

// The visit window reads this switch in its constructor to choose its symbol, and again when it
// describes the scenes. So the switch is on before the window opens, and off afterwards so that
// visits opened later take the usual form.
void openOtherFormOfVisits() {
    GLOBAL::_drelkWenhuashu = true;
    openAndTap(Windows::GENERAL_REFRESH_WINDOW, {});
    GLOBAL::_drelkWenhuashu = false;
}

// The hub, the command centre and the rank list's window start straight from their own calls,
// without the detour of withGenerals. The selection window needs the command centre first, whose
// button on slot 0 opens it.
const Samples generalSamples{
    Sample::onVeteran(std::string(Windows::GENERAL_MAIN_WINDW), AdmiralSystem::opeAdmiralWindow),
    tapped(Windows::GENERAL_LIST_WINDOW),
    tapped(Windows::GENERAL_LIST_WINDOW, ".tip", {"itemContainer.card8"}),
    tapped(Windows::GENERAL_REFRESH_WINDOW),
    tapped(Windows::GENERAL_REFRESH_WINDOW, ".times", {"check_buy_time_btn"}),
    withGenerals(Windows::GENERAL_REFRESH_WINDOW, ".inWords", openOtherFormOfVisits),
    obtained("", 39, {}),
    obtained(".again", 13, {.soul = 25, .itemName = "Flak Half-track Reach", .itemCount = 1}),

    Sample::onVeteran(std::string(Windows::GENERAL_CENTER_WINDOW), AdmiralSystem::openAdmiralCenterWindow),
    Sample::onVeteran(std::string(Windows::CheakBattleGeneralWindow),
                      [] { CommunicateWatcher::requestGeneralsOf("9000000060"); }),
    withGenerals(Windows::GENERAL_SELECT_WINDOW, "",
                 [] { openAndTap(Windows::GENERAL_CENTER_WINDOW, {"lite_0.btn"}); }),

    tapped(Windows::GENERAL_MY_GENERALS_WINDOW),
    tapped(Windows::GENERAL_MY_GENERALS_WINDOW, ".skill", {"infoPanel.General_InfoPanel.skillLite1"}),
    tapped(Windows::GENERAL_MY_GENERALS_WINDOW, ".transfer", {"tabBtn_2"}),
    tapped(Windows::GENERAL_MY_GENERALS_WINDOW, ".exchange", {"tabBtn_3"}),
    tapped(Windows::GENERAL_MY_GENERALS_WINDOW, ".banish",
           {"tabBtn_4", "banishPanel.General_BanishPanel.quality_1", "banishPanel.General_BanishPanel.quality_2"}),
    fromRoster(Windows::GENERAL_ADD_PROPERTY_WINDOW, {"infoPanel.General_InfoPanel.abilityAddBtn0"}),
    fromRoster(Windows::GENERAL_ADDEXP_WINDOW, {"infoPanel.General_InfoPanel.expAddBtn"}),
    fromRoster(Windows::GENERAL_BANISH_WINDOW, {"listContainer.card5", "infoPanel.General_InfoPanel.btn_2"}),
    fromRoster(Windows::GENERAL_SKILLBOOK_SELECT_WINDOW, {"infoPanel.General_InfoPanel.skillLite4"}),
    ofSecondSkill(Windows::GENERAL_SKILL_UP_WINDOW),
    ofSecondSkill(Windows::GENERAL_SKILL_UP_WINDOW, ".book", {"labelBtn_1"}),
    ofSecondSkill(Windows::GENERAL_SKILL_DELETE_WINDOW),
};

} // namespace
