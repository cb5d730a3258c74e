/*
 * Turns the server's answers about generals into stored state and redrawn windows. What an
 * accepted answer carries, such as soul, visits and records of generals, is stored before the
 * windows that show it are refreshed. Single records reach the roster through `changeAdniralList`,
 * while a whole line-up goes to `processAdmiralData`. Refusals end in a message, though parts of
 * some refused answers are taken before the error code is looked at.
 */
#include "features/generals/AdmiralAnswers.h"

#include "core/global/Player.h"
#include "core/text/RefusalText.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/AdmiralValues.h"
#include "features/generals/windows/GeneralParts.h"
#include "features/generals/windows/Wnd_GeneralCenter.h"
#include "features/generals/windows/Wnd_GeneralGet.h"
#include "features/generals/windows/Wnd_GeneralVisit.h"
#include "features/generals/windows/roster/Wnd_GeneralAddExp.h"
#include "features/generals/windows/roster/Wnd_GeneralMyGenrals.h"
#include "features/generals/windows/skills/Wnd_GeneralSkillUp.h"
#include "features/store/BUY.h"
#include "features/store/ItemNames.h"
#include "features/world/RankListManager.h"
#include "generals.pb.h"

namespace {

/// Calls the method of the window, and says whether that is open.
template <class Window>
bool refresh(void (Window::*method)()) {
    // A window that is not open is skipped, so a handler can name each window that might show a
    // change without asking first.
    auto* window = WindowManager::getInstance().getCurrentWindowOpened<Window>(Window::name);
    if (window)
        (window->*method)();
    return window;
}

// Takes the new total, not a gain. Who has only a gain must add it to `BASE::_admiralSoul` first.
void setSoul(std::int64_t soul) {
    BASE::_admiralSoul = soul;
    refresh(&Wnd_GeneralMyGenrals::updateCurrentSoul);
}

// A template, because the answers to opening and to visiting carry the same fields in unrelated
// message types.
AdmiralSystem::Visits visitsIn(const auto& answer) {
    return {.freeVisitCnt = {answer.freevisitcnt().begin(), answer.freevisitcnt().end()},
            .finishVisitTime = {answer.finishvisittime().begin(), answer.finishvisittime().end()},
            .hasCreditVisit = answer.hascreditvisit()};
}

void takeVisitCounts(const auto& answer) {
    GLOBAL::yesterdayBuyTimesNum = answer.yesterdayvisittimes();
    GLOBAL::todayBuyTimesNum = answer.todayvisittimes();
}

// The window gets a copy of the record, so it does not depend on the answer's lifetime, nor does
// it share the record with the roster. If the table lacks the general, no window opens.
void showObtained(const wire::AdmiralData& record, const Wnd_GeneralGet::Instead& instead = {}) {
    if (const auto general =
            AdmiralOptData::processData(record.admiralid(), std::make_shared<wire::AdmiralData>(record)))
        generals::open(Wnd_GeneralGet::name, Wnd_GeneralGet::Arguments{*general, instead});
}

// The chain stops at the first window that is open, so at most one is refreshed. The list window
// is only looked for, not redrawn. The main window opens only if none of the three is there.
void showOwnGenerals() {
    const bool isShown = refresh(&Wnd_GeneralVisit::updateVisitState) ||
                         refresh(&Wnd_GeneralMyGenrals::updateMyGeneralsList) ||
                         WindowManager::getInstance().getWindowLabel(WindowManager::GENERAL_LIST_WINDOW);
    if (!isShown)
        generals::open(WindowManager::GENERAL_MAIN_WINDW);
}

// Must run before the record is merged, since the gain is the difference from what is still
// stored: with 1200 stored and 1500 in the answer, the tip says 300. A general who is not stored
// yet gets no tip.
void tellOfExperience(const wire::AdmiralData& after) {
    if (const auto before = AdmiralSystem::getAdmiralOptDataByGeneralId(after.admiralid()))
        generals::tip("general_txt_36", after.exp() - before->exp());
}

// Operations that only add points redraw the details of the general; the others redraw the list.
// Some types then need one more window refreshed, which shows the same data.
void showOperation(AdmiralOpt type) {
    const bool addsPoints = std::ranges::count(pointOperations, type) > 0;
    refresh(addsPoints ? &Wnd_GeneralMyGenrals::updateGeneralInfo : &Wnd_GeneralMyGenrals::updateMyGeneralsList);
    if (type == AdmiralOpt::Post || type == AdmiralOpt::Swap)
        refresh(&Wnd_GeneralCenter::updateList);
    else if (type == AdmiralOpt::AddExp)
        refresh(&Wnd_GeneralAddExp::updateInfo);
    else if (type == AdmiralOpt::BanishSeveral)
        refresh(&Wnd_GeneralMyGenrals::resetBanishTab);
}

} // namespace

void AdmiralSystem::processAdmiralOpen(const wire::RseAdmiralOpen& answer) {
    const AdmiralOpen type{answer.type()};
    // Leaves before anything is stored: another player's generals go to the rank list and must not
    // replace the own roster, visits or soul.
    if (type == AdmiralOpen::OtherPlayer) {
        const auto& posted = answer.admiralinuse().admiral();
        return RankListManager::getInstance().recieveCheckGenerals({posted.begin(), posted.end()});
    }

    storeOwnGenerals(answer);
    storeVisits(visitsIn(answer));
    setSoul(answer.soulcnt());
    BASE::_useMoneyDelSkillNum = answer.skillbookprice();

    if (type == AdmiralOpen::OwnGenerals) {
        // Only this kind of opening takes the visit counts; the other kinds leave them as they
        // were.
        takeVisitCounts(answer);
        showOwnGenerals();
    } else if (type == AdmiralOpen::CommandCentre && !refresh(&Wnd_GeneralCenter::updateList)) {
        // Reached only if the window was not open: the condition has already tried to refresh it.
        generals::open(Wnd_GeneralCenter::name);
    }
    // Only the first id is used, and without a record, so the window shows the general with the
    // table's values at level 1. An empty list or an unknown id opens nothing.
    if (const auto present =
            answer.freesendid().empty() ? std::nullopt : AdmiralOptData::processData(answer.freesendid(0)))
        generals::open(Wnd_GeneralGet::name, Wnd_GeneralGet::Arguments{*present});
}

void AdmiralSystem::processAdmiralVisit(const wire::RseAdmiralVisit& answer) {
    const VisitResult result{answer.ret()};
    // This refusal has its own prompt and leaves the visit window as it is.
    if (result == VisitResult::TooFewCredits)
        return BUY::creditIsNotEnought();
    // For other refusals the number picks the message. Nothing is stored, but the visit window is
    // redrawn from what is already known.
    if (result != VisitResult::Done) {
        generals::tell(refusalKey("admiralVisitError", answer.ret()));
        refresh(&Wnd_GeneralVisit::updateVisitState);
        return;
    }

    storeVisits(visitsIn(answer));
    takeVisitCounts(answer);
    if (answer.getsoul() != 0)
        generals::tip("openBox_txt", Locales::counted(Locales::Get("general_soul"), answer.getsoul()));
    // Here both amounts are gains on top of the stored total, unlike `soulcnt` in the other
    // answers, which is the total itself. With 500 stored, 30 in `soulcnt` and 20 in `getsoul`,
    // the new total is 550. Only `getsoul` is told in the tip above.
    setSoul(BASE::_admiralSoul + answer.soulcnt() + answer.getsoul());

    const Arrival arrival{answer.gettype()};
    if (answer.has_admiral()) {
        showObtained(answer.admiral(), {answer.soulcnt(), GlobalFunction::getCardNameByID(answer.itemid()),
                                        answer.itemcnt(), answer.trainexp()});
        // A general who joined is a new entry, one who was trained updates an existing entry. With
        // other arrivals the general is shown, but the list stays unchanged.
        if (arrival == Arrival::Joined)
            changeAdniralList(ListChange::Append, answer.admiral());
        else if (arrival == Arrival::Trained)
            changeAdniralList(ListChange::Merge, answer.admiral());
    } else if (arrival == Arrival::Joined) {
        generals::tell("admiralVisitError4");
    }
    // These come after the change of the list, or they would draw the old one.
    refresh(&Wnd_GeneralVisit::updateVisitState);
    refresh(&Wnd_GeneralMyGenrals::updateMyGeneralsList);
}

void AdmiralSystem::processAdmiralOpt(const wire::RseAdmiralOpt& answer) {
    // The line-up is the player's own, also if another base has been loaded since it was asked for.
    if (answer.has_admiralinuse())
        processAdmiralData(BASE::_loginID, answer.admiralinuse());
    // The line-up has been taken by now, even from a refused answer. Soul and records are taken
    // only if the operation succeeded.
    if (answer.ret() != 0)
        return generals::tell(refusalKey("admiralOptError", answer.ret()));
    setSoul(answer.soulcnt());

    const AdmiralOpt type{answer.opttype()};
    const bool namesGeneral = !answer.admiral().empty();
    // A first pick ends here, with or without a general. The record is shown and its id starts the
    // collection, but it is not merged as those below are.
    if (type == AdmiralOpt::FirstPick) {
        if (namesGeneral) {
            showObtained(answer.admiral(0));
            startCollection(answer.admiral(0).admiralid());
        }
        return;
    }
    if (type == AdmiralOpt::Transfer)
        generals::tip("general_txt_35");
    if (type == AdmiralOpt::AddExp && namesGeneral)
        tellOfExperience(answer.admiral(0));

    // Records are merged first and ids removed after, and the windows are redrawn last, when the
    // list is complete.
    for (const wire::AdmiralData& record : answer.admiral())
        changeAdniralList(ListChange::Merge, record);
    std::ranges::for_each(answer.delid(), remove);
    showOperation(type);
}

void AdmiralSystem::processAdmiralSkillOpt(const wire::RseAdmiralSkillOp& answer) {
    // The soul is taken before the error is checked, so a refusal brings it up to date too.
    setSoul(answer.admiralsoul());
    if (answer.err() != 0) {
        generals::tip(refusalKey("general_skillUpErr_", answer.err()));
    } else {
        for (const wire::AdmiralData& record : answer.data())
            changeAdniralList(ListChange::Merge, record);
        refresh(&Wnd_GeneralMyGenrals::updateGeneralInfo);
        if (SkillOpt{answer.type()} == SkillOpt::LevelUp)
            generals::tip("general_skillUpSuccess");
    }
    // Runs after success and refusal alike, so the window also reacts when the skill did not
    // change.
    refresh(&Wnd_GeneralSkillUp::updateAfterSkillChanged);
}
