// The part of a text field that a player types into: focus, keys, caret and selection.

#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Strings.h"
#include "platform/graphics/Canvas.h"
#include "platform/text/TextField.h"

#include <utility>

namespace platform {
namespace {

constexpr Duration blinkTime = 530ms;
constexpr double caretWidth = 1.5;
constexpr Color caretColor = 0xf6cf6a;
constexpr Color selectionColor{0xd99a2b, 0.55};
// Three bytes in UTF-8. shownPlace() multiplies by this and placeAt() divides by it.
constexpr std::size_t bulletBytes = std::string_view("•").size();
constexpr double farAside = 1e5;

} // namespace

void TextField::setEditing(Editing editing) {
    _editing = editing;
    addEventListener(MouseEvent::mouseDown, this, &TextField::onPress);
    addEventListener(MouseEvent::mouseMove, this, &TextField::onDrag);
    addEventListener(MouseEvent::doubleClick, this, &TextField::selectAll);
    addEventListener(FocusEvent::focusIn, this, &TextField::showCaret);
    addEventListener(FocusEvent::focusOut, this, &TextField::onFocusOut);
    // block() turns shrinking off while takesText() holds, so the lines have to be set again.
    typeset();
}

void TextField::setDisplayAsPassword(bool hides) {
    if (std::exchange(_isPassword, hides) != hides)
        typeset();
}

bool TextField::hasFocus() const {
    return takesText() && stage() && stage()->input().focus() == this;
}

void TextField::takeFocus() {
    Stage::current().input().setFocus(this);
}

void TextField::typeText(const std::string& text) {
    // A listener may drop the last other pointer to the field while it is still at work here.
    const DisplayObjectPtr keptAlive = shared_from_this();
    // The event goes out before insert() reads the limits, so a listener can still change them.
    if (_editing == Editing::Type && dispatchEvent(textInput, TextEvent(text)) && _editor.insert(text))
        showEdit();
}

// The order of the cases matters: without Shift, Left and Right collapse a selection to its edge
// before placeAfter() is asked, so with 2 to 5 selected, Left goes to 2. With Shift the anchor
// stays and only the caret moves.
void TextField::pressKey(const KeyboardEvent& key) {
    if (key.key == Key::Character && key.control)
        useShortcut(key.character);
    else if (key.key == Key::Enter && _editor.takesLineBreaks)
        typeText("\n");
    else if (key.key == Key::Backspace)
        erase(_editor.previousPlace());
    else if (key.key == Key::Delete)
        erase(_editor.nextPlace());
    else if (!key.shift && _editor.hasSelection() && key.key == Key::Left)
        select(_editor.selectionBegin(), _editor.selectionBegin());
    else if (!key.shift && _editor.hasSelection() && key.key == Key::Right)
        select(_editor.selectionEnd(), _editor.selectionEnd());
    else if (const auto place = placeAfter(key.key))
        select(key.shift ? _editor.anchor() : *place, *place);
}

void TextField::onPress(MouseEvent& press) {
    const std::size_t place = placeAt(globalToLocal(press.position) + _scroll);
    select(place, place);
}

void TextField::onDrag(MouseEvent& move) {
    if (move.buttonDown && hasFocus())
        select(_editor.anchor(), placeAt(globalToLocal(move.position) + _scroll));
}

void TextField::onFocusOut() {
    _blink.stop();
    scrollTo({0, _scroll.y});
}

void TextField::useShortcut(char letter) {
    const bool mayCopy = _editor.hasSelection() && !_isPassword;
    if ((letter == 'c' || letter == 'x') && mayCopy)
        Device::setClipboard(_editor.selectedText());
    // eraseTo() ignores the place while something is selected. erase() does nothing unless text
    // may be typed, so cutting from a field that is only selectable just copies.
    if (letter == 'x' && mayCopy)
        erase(_editor.caret());
    else if (letter == 'v')
        typeText(Device::clipboard());
    else if (letter == 'a')
        selectAll();
}

std::optional<std::size_t> TextField::placeAfter(Key key) const {
    const Rect caret = block().caretAt(shownPlace(_editor.caret()));
    switch (key) {
    case Key::Left:
        return _editor.previousPlace();
    case Key::Right:
        return _editor.nextPlace();
    case Key::Up:
        // Where lines are equally high, one caret height from the centre lands in the neighbouring
        // line: a caret from 20 to 40 has its centre at 30, so Up looks at 10.
        return placeAt(caret.center() - Point{0, caret.height});
    case Key::Down:
        return placeAt(caret.center() + Point{0, caret.height});
    case Key::Home:
        return placeAt({-farAside, caret.center().y});
    case Key::End:
        return placeAt({farAside, caret.center().y});
    default:
        return std::nullopt;
    }
}

void TextField::erase(std::size_t upTo) {
    if (_editing == Editing::Type && _editor.eraseTo(upTo))
        showEdit();
}

void TextField::showEdit() {
    // Only the text is taken over, so spans of markup are lost. setContent() would not do here, as
    // it sends the caret to the end. Listeners hear of the change last, when the new block and the
    // caret are in place.
    _content = {_editor.text()};
    typeset();
    showCaret();
    dispatchEvent(change);
}

void TextField::select(std::size_t anchor, std::size_t caret) {
    _editor.select(anchor, caret);
    showCaret();
}

/// Scrolls to the caret and starts its blinking anew, so that it never hides while the player is busy.
void TextField::showCaret() {
    if (!hasFocus())
        return;
    const Rect caret = block().caretAt(shownPlace(_editor.caret()));
    // Scrolls no farther than needed: in a field of 100, a caret at 130 gives 130 + 1.5 - 100 =
    // 31.5, and one at 20 then brings it back to 20.
    scrollTo({std::min(caret.x, std::max(_scroll.x, caret.x + caretWidth - _size.width)),
              numLines() > 1 ? std::min(caret.y, std::max(_scroll.y, caret.bottom() - _size.height)) : 0});
    _caretIsLit = true;
    _blink.every(blinkTime, [this] {
        _caretIsLit = !_caretIsLit;
        repaint();
    });
}

void TextField::paintSelection(cairo_t* cr) const {
    // paint() has already shifted `cr` by the scroll, so the block's coordinates serve here. All
    // lines form one path that is filled once, so the half-clear colour does not double where they
    // overlap.
    for (const Rect& line : block().cover(shownPlace(_editor.selectionBegin()), shownPlace(_editor.selectionEnd())))
        cairo_rectangle(cr, line.x, line.y, line.width, line.height);
    setSource(cr, selectionColor);
    cairo_fill(cr);

    if (!_caretIsLit || _editing != Editing::Type || _editor.hasSelection())
        return;
    const Rect caret = block().caretAt(shownPlace(_editor.caret()));
    cairo_rectangle(cr, std::round(caret.x), caret.y, caretWidth, caret.height);
    setSource(cr, caretColor);
    cairo_fill(cr);
}

// A password shows one bullet for each character, so places in it and on the screen differ.

std::size_t TextField::shownPlace(std::size_t place) const {
    // In the password "é1", place 2 lies after one character and so becomes 3 among the bullets;
    // placeAt() takes 3 back to 2.
    return _isPassword ? toCodePoints(text().substr(0, place)).size() * bulletBytes : place;
}

std::size_t TextField::placeAt(Point inBlock) const {
    const std::size_t shown = block().placeAt(inBlock);
    return _isPassword ? toUtf8(toCodePoints(text()).substr(0, shown / bulletBytes)).size() : shown;
}

} // namespace platform
