#pragma once

#include "core/Action.h"
#include "platform/foundation/Lifetime.h"

#include <string>
#include <vector>

class TextFieldScroll;

namespace platform {
class Sprite;
class TextField;
} // namespace platform

/// The lines, the input and the send button of the symbol "chatBox". It is a member of its window or panel.
class ChatBox {
public:
    /// `send` is called at the button and at the Enter key, for as long as `owner` lives.
    ChatBox(platform::Sprite& layout, platform::Tracked* owner, const Action& send);

    /// Markup, oldest first; the newest comes into view. `ifNone` is shown instead of no line at all.
    void showLines(const std::vector<std::string>& lines, const std::string& ifNone);

    /// False, with a tip, while nothing is typed.
    bool requireInput() const;
    const std::string& input() const;
    void clearInput();

private:
    TextFieldScroll& _lines;
    platform::Sprite& _silence;
    platform::TextField& _input;
};
