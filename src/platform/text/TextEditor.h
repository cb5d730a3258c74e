#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace platform {

/// A text with a caret and a selection, and the rules for what a player may put into it. Places are byte offsets.
class TextEditor {
public:
    /// The characters that may be typed, with ranges: "a-zA-Z0-9@._\-". A leading '^' turns it round. Empty: all.
    std::string allowed;
    /// In UTF-16 units; 0 for no limit.
    int maxLength = 0;
    bool takesLineBreaks = false;

    const std::string& text() const { return _text; }
    /// The rules do not hold for this. The caret goes to the end.
    void setText(std::string text);

    std::size_t caret() const { return _caret; }
    std::size_t anchor() const { return _anchor; }
    std::size_t selectionBegin() const { return std::min(_anchor, _caret); }
    std::size_t selectionEnd() const { return std::max(_anchor, _caret); }
    bool hasSelection() const { return _anchor != _caret; }
    std::string selectedText() const { return _text.substr(selectionBegin(), selectionEnd() - selectionBegin()); }
    /// What stays when the player types or pastes something now.
    std::string textBesideSelection() const { return _text.substr(0, selectionBegin()) + _text.substr(selectionEnd()); }
    void select(std::size_t anchor, std::size_t caret);

    /// One character before and after the caret, as far as the text goes.
    std::size_t previousPlace() const;
    std::size_t nextPlace() const;

    /// Puts what the rules let through in place of the selection. Both say whether the text has changed.
    bool insert(std::string_view typed);
    /// Removes the selection or, without one, all from the caret to `place`.
    bool eraseTo(std::size_t place);

private:
    bool accepts(char32_t character) const;
    void replaceSelection(std::string_view with);

    std::string _text;
    std::size_t _anchor = 0;
    std::size_t _caret = 0;
};

} // namespace platform
