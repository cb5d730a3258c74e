/*
 * Hands the game's messages, questions, errors and waiting notes to the boxes that show them. Only
 * ErrorMessage does more: it also records the text and can end the game.
 */
#include "ui/Dialogs.h"

#include "core/util/ApplicationInfoDesc.h"
#include "net/ErrorManager.h"
#include "ui/GameExitPlatform.h"
#include "ui/debug/ErrorWatch.h"
#include "ui/dialogs/Confirm.h"
#include "ui/dialogs/ERRORMESSAGE.h"
#include "ui/dialogs/MESSAGE.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

void GLOBAL::Message(const std::string& text, const MessageOptions& options) {
    MESSAGE::Show(text, options);
}

void GLOBAL::confirm(const std::string& text, const ConfirmOptions& options) {
    Confirm::Show(text, options);
}

void GLOBAL::ErrorMessage(const std::string& text, ErrorKind kind) {
    GlobalReference::startListeningErr();
    ErrorManager::addError(text);
    ERRORMESSAGE::Show(text, kind);
    // Comes last, so the text is recorded and shown before the game ends. Unless both conditions
    // hold, the game goes on behind the message.
    if (GlobalReference::ErrOccured && ApplicationInfoDesc::mayEndItself())
        GameExitPlatform::exitGame();
}

void GLOBAL::WaitShow(WaitText text) {
    PLEASEWAIT::Show(text);
}

void GLOBAL::WaitHide() {
    PLEASEWAIT::Hide();
}
