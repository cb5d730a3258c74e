/*
 * Shows a message with a button that runs the action given to the latest `Update`. If that action
 * is empty, the button and its caption are hidden.
 */
#include "game/hud/UIWarning.h"

#include "platform/text/TextField.h"

using namespace platform;

UIWarning::UIWarning(const std::string& stopCaption) : HudSheet("WARNING_CLIP") {
    if (!stopCaption.empty())
        get<TextField>("stop_tf").setText(stopCaption);
    get("stopButton").addEventListener(MouseEvent::click, this, &UIWarning::onStop);
}

void UIWarning::Update(const std::string& message, Action stop) {
    get<TextField>("xs_tf").setHtmlText(message);
    _buttonAction = std::move(stop);
    if (_buttonAction)
        return;
    get("stopButton").setVisible(false);
    get("stop_tf").setVisible(false);
}

// A tap counts only while there is both an action and a message; with an empty text it does
// nothing.
void UIWarning::onStop() {
    // A copy, since the action writes a last message.
    if (const Action stop = _buttonAction; stop && !get<TextField>("xs_tf").text().empty())
        stop();
}
