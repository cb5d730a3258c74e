// What stands in the way of building: missing resources, small stores, a busy worker, damage.

#include "base/BASE.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "core/GLOBAL.h"
#include "core/sound/SOUNDS.h"
#include "core/text/Locales.h"
#include "dispatch/BuildingExchanges.h"
#include "features/store/STORE.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "ui/POPUPS.h"
#include "ui/controls/Price.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

// What `boxOf` turns into a box. `accept` is called without a check, so each offer has to bring
// one.
struct CreditOffer {
    std::string title;
    std::string text; ///< markup
    std::int64_t credits = 0;
    std::string button;
    Action accept;
};

// Builds the box but does not queue it: the caller can still change it and then hands it to
// `Push`. The close button moves the queue on and leaves `accept` alone.
SpritePtr boxOf(const CreditOffer& offer) {
    const SpritePtr box = Layouts::make("speedUpWindow");
    box->get<TextField>("title").setText(offer.title);
    box->get<TextField>("info").setHtmlText(offer.text);
    box->get<TextField>("finishBtnTf").setText(offer.button);
    Price::show(box->get<TextField>("cashTf"), offer.credits, Price::credits);
    box->get("close_btn").addEventListener(MouseEvent::click, POPUPS::Next);
    // Only `accept` is copied into the listener, because the offer is a temporary that is gone
    // long before the click.
    box->get("finishBtn").addEventListener(MouseEvent::click, [accept = offer.accept] {
        // The purchase goes first and the queue moves on after it, whether or not `accept` had
        // anything left to do.
        accept();
        POPUPS::Next();
    });
    return box;
}

// Picks one of three sentences. Metal 1500 with oil 200 gives des1 with both numbers, metal 1500
// with oil 0 gives des2, and oil alone gives des3. If neither is above 0, the text is empty.
std::string textOfMissing(POPUPS::Amounts missing) {
    if (missing.metal > 0 && missing.oil > 0)
        return Locales::Get("buy_resources_des1",
                            positional(GLOBAL::FormatNumber(missing.metal), GLOBAL::FormatNumber(missing.oil)));
    if (missing.metal > 0)
        return Locales::Get("buy_resources_des2", positional(missing.metal));
    return missing.oil > 0 ? Locales::Get("buy_resources_des3", positional(missing.oil)) : "";
}

/// The countdown that credits would finish: a repair goes before a construction, and that before an upgrade.
struct Job {
    // The request that ends this countdown. `finishJob` also compares it to tell whether the
    // building is still at the same kind of work.
    CommunicateTypeList::BuildingModify code;
    // The time left at the moment `of` was called. It does not run down, so a kept `Job` grows
    // old.
    int seconds = 0;

    // The upgrade is the fallback and is not tested: a building with no work at all yields the
    // upgrade code with whatever `_countdownUpgrade` holds.
    static Job of(const BuildingBase& building) {
        using enum CommunicateTypeList::BuildingModify;
        if (building._repairing)
            return {BUILDINGMODIFY_BUILD_REPAIR_ACC_COSTCREDIT, building.getRepairTime()};
        if (building._countdownBuild > 0)
            return {BUILDINGMODIFY_BUILD_ACC_COSTCREDIT, building._countdownBuild};
        return {BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT, building._countdownUpgrade};
    }
};

/// The job has gone on while the box was open. If it has ended, the next one is not bought in its place.
void finishJob(BuildingBase& building, const Job& offered) {
    // The time is read again, so the price is that of the press and not that of the box. Offered
    // at 600 seconds and accepted with 540 left, the request carries 540 and the credits for 540.
    const Job job = Job::of(building);
    // A repair counts as under way even at 0 seconds, as long as `_repairing` is set. If a repair
    // was offered and an upgrade is what remains, the codes differ and nothing is sent.
    if (job.code == offered.code && (job.seconds > 0 || building._repairing))
        BuildingExchanges::requestBuildingModify(job.code, &building,
                                                 {.time = job.seconds, .credit = STORE::TimeToCredits(job.seconds)});
}

// A repair can hold up other work, so both are named, joined by "&". Without a repair only the
// second word remains.
std::string wordForWorkOn(const BuildingBase& building) {
    const std::string work = Locales::Get(building.isUpgrading() ? "btn_upgrade" : "str_construction");
    return building._repairing ? Locales::Get("ui_worker_stacktitle_repairing") + '&' + work : work;
}

} // namespace

void POPUPS::DisplayGetResources(std::int64_t credits, Amounts missing, Action buy) {
    // If both are short, only the voice for metal is heard.
    if (missing.metal > 0 || missing.oil > 0)
        SOUNDS::Play(missing.metal > 0 ? "ui_voice_notenoughmetal" : "ui_voice_notenoughoil");
    const SpritePtr box = boxOf({.title = Locales::Get("buy_resources_title"),
                                 .text = textOfMissing(missing),
                                 .credits = credits,
                                 .button = Locales::Get("btn_buy"),
                                 .accept = std::move(buy)});
    // The layout is shared with the other credit offers, which leave the picture at the frame it
    // starts with.
    box->get<MovieClip>("picture").gotoAndStop("resources");
    Push(box, {.layer = GLOBAL::_layerTop.get()});
}

// Tells about one resource only. The caller must already know that a cost does not fit its store,
// for oil is assumed whenever the test for metal fails.
void POPUPS::DisplayOverCapacity(Amounts costs) {
    const Resources& stock = BASE::_resources;
    // Stock may lie above the capacity, so both are compared. A cost of 5000 with a capacity of
    // 4000 and a stock of 3000 means metal; with a stock of 6000 it does not.
    const bool isMetal = costs.metal > stock.r1max && costs.metal > stock.r1;
    // Becomes part of the text keys below, as in "increase_metal_storage_title", so the word must
    // match them exactly.
    const std::string resource = isMetal ? "metal" : "oil";
    const BuildingType storage = isMetal ? BuildingType::MetalStorage : BuildingType::OilStorage;

    const SpritePtr box = Layouts::make("OverCapacityPopup");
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
    RemotePicture::show(box->get<Holder>("pic"), "buildingbuttons/" + GLOBAL::getScreenString() + "small/" +
                                                     std::to_string(numberOf(storage)) + "_1_s.jpg");
    box->get("btn").addEventListener(MouseEvent::mouseDown, Next);
    Push(box);
}

// Without a worker, or with one that has no building as its target, no box appears.
void POPUPS::DisplayDozerBusy() {
    BuildingBase* site = BASE::_worker ? BASE::_worker->targetBuilding() : nullptr;
    if (!site)
        return;
    // One reading serves the text, the price and the later comparison in `finishJob`, so they
    // agree with each other.
    const Job job = Job::of(*site);
    const std::string work = wordForWorkOn(*site);
    const std::string time = GLOBAL::ToTime(job.seconds, {.brief = true, .seconds = false});
    Push(boxOf({.title = Locales::Get("dozer_busy_des_title", positional(work, site->name())),
                .text = Locales::Get("dozer_busy_des", positional(work, site->name(), time)),
                .credits = STORE::TimeToCredits(job.seconds),
                .button = Locales::Get("finish_label"),
                .accept = [building = Weak(site), job] {
                    // The building may be gone by the time of the click. Then nothing is bought,
                    // and the box still closes.
                    if (building)
                        finishJob(*building, job);
                }}));
}

void POPUPS::DisplayRepairAll() {
    // Serves the number in the text only. The price comes from `CostToRepair`, which does its own
    // reckoning.
    const auto needsRepair = [](const auto& entry) {
        return entry.second->_hp < entry.second->_hpMax && !entry.second->isOverdriven();
    };
    Push(boxOf({.title = Locales::Get("btn_repairall"),
                .text = Locales::Get("repair_something_instantly",
                                     positional(std::ranges::count_if(BASE::_buildingsAll, needsRepair))),
                .credits = BASE::CostToRepair().cost,
                .button = Locales::Get("btn_repairall"),
                .accept = sendRepairAll}));
}

// Works the cost out again at the press, since the damage may have changed while the box was open.
// No building is named, because the request covers them all.
void POPUPS::sendRepairAll() {
    const RepairFigures damage = BASE::CostToRepair();
    BuildingExchanges::requestBuildingModify(CommunicateTypeList::BUILDINGMODIFY_BUILD_REPAIR_ALL_COSTCREDIT, nullptr,
                                             {.time = static_cast<int>(damage.time), .credit = damage.cost});
}
