/*
 * Connects the parts of the chat symbol to its owner: the button and Enter both lead to `send`,
 * and the text shown and typed passes through here.
 */
#include "features/social/chat/ChatBox.h"

#include "core/text/Locales.h"
#include "features/social/rules/ChatRules.h"
#include "platform/foundation/Strings.h"
#include "ui/TextTipManager.h"
#include "ui/controls/TextFieldScroll.h"

using namespace platform;

// The listeners end with `owner`, but one of them captures `this`. So the box must live as long as
// its owner and must not be moved.
ChatBox::ChatBox(Sprite& layout, Tracked* owner, const Action& send)
    : _lines(TextFieldScroll::InitPage(layout.get<TextField>("lines"))), _silence(layout.get<Sprite>("silence")),
      _input(layout.get<TextField>("input")) {
    layout.get("sendBtn").addEventListener(MouseEvent::click, owner, send);
    _input.addEventListener(KeyboardEvent::keyDown, owner, [send](KeyboardEvent& press) {
        if (press.key == Key::Enter)
            send();
    });
    // Typed text replaces the selection, so only the rest counts towards the limit. What does not
    // fit is refused whole, not cut.
    _input.addEventListener(TextField::textInput, owner, [this](TextField::TextEvent& typed) {
        if (!lineHasRoomFor(_input.textBesideSelection(), typed.value))
            typed.preventDefault();
    });
}

void ChatBox::showLines(const std::vector<std::string>& lines, const std::string& ifNone) {
    _lines.setHtmlText(join(lines, "\n"));
    // Scrolls only after the new text is set, as the end depends on it.
    _lines.showEnd();
    _silence.setVisible(lines.empty());
    _silence.get<TextField>("why").setText(ifNone);
}

bool ChatBox::requireInput() const {
    if (input().empty())
        TextTipManager::getInstance().addTip(Locales::Get("chatInfoCannotNull"));
    return !input().empty();
}

const std::string& ChatBox::input() const {
    return _input.text();
}

void ChatBox::clearInput() {
    _input.setText("");
}
