/*
 * Opens the game error panel on an uncaught error, provided that listening is on and no error has
 * been noted before. The watcher is registered once and then stays, so stopping merely clears the
 * flag that it checks.
 */
#include "ui/debug/ErrorWatch.h"

#include "core/util/ApplicationInfoDesc.h"
#include "platform/foundation/Log.h"
#include "ui/dialogs/GameErrorPanel.h"

#include <utility>

namespace {

bool exitsOnError = false;
bool isListeningForErrors = false;

void onUncaughtError(const std::string&) {
    // What fails in every frame would otherwise bury the screen under panels.
    if (isListeningForErrors && !std::exchange(GlobalReference::ErrOccured, true))
        GameErrorPanel::Show();
}

} // namespace

// Read when listening starts, so a change does not affect listening that has already begun.
void GlobalReference::setErrExitFun(bool on) {
    exitsOnError = on && ApplicationInfoDesc::mayEndItself();
}

void GlobalReference::startListeningErr() {
    if (!exitsOnError)
        return;
    static bool isWatching = false;
    if (!std::exchange(isWatching, true))
        platform::watchUncaughtErrors(onUncaughtError);
    isListeningForErrors = true;
}

void GlobalReference::stopListeningErr() {
    isListeningForErrors = false;
}
