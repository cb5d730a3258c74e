/*
 * Passes long texts to their window, and turns the server's error codes into messages from the
 * assistant.
 */
#include "ui/Notices.h"

#include "core/text/Locales.h"
#include "ui/AssistantPopup.h"
#include "ui/WindowManager.h"

void GlobalFunction::openLongTextInfoWindow(std::string title, std::string text, LongTextArguments::Kind kind) {
    WindowManager::getInstance().openWindow(WindowManager::LONG_TEXT_WINDOW,
                                            LongTextArguments{std::move(title), std::move(text), kind});
}

std::string GlobalFunction::getErrMsgByType(int code) {
    // Code 12, for example, looks up "qv_error_12".
    return Locales::Get("qv_error_" + std::to_string(code));
}

void GlobalFunction::showErrMsg(int code, Action onOk, Action onClose) {
    const std::string text = getErrMsgByType(code);
    // Without a text no box opens and neither action runs, so the caller cannot count on them to
    // go on.
    if (text.empty())
        return;
    POPUPS::DisplayZerlbot(
        Locales::Get("qv_error_title"), text,
        {.button = Locales::Get("btn_ok"), .action = std::move(onOk), .closeAction = std::move(onClose)});
}
