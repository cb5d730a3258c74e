/*
 * Keeps two text fields each in one of two states, told apart by `isStarted`: showing a grey tip,
 * or holding the player's own text. `showTip` enters the first state and `fill` the second. A
 * mouse press, a key or text input goes through `touch`, which leaves the tip behind; losing the
 * focus while empty brings it back. `check` copies the fields into `name` and `mima`, which the
 * windows read once it has returned true.
 */
#include "launcher/windows/AccountInput.h"

#include "core/text/Locales.h"
#include "platform/display/Sprite.h"
#include "platform/foundation/Strings.h"

using namespace platform;

namespace {

constexpr Color tipColor = 0x999999;
constexpr Color typedColor = 0xffffff;
constexpr int shortest = 6;
constexpr int longest = 20;

// Counts UTF-16 units with both limits included: 6 and 20 pass, 5 and 21 do not.
bool hasAllowedLength(std::string_view text) {
    const int length = utf16Length(text);
    return length >= shortest && length <= longest;
}

} // namespace

AccountInput::AccountInput(const Sprite& layout, Mode mode)
    : _mode(mode), _name{.field = layout.get<TextField>("zhanghaoName_tf"),
                         .tipKey = "accoutInputTip",
                         .registerCharacters = "a-zA-Z0-9@._\\-"},
      _password{.field = layout.get<TextField>("zhanghaoMima_tf"),
                .tipKey = "passwordInputTip",
                .registerCharacters = "a-zA-Z0-9",
                .isSecret = true},
      _message(layout.get<TextField>("tipInfo1_tf")) {
    _message.setText("");
    for (Entry* entry : {&_name, &_password}) {
        showTip(*entry);
        listenTo(*entry);
    }
}

void AccountInput::takeFocus() {
    (_name.isStarted ? _password : _name).field.takeFocus();
}

bool AccountInput::check() {
    // Both members are overwritten even if the check then fails. While a tip shows they receive
    // its text, which is why `hasInput` looks at `isStarted` as well as at the field.
    name = replaceAll(_name.field.text(), " ", "");
    mima = _password.field.text();
    if (!_name.hasInput() || !_password.hasInput()) {
        showMessage("normalAccountTup");
        return false;
    }
    if (_mode == Mode::Register && !(hasAllowedLength(name) && hasAllowedLength(mima))) {
        showMessage("inputLegthError");
        return false;
    }
    return true;
}

void AccountInput::showMessage(std::string_view key) {
    _message.setText(Locales::Get(key));
}

void AccountInput::listenTo(Entry& entry) {
    const auto onTouch = [this, &entry] { touch(entry); };
    entry.field.addEventListener(MouseEvent::mouseDown, this, onTouch);
    entry.field.addEventListener(KeyboardEvent::keyDown, this, onTouch);
    entry.field.addEventListener(TextField::textInput, this, onTouch); // an input method presses no keys
    entry.field.addEventListener(FocusEvent::focusOut, this, [this, &entry] {
        if (entry.field.text().empty())
            showTip(entry);
    });
}

void AccountInput::setZhanghao(const std::string& text) {
    _name.field.setTextColor(typedColor);
    fill(_name, text);
}

// The colour is set on each touch because a password from `setMima` is started but still grey. The
// text is cleared only on the first touch, so later ones keep what has been typed.
void AccountInput::touch(Entry& entry) {
    entry.field.setTextColor(typedColor);
    if (!entry.isStarted)
        fill(entry, "");
}

void AccountInput::fill(Entry& entry, const std::string& text) {
    entry.isStarted = true;
    entry.field.setRestrict(_mode == Mode::Register ? entry.registerCharacters : "");
    entry.field.setDisplayAsPassword(entry.isSecret);
    entry.field.setText(text);
}

void AccountInput::showTip(Entry& entry) {
    entry.isStarted = false;
    entry.field.setRestrict("");
    // A tip has to be readable in the password field too, so the masking that `fill` turned on is
    // taken off.
    entry.field.setDisplayAsPassword(false);
    entry.field.setTextColor(tipColor);
    entry.field.setText(Locales::Get(entry.tipKey));
    entry.field.select(0, 0); // a caret behind the tip would make it look typed
}
