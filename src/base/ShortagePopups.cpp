// What stands in the way of building: missing resources, small stores, a busy worker, damage.
#include "base/ShortagePopups.h"

#include "base/yard/Buildings.h"
#include "base/yard/Damage.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "buildings/BuildingExchanges.h"
#include "core/global/Formats.h"
#include "core/global/Screen.h"
#include "core/global/Wealth.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "features/store/RunningWork.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"
#include "ui/TextManager.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

// What the credit offers differ in; boxOf turns it into a window of their common layout.
struct CreditOffer {
    std::string title;
    std::string text; ///< markup
    // Only shown in the window; paying is left to the accept action.
    std::int64_t credits = 0;
    std::string button;
    Action accept;
};

// Builds the window without showing it, so that a caller can still change it before pushing it.
SpritePtr boxOf(const CreditOffer& offer) {
    const SpritePtr box = Layouts::make("speedUpWindow");
    box->get<TextField>("title").setText(offer.title);
    box->get<TextField>("info").setHtmlText(offer.text);
    box->get<TextField>("finishBtnTf").setText(offer.button);
    TextManager::setResource(box->get<TextField>("cashTf"), TextManager::Kind::Number, offer.credits);
    box->get("close_btn").addEventListener(MouseEvent::click, POPUPS::Next);
    // The action is copied into the listener, because the offer is gone by the time the player
    // clicks. It runs before the window makes way for the next one.
    box->get("finishBtn").addEventListener(MouseEvent::click, [accept = offer.accept] {
        accept();
        POPUPS::Next();
    });
    return box;
}

// An amount of zero or less counts as not missing. With 500 metal and no oil the second text is
// used, and with neither missing the text is empty.
std::string textOfMissing(POPUPS::Amounts missing) {
    if (missing.metal > 0 && missing.oil > 0)
        return Locales::Get("buy_resources_des1", positional(missing.metal, missing.oil));
    // A single one stands without commas.
    if (missing.metal > 0)
        return Locales::Get("buy_resources_des2", positional(std::to_string(missing.metal)));
    return missing.oil > 0 ? Locales::Get("buy_resources_des3", positional(std::to_string(missing.oil))) : "";
}

// Overdriven buildings are left out even if their health is below the maximum. The result is the
// number named in the repair offer and, at 0, the reason to send no request.
std::ptrdiff_t buildingsToRepair() {
    return std::ranges::count_if(BASE::_buildingsAll, [](const auto& entry) {
        return entry.second->_hp < entry.second->_hpMax && !entry.second->isOverdriven();
    });
}

// A building that is repaired during its upgrade gets both words, the repair first.
std::string wordForWorkOn(const BuildingBase& building) {
    const std::string work = Locales::Get(building.isUpgrading() ? "btn_upgrade" : "str_construction");
    return building._repairing ? Locales::Get("ui_worker_stacktitle_repairing") + '&' + work : work;
}

} // namespace

void POPUPS::DisplayGetResources(std::int64_t credits, Amounts missing, Action buy) {
    // At most one voice is heard: if both resources are missing, it speaks of metal.
    if (missing.metal > 0 || missing.oil > 0)
        SOUNDS::Play(missing.metal > 0 ? "ui_voice_notenoughmetal" : "ui_voice_notenoughoil");
    const SpritePtr box = boxOf({.title = Locales::Get("buy_resources_title"),
                                 .text = textOfMissing(missing),
                                 .credits = credits,
                                 .button = Locales::Get("btn_buy"),
                                 .accept = std::move(buy)});
    // The common layout code leaves the picture alone, so its frame is chosen here.
    box->get<MovieClip>("picture").gotoAndStop("resources");
    Push(box, {.layer = GLOBAL::_layerTop.get()});
}

void POPUPS::DisplayOverCapacity(Amounts costs) {
    const Resources& stock = BASE::_resources;
    // Metal is named only if its cost exceeds both the storage and the stock. With a storage of
    // 1000 and a stock of 1200, a cost of 1100 is covered. Otherwise oil is named without a test,
    // so the caller must already know that one of the two is too small. If both are, metal is
    // named.
    const bool isMetal = costs.metal > stock.r1max && costs.metal > stock.r1;
    const std::string resource = isMetal ? "metal" : "oil";
    const BuildingType storage = isMetal ? BuildingType::MetalStorage : BuildingType::OilStorage;

    const SpritePtr box = Layouts::make("OverCapacityPopup");
    // The text keys are put together from the resource name, so each such key has to exist for
    // both "metal" and "oil".
    const std::pair<const char*, std::string> texts[] = {
        {"title", Locales::Get("increase_" + resource + "_storage_title")},
        {"totalName_tf", Locales::Get("need_" + resource + "_storage_num")},
        {"totalNum_tf", GLOBAL::FormatNumber(isMetal ? costs.metal : costs.oil)},
        {"curName_tf", Locales::Get("cur_" + resource + "_storage_num")},
        {"curNum_tf", GLOBAL::FormatNumber(isMetal ? stock.r1max : stock.r2max)},
        {"tipsName_tf", Locales::Get("increase_storage_tipname")},
        {"tips_tf", Locales::Get("increase_" + resource + "_storage_desc")},
    };
    for (const auto& [field, text] : texts)
        box->get<TextField>(field).setHtmlText(text);
    // The picture is found by the type number of the storage, so it follows the resource chosen
    // above.
    RemotePicture::show(box->get<Holder>("pic"), "buildingbuttons/" + GLOBAL::getScreenString() + "small/" +
                                                     std::to_string(numberOf(storage)) + "_1_s.jpg");
    // This window sells nothing; its button just moves on to the next pop-up.
    box->get("btn").addEventListener(MouseEvent::mouseDown, Next);
    Push(box);
}

void POPUPS::DisplayDozerBusy() {
    // Without a worker, or with a worker that has no building, there is nothing to finish and no
    // pop-up appears.
    BuildingBase* site = BASE::_worker ? BASE::_worker->targetBuilding() : nullptr;
    if (!site)
        return;
    using enum RunningWork::Kind;
    // The kinds are listed with the repair first, the same order in which wordForWorkOn names
    // them.
    const RunningWork job = RunningWork::firstOf(*site, {Repair, Construction, Upgrade});
    const std::string work = wordForWorkOn(*site);
    const std::string time = GLOBAL::ToTime(job.secondsLeft(), {.brief = true, .seconds = false});
    // The job is captured by value, since the listener outlives this function.
    Push(boxOf({.title = Locales::Get("dozer_busy_des_title", positional(work, site->name())),
                .text = Locales::Get("dozer_busy_des", positional(work, site->name(), time)),
                .credits = job.price(),
                .button = Locales::Get("finish_label"),
                .accept = [job] { job.finishNow(); }}));
}

// The count and the price are taken as the window opens. On acceptance sendRepairAll works both
// out again, so the price it sends can differ from the one shown.
void POPUPS::DisplayRepairAll() {
    Push(boxOf({.title = Locales::Get("btn_repairall"),
                .text = Locales::Get("repair_something_instantly", positional(buildingsToRepair())),
                .credits = BASE::CostToRepair().cost,
                .button = Locales::Get("btn_repairall"),
                .accept = sendRepairAll}));
}

/// The repairs may have ended while their offer was open.
void POPUPS::sendRepairAll() {
    if (buildingsToRepair() == 0)
        return;
    const RepairFigures damage = BASE::CostToRepair();
    // The request concerns no single building, hence the null pointer in its place.
    CommunicateWatcher::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_REPAIR_ALL_COSTCREDIT, nullptr,
                                              {.time = static_cast<int>(damage.time), .credit = damage.cost});
}
