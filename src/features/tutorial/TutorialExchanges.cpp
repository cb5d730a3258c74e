/*
 * Sends the tutorial's messages to the server and acts on three kinds of answer. The handlers get
 * their answers through Transport, so bindTutorialHandlers has to run before one arrives. The list
 * of targets is kept in GlobalReference before its window is opened, and the answer to a finished
 * target is passed on to that window if it is still open.
 */
#include "features/tutorial/TutorialExchanges.h"

#include "core/text/Locales.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/OnlineAward.h"
#include "features/tutorial/FreshTargets.h"
#include "features/tutorial/windows/Wnd_FreshTargetLoopup.h"
#include "net/PendingRequests.h"
#include "net/Transport.h"
#include "session.pb.h"
#include "tutorial.pb.h"
#include "ui/Dialogs.h"
#include "ui/WindowManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

void CommunicateWatcher::requestTutorialStage(int step) {
    // Goes straight to Transport and not through PendingRequests, so no waiting panel comes up
    // while the tutorial runs.
    wire::RceTutorialStage report;
    report.set_stage(step);
    Transport::Send(report);
}

void CommunicateWatcher::requestNewTask() {
    PendingRequests::send<wire::RseNewTask>(wire::RceNewTask(), {.wait = &PLEASEWAIT::panel});
}

void CommunicateWatcher::requetLuckyOnlineAward() {
    PendingRequests::order<wire::RseLuckyOnlineAward>(wire::RceLuckyOnlineAward());
}

void CommunicateWatcher::requestFinishNewTask(int day, int row, Payment payment) {
    wire::RceFinishNewTask request;
    request.set_day(day);
    request.set_taskid(row);
    request.set_usecash(payment == Payment::Credits);
    PendingRequests::order<wire::RseFinishNewTask>(request, {.wait = &PLEASEWAIT::panel});
}

void CommunicateWatcher::tellOfFailure() {
    GLOBAL::Message(Locales::Get("qv_txt_task_err_msg"));
}

namespace {

void rseNewTask(const wire::RseNewTask& answer) {
    GlobalReference::_rseNewTask = std::make_shared<wire::RseNewTask>(answer);
    // The sorting below needs a list it may change, so it works on the stored copy and not on the
    // constant answer.
    auto& days = *GlobalReference::_rseNewTask->mutable_newtaskinfo();
    if (days.empty())
        return CommunicateWatcher::tellOfFailure();

    // The window finds a day's record by its place in the list, so days that arrive as 3, 1, 2
    // must be put in rising order before it opens.
    std::sort(days.pointer_begin(), days.pointer_end(),
              [](const auto* one, const auto* other) { return one->day() < other->day(); });
    WindowManager::getInstance().openWindow(WindowManager::FreshTargetWindow);
}

void rseFinishNewTask(const wire::RseFinishNewTask& answer) {
    if (!answer.success())
        return CommunicateWatcher::tellOfFailure();
    // The player may have closed the window while the answer was on its way; then there is nothing
    // to update.
    if (auto* window = WindowManager::getInstance().getCurrentWindowOpened<Wnd_FreshTargetLoopup>(
            WindowManager::FreshTargetWindow))
        window->onFinishNewTask(answer.day(), answer.taskid());
}

void rseLuckyOnlineAward_hd(const wire::RseLuckyOnlineAward& answer) {
    // Here 0 means success and another number is the error to show, unlike the plain yes or no of
    // rseFinishNewTask.
    if (answer.succ() != 0)
        return InnerActivitySystem::showErrMsg(answer.succ());
    GlobalReference::showOnlineAward();
    // A null pointer stands for an answer that names no further reward.
    GlobalReference::setOnlineAwardInfo(answer.has_nextreward() ? &answer.nextreward() : nullptr);
}

} // namespace

void CommunicateWatcher::bindTutorialHandlers() {
    Transport::RegisterHandlers(rseNewTask, rseFinishNewTask, rseLuckyOnlineAward_hd);
}
