/*
 * Sends the player's answer and the rating report to the server, and handles the server's messages
 * on both. `bindAccountHandlers` must run before those messages can reach the handlers here.
 */
#include "features/account/AccountExchanges.h"

#include "net/Transport.h"
#include "session.pb.h"
#include "ui/WindowManager.h"

void CommunicateWatcher::rceVerificationQuestion_hd(int questionId, int answer) {
    wire::RceVerificationAnswer report;
    report.set_questionid(questionId);
    report.set_answer(answer);
    Transport::Send(report);
}

void CommunicateWatcher::reportRating() {
    Transport::Send(wire::RceEvaluate());
}

namespace {

void rseVerificationQuestion_hd(const wire::RseVerificationQuestion& question) {
    WindowManager& windows = WindowManager::getInstance();
    // The announcement is closed first, so that it is not open together with the question.
    windows.closeWindow(WindowManager::AnnouncementWindow);
    windows.openWindow(WindowManager::VerifyQuestionWindow, question);
}

/// Nobody waits for the answer to a rating.
void rseEvaluate_hd(const wire::RseEvaluate&) {}

} // namespace

void CommunicateWatcher::bindAccountHandlers() {
    Transport::RegisterHandlers(rseVerificationQuestion_hd, rseEvaluate_hd);
}
