/*
 * Keeps a text and two byte offsets, anchor and caret, with the selection between them. Typed text
 * is filtered character by character, cut to the room that is left and only then put in place of
 * the selection; erasing also ends in replaceSelection(), which leaves both offsets behind what
 * was put in. setText() passes no filter.
 */
#include "platform/text/TextEditor.h"

#include "platform/foundation/Strings.h"

namespace platform {
namespace {

bool continuesCharacter(char byte) {
    return (byte & 0xc0) == 0x80;
}

bool isAllowed(char32_t character, std::u32string_view rules) {
    bool allows = true;
    // The last rule that matches decides. In "a-z^q", q is let in by the range and refused again
    // after the '^'. A leading '^' starts from yes, so "^0-9" refuses only digits.
    bool verdict = rules.empty() || rules.front() == '^';
    const auto takeCharacter = [&rules] {
        if (rules.size() > 1 && rules.front() == '\\')
            rules.remove_prefix(1);
        const char32_t taken = rules.front();
        rules.remove_prefix(1);
        return taken;
    };
    while (!rules.empty()) {
        if (rules.front() == '^') {
            allows = !allows;
            rules.remove_prefix(1);
            continue;
        }
        const char32_t first = takeCharacter();
        char32_t last = first;
        if (rules.size() > 1 && rules.front() == '-') {
            rules.remove_prefix(1);
            last = takeCharacter();
        }
        if (character >= first && character <= last)
            verdict = allows;
    }
    return verdict;
}

} // namespace

void TextEditor::setText(std::string text) {
    _text = std::move(text);
    _anchor = _caret = _text.size();
}

void TextEditor::select(std::size_t anchor, std::size_t caret) {
    _anchor = std::min(anchor, _text.size());
    _caret = std::min(caret, _text.size());
}

std::size_t TextEditor::previousPlace() const {
    std::size_t place = _caret;
    while (place > 0 && continuesCharacter(_text[--place])) {
    }
    return place;
}

std::size_t TextEditor::nextPlace() const {
    std::size_t place = _caret;
    // At the end this reads the string's closing null, which continues no character, so the loop
    // stops there.
    while (place < _text.size() && continuesCharacter(_text[++place])) {
    }
    return place;
}

bool TextEditor::insert(std::string_view typed) {
    std::u32string characters = toCodePoints(typed);
    std::erase_if(characters, [this](char32_t character) { return !accepts(character); });
    std::string addition = toUtf8(characters);
    // Selected text counts as room: with a limit of 10 and 8 units, 3 of them selected, 5 more
    // fit. Text set by code may already exceed the limit, hence the 0.
    if (maxLength > 0)
        addition = truncateUtf16(addition, std::max(0, maxLength - utf16Length(textBesideSelection())));
    if (addition.empty())
        return false;
    replaceSelection(addition);
    return true;
}

bool TextEditor::eraseTo(std::size_t place) {
    if (!hasSelection())
        select(place, _caret);
    if (!hasSelection())
        return false;
    replaceSelection("");
    return true;
}

bool TextEditor::accepts(char32_t character) const {
    if (character == '\n')
        return takesLineBreaks;
    return character >= ' ' && character != 0x7f && isAllowed(character, toCodePoints(allowed));
}

void TextEditor::replaceSelection(std::string_view with) {
    const std::size_t begin = selectionBegin();
    _text.replace(begin, selectionEnd() - begin, with);
    _anchor = _caret = begin + with.size();
}

} // namespace platform
