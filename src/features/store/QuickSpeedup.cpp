#include "buildings/BuildingBase.h"
#include "core/GLOBAL.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "dispatch/CommunicateWatcher.h"
#include "features/store/STORE.h"
#include "features/tutorial/TUTORIAL.h"
#include "launcher/PlatformManager.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "ui/POPUPS.h"
#include "ui/controls/Price.h"

using namespace platform;

namespace {

/// What a building is counting down.
struct RunningWork {
    CommunicateTypeList::BuildingModify finishCode;
    int seconds = 0;
    const char* titleKey;
    const char* verbKey;
};

std::optional<RunningWork> workOf(const BuildingBase& building) {
    using enum CommunicateTypeList::BuildingModify;
    if (building._countdownBuild > 0)
        return {{BUILDINGMODIFY_BUILD_ACC_COSTCREDIT, building._countdownBuild, "str_construction", "str_constructing"}};
    if (building._repairing)
        return {{BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT, building.getRepairTime(), "ui_worker_stacktitle_repairing",
                 "ui_worker_stacktitle_repairing2"}};
    if (building._countdownUpgrade > 0)
        return {{BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT, building._countdownUpgrade, "ui_worker_upgrading",
                 "ui_worker_upgrading2"}};
    return std::nullopt;
}

/// At the price of this moment: the work has gone on, or even ended, while the player made up their mind.
void finishNow(const Weak<BuildingBase>& building) {
    POPUPS::Next();
    const auto work = building ? workOf(*building) : std::nullopt;
    if (!work)
        return;
    CommunicateWatcher::requestBuildingModify(work->finishCode, building.get(),
                                              {.time = work->seconds, .credit = STORE::TimeToCredits(work->seconds)});
    building->Update(BuildingBase::Force::Yes);
}

/// One edition asks first, to advertise its membership.
void finishForFree(const Weak<BuildingBase>& building) {
    if (PlatformManager::getPlatName() != "drelk")
        return finishNow(building);
    GLOBAL::Message(GLOBAL::IsVip ? Locales::getMsg("finish_now_vip") : Locales::getMsg("finish_now"),
                    {.button = Locales::Get("str_finishnow"),
                     .action = [building] { finishNow(building); },
                     .leftButton = GLOBAL::IsVip ? Locales::Get("btn_vip_2") : Locales::Get("btn_vip")});
}

std::string whyToHurry(const BuildingBase& building, const RunningWork& work) {
    const std::string time = trim(GLOBAL::ToTime(work.seconds));
    if (building._type == BuildingType::PowerPlant)
        return Locales::getMsg("no_power_when_upgrading") + time + ".";
    if (building._class == BuildingKind::Tower)
        return Locales::getMsg("no_defense_when_upgrading") + time + ".";
    const TextValues values = positional(Locales::Get(work.verbKey), time);
    if (work.finishCode == CommunicateTypeList::BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT)
        return Locales::Get("finish_building_repair", values);
    return Locales::Get("finish_building_build_or_upgrade", values);
}

void declineToFinish() {
    if (!TUTORIAL::_completed)
        return;
    SOUNDS::Play("ui_close");
    POPUPS::Next();
}

void offerToFinish(BuildingBase& building, const RunningWork& work) {
    const auto popup = Layouts::make("speedUpWindow");
    popup->get<TextField>("title").setText(
        Locales::Get("speed_up_processing_title", positional(Locales::Get(work.titleKey))));
    popup->get<TextField>("info").setHtmlText(whyToHurry(building, work));
    Price::show(popup->get<TextField>("cashTf"), STORE::TimeToCredits(work.seconds), Price::credits);
    popup->get<TextField>("finishBtnTf").setText(Locales::Get("finish_label"));

    DisplayObject& finish = popup->get("finishBtn");
    finish.addEventListener(MouseEvent::click, [building = Weak(&building)] { finishNow(building); });
    popup->get("close_btn").addEventListener(MouseEvent::click, declineToFinish);
    if (!TUTORIAL::_completed)
        GLOBAL::tutorialArrowTarget = &finish;
    POPUPS::Push(popup, {.sound = "ui_open"});
}

} // namespace

void STORE::QuickSpeedup(BuildingBase& building) {
    const auto work = workOf(building);
    if (!work)
        return;
    if (TimeToCredits(work->seconds) == 0 && TUTORIAL::_completed)
        finishForFree(&building);
    else
        offerToFinish(building, *work);
}
