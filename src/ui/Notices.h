#pragma once

#include "ui/WindowArguments.h"

#include <string>

/// Long texts, and the server's errors.
namespace GlobalFunction {

/// Help or news. Nothing happens while another text is open.
void openLongTextInfoWindow(std::string title, std::string text, LongTextArguments::Kind kind = {});
std::string getErrMsgByType(int code);
/// Lets the assistant tell a server's error, if there is a text for it. An action that is given has to call
/// `POPUPS::Next` itself.
void showErrMsg(int code, Action onOk = {}, Action onClose = {});

} // namespace GlobalFunction
