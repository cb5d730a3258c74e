/*
 * Lets the player end a building's construction, repair or upgrade early. `STORE::QuickSpeedup`
 * picks the countdown, then goes by its price and the tutorial's state to `finishForFree` or to
 * the window of `offerToFinish`. Both lead to `closeAndFinish`. The buttons keep a copy of the
 * `RunningWork`, which works out its price again at the click.
 */
#include "features/store/QuickSpeedup.h"

#include "buildings/BuildingBase.h"
#include "core/global/Formats.h"
#include "core/global/LoggedIn.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/store/RunningWork.h"
#include "features/tutorial/ArrowTarget.h"
#include "launcher/GMainLoader.h"
#include "launcher/config/ConfigDecoder.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/Dialogs.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

struct WorkWords {
    const char* titleKey;
    const char* verbKey;
};

const WorkWords& wordsFor(const RunningWork& work) {
    // The rows are indexed by `RunningWork::Kind` and must keep its order: Construction, Repair,
    // Upgrade.
    static constexpr WorkWords byKind[] = {{"str_construction", "str_constructing"},
                                           {"ui_worker_stacktitle_repairing", "ui_worker_stacktitle_repairing2"},
                                           {"ui_worker_upgrading", "ui_worker_upgrading2"}};
    return byKind[static_cast<int>(work.kind())];
}

void closeAndFinish(const RunningWork& work) {
    POPUPS::Next();
    work.finishNow();
}

/// On one platform the player is asked first, to advertise its membership.
void finishForFree(const RunningWork& work) {
    if (GLOBAL::configuration().platform != "drelk")
        return closeAndFinish(work);
    GLOBAL::Message(GLOBAL::IsVip ? Locales::getMsg("finish_now_vip") : Locales::getMsg("finish_now"),
                    {.button = Locales::Get("str_finishnow"),
                     .action = [work] { closeAndFinish(work); },
                     .leftButton = GLOBAL::IsVip ? Locales::Get("btn_vip_2") : Locales::Get("btn_vip")});
}

std::string whyToHurry(const BuildingBase& building, const RunningWork& work) {
    const std::string time = trim(GLOBAL::ToTime(work.secondsLeft()));
    // The building's type and class are tested before the kind of work, so a tower under repair
    // gets the same warning as one being upgraded.
    if (building._type == BuildingType::PowerPlant)
        return Locales::getMsg("no_power_when_upgrading") + time + ".";
    if (building._class == BuildingKind::Tower)
        return Locales::getMsg("no_defense_when_upgrading") + time + ".";
    const TextValues values = positional(Locales::Get(wordsFor(work).verbKey), time);
    if (work.kind() == RunningWork::Kind::Repair)
        return Locales::Get("finish_building_repair", values);
    return Locales::Get("finish_building_build_or_upgrade", values);
}

void declineToFinish() {
    // During the tutorial the close button does nothing, so the window cannot be left this way.
    if (!TUTORIAL::_completed)
        return;
    SOUNDS::Play("ui_close");
    POPUPS::Next();
}

void offerToFinish(const BuildingBase& building, const RunningWork& work) {
    const auto popup = Layouts::make("speedUpWindow");
    popup->get<TextField>("title").setText(
        Locales::Get("speed_up_processing_title", positional(Locales::Get(wordsFor(work).titleKey))));
    popup->get<TextField>("info").setHtmlText(whyToHurry(building, work));
    popup->get<TextField>("cashTf").setText(GLOBAL::FormatNumber(work.price()));
    popup->get<TextField>("finishBtnTf").setText(Locales::Get("finish_label"));

    DisplayObject& finish = popup->get("finishBtn");
    // The click comes after this function has returned, so the work is captured by value and not
    // by reference.
    finish.addEventListener(MouseEvent::click, [work] { closeAndFinish(work); });
    popup->get("close_btn").addEventListener(MouseEvent::click, declineToFinish);
    if (!TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &finish;
    POPUPS::Push(popup, {.sound = "ui_open"});
}

} // namespace

void STORE::QuickSpeedup(BuildingBase& building) {
    using enum RunningWork::Kind;
    // The order decides when several run: construction goes before repair, and repair before
    // upgrade. If none runs, a `RunningWork` still comes back, hence the test below.
    const RunningWork work = RunningWork::firstOf(building, {Construction, Repair, Upgrade});
    if (!work.isRunning())
        return;
    // In the tutorial, work that costs nothing goes through the window as well, since that is
    // where the arrow gets its target.
    if (work.price() == 0 && TUTORIAL::_completed)
        finishForFree(work);
    else
        offerToFinish(building, work);
}
