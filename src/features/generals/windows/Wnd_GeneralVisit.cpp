/*
 * Runs the window in which the player sends for generals at several scenes. What does not change
 * is written once before the window opens: the descriptions, the item marks and the buttons. The
 * free visits, prices and countdowns are written by updateVisitState, first directly and then on
 * each second's tick. The choice of using an item is kept in AdmiralSystem and not in the window,
 * so it outlasts it.
 */
#include "features/generals/windows/Wnd_GeneralVisit.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Switches.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralStaff.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"

using namespace platform;
using generals::numbered;

namespace {

/// Whom each scene may bring, as numbers of "general_typeName_"; 0 stands for orange.
constexpr int VISTI_RES_ARR[AdmiralTypes::sceneCount][3] = {{1, 2, 3}, {2, 3, 4}, {3, 4, 0}};

// Never negative: a visit due at second 100 gives 0 at second 130, not -30.
std::int64_t secondsToNextFree(int scene) {
    const std::int64_t left = AdmiralSystem::getVisitFinishTimeByIndex(scene) - GlobalFunction::getServerSecond();
    return std::max<std::int64_t>(left, 0);
}

} // namespace

// The switch picks between two symbols, and describeScene asks the same switch, since it writes
// its texts only into the usual one.
Wnd_GeneralVisit::Wnd_GeneralVisit()
    : Window(GLOBAL::_drelkWenhuashu ? "General_VisitWindow1" : "General_VisitWindow") {}

void Wnd_GeneralVisit::excuteBeforeOpen() {
    part("desc_txt").setVisible(GLOBAL::wenhuashuSwtich);
    for (int scene = 0; scene < AdmiralTypes::sceneCount; ++scene) {
        // A scene without a row in the tables gets no description, but its buttons are connected
        // all the same.
        if (const AdmiralVisitData* row = admiralTables().getVisitDataByIndex(scene))
            describeScene(scene, *row);
        // Writes the stored choice back unchanged, just to bring the mark to the right frame.
        setUseItem(scene, AdmiralSystem::selectItemList[scene]);
        onClick(numbered("visitBtn_", scene), [scene] { AdmiralSystem::exploreAdmiral(scene); });
        // The flag is read at the click, so each click turns over the current choice and not the
        // one from opening.
        onClick(numbered("mark_", scene), [this, scene] { setUseItem(scene, !AdmiralSystem::selectItemList[scene]); });
    }
    part("buyTimes").setScale(0.9); // it grows when it is first shown
    onClick("check_buy_time_btn", &Wnd_GeneralVisit::showBuyTimes);
    onClick("buyTimes.close_btn", [this] { part("buyTimes").setVisible(false); });
    offerHelp("general_visit", "general_help_1");
    offerWayBackToHub();
    addTargetEvent(GLOBAL::TimeTick, GLOBAL::TIME_EVENT_SECOND, &Wnd_GeneralVisit::updateVisitState);
    // Fills in the state at once; otherwise the fields would wait for the first tick.
    updateVisitState();
}

void Wnd_GeneralVisit::updateVisitState() {
    for (int scene = 0; scene < AdmiralTypes::sceneCount; ++scene) {
        if (const AdmiralVisitData* row = admiralTables().getVisitDataByIndex(scene))
            showFreeVisits(scene, *row);
    }
    part("creditVisit").setVisible(!AdmiralSystem::getScene3HasCreditExplore());
}

void Wnd_GeneralVisit::describeScene(int scene, const AdmiralVisitData& row) {
    if (GLOBAL::_drelkWenhuashu)
        return;
    sceneField("soulNum_", scene).setText(Locales::Get("general_soul") + " +" + std::to_string(row.buyGeneralSoul));
    sceneField("soulNum_", scene).setVisible(GLOBAL::wenhuashuSwtich);
    // The fields count from 2 while the types come from the table: scene 2 has {3, 4, 0}, so
    // "txt2_2" gets "general_typeName_3" and "txt4_2" gets "general_typeName_0".
    for (int line = 2; const int type : VISTI_RES_ARR[scene])
        sceneField(numbered("txt", line++) + "_", scene)
            .setHtmlText(Locales::Get("general_typeName_" + std::to_string(type)));
}

void Wnd_GeneralVisit::showFreeVisits(int scene, const AdmiralVisitData& row) {
    // One number decides the look of the button. Above zero it is green and tells how many free
    // visits are left; at zero it turns gold and shows the coin and the price.
    const int free = AdmiralSystem::getVisitCurCountByIndex(scene);
    part<PaintedButton>(numbered("visitBtn_", scene)).setTone(free > 0 ? "green" : "gold");
    part(numbered("coin_", scene)).setVisible(free <= 0);
    part(numbered("buy_tx_", scene)).setVisible(free <= 0);
    sceneField("visitBtntxt_", scene)
        .setText(free > 0 ? Locales::Get("general_visitFree", positional(free)) : GLOBAL::FormatNumber(row.costCredit));

    // The time of one that has come due is empty until an answer brings it.
    const std::string countdown = Locales::Get("general_visitFreeTimeCount",
                                               positional(GLOBAL::ToTime(secondsToNextFree(scene), {.brief = true})));
    // The countdown runs only while free visits are missing: with 1 of 3 left it is shown, with 3
    // of 3 the field is empty.
    sceneField("timeCountTxt_", scene).setText(free < row.visitcnt ? countdown : "");
}

// Stores the choice and shows it in one step, so the mark and the list stay together. Frame 2 is
// on, frame 1 is off.
void Wnd_GeneralVisit::setUseItem(int scene, bool isOn) {
    AdmiralSystem::selectItemList[scene] = isOn;
    part<MovieClip>(numbered("mark_", scene) + ".mark").gotoAndStop(isOn ? 2 : 1);
}

void Wnd_GeneralVisit::showBuyTimes() {
    // The counts are written on every opening of the panel, before it becomes visible, as they may
    // have changed since the last one.
    GlobalFunction::setTextByKey(&field("buyTimes.today.exploreNum"), "check_explore_time", GLOBAL::todayBuyTimesNum);
    GlobalFunction::setTextByKey(&field("buyTimes.yestoday.exploreNum"), "check_explore_time",
                                 GLOBAL::yesterdayBuyTimesNum);
    part("buyTimes").setVisible(true);
    Tween::to(this, &part("buyTimes"), 0.2s).scale(1);
}
