#pragma once

#include "platform/display/Drawing.h"
#include "platform/display/InputEvents.h"
#include "platform/text/TextBlock.h"
#include "platform/text/TextEditor.h"
#include "platform/time/Clock.h"

namespace platform {

/// Which edge of a field stays where it is when the field takes the size of its text.
/// A field that wraps its words keeps its width and only takes the height.
enum class AutoSize { None, Left, Center, Right };

/// What the player can do with a field's text.
enum class Editing { None, Select, Type };

/// A box with a text in it, plain or marked up. Setting the text that it already shows costs nothing.
class TextField : public Drawing, public TextReceiver {
public:
    using TextEvent = ValueEvent<std::string>;

    /// A link was clicked; the value is its `href` without a leading "event:".
    static constexpr EventType<TextEvent> link{"link", Bubbles::Yes};
    /// The value is about to be inserted. A listener may prevent that, or change the field's limits first.
    static constexpr EventType<TextEvent> textInput{"textInput", Bubbles::Yes};
    /// The player, not the code, has changed the text.
    static constexpr EventType<> change{"change", Bubbles::Yes};

    explicit TextField(Size size = {100, 100}, const TextFormat& format = {}) : _size(size), _format(format) {}

    /// Without any markup.
    const std::string& text() const { return _content.text; }
    void setText(std::string_view text) { setContent(StyledText::plain(text)); }
    /// See `StyledText::fromMarkup`. What other players wrote goes through `escapeMarkup` first.
    void setHtmlText(std::string_view markup) { setContent(StyledText::fromMarkup(markup)); }
    const StyledText& styledText() const { return _content; }

    const TextFormat& format() const { return _format; }
    void setFormat(const TextFormat& format);
    /// These two also overrule what the markup of the present text says.
    void setTextColor(Color color);
    void setFontSize(double size);
    void setFont(Font font) { reformat(&TextFormat::font, font); }
    void setAlign(Align align) { reformat(&TextFormat::align, align); }

    // Size and scrolling

    /// These change the box, not the letters.
    void setWidth(double width) override;
    void setHeight(double height) override;
    void setAutoSize(AutoSize autoSize);
    Rect bounds() const override { return {0, 0, _size.width, _size.height}; }

    /// Of the text as it shows, so after any shrinking.
    double textWidth() const { return block().extent().width; }
    double textHeight() const { return block().extent().height; }
    int numLines() const { return block().lineCount(); }
    double shownFontSize() const { return block().fontSize(); }
    bool isCutShort() const { return block().isCutShort(); }

    /// How far a text that is higher than its box has been moved up.
    double scrollY() const { return _scroll.y; }
    double maxScrollY() const;
    void setScrollY(double distance) { scrollTo({_scroll.x, distance}); }

    // Input. The limits hold for what the player types, not for what the code sets.

    void setEditing(Editing editing);
    void setDisplayAsPassword(bool hides);
    /// In UTF-16 units; 0 for no limit.
    void setMaxChars(int length) { _editor.maxLength = length; }
    /// See `TextEditor::allowed`.
    void setRestrict(std::string allowed) { _editor.allowed = std::move(allowed); }
    /// Whether Enter makes a new line.
    void setMultiline(bool multiline) { _editor.takesLineBreaks = multiline; }
    bool hasFocus() const;
    void takeFocus();
    void select(std::size_t anchor, std::size_t caret);
    void selectAll() { select(0, text().size()); }
    /// What stays when the player types or pastes something now.
    std::string textBesideSelection() const { return _editor.textBesideSelection(); }

    bool takesText() const override { return _editing != Editing::None; }
    void typeText(const std::string& text) override;
    void pressKey(const KeyboardEvent& key) override;

protected:
    void paint(cairo_t* cr) const override;
    Rect paintedBounds() const override;
    RasterCache::Savings savings() const override;
    bool isInteractive() const override { return true; }

private:
    template <class T>
    void reformat(T TextFormat::*property, T value) {
        TextFormat format = _format;
        format.*property = value;
        setFormat(format);
    }

    template <class T>
    void unstyle(std::optional<T> TextStyle::*property);
    void setContent(StyledText content);
    void typeset();
    const TextBlock& block() const;
    Rect visibleArea() const;
    void scrollTo(Point scroll);
    void followLink(MouseEvent& click);

    // TextFieldInput.cpp
    void onPress(MouseEvent& press);
    void onDrag(MouseEvent& move);
    void onFocusOut();
    void useShortcut(char letter);
    std::optional<std::size_t> placeAfter(Key key) const;
    void erase(std::size_t upTo);
    void showEdit();
    void showCaret();
    void paintSelection(cairo_t* cr) const;
    std::size_t shownPlace(std::size_t place) const;
    std::size_t placeAt(Point inBlock) const;

    Size _size;
    TextFormat _format;
    StyledText _content;
    AutoSize _autoSize = AutoSize::None;
    Point _scroll;
    mutable std::optional<TextBlock> _block; ///< made when it is first needed

    Editing _editing = Editing::None;
    TextEditor _editor;
    bool _isPassword = false;
    bool _caretIsLit = false;
    Timer _blink;
};

using TextFieldPtr = std::shared_ptr<TextField>;

} // namespace platform
