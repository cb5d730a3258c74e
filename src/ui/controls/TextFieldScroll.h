#pragma once

#include "platform/text/TextField.h"
#include "ui/controls/ScrollBar.h"
#include "ui/controls/SettlingScroller.h"

/// A text of any length that is dragged up and down inside the box that the layout gave its field.
///
///     TextFieldScroll& _story = TextFieldScroll::InitPage(field("story"));
///     _story.setHtmlText(text);
class TextFieldScroll : public SettlingScroller {
public:
    /// Where a text rests that is shorter than the box.
    enum class Rest { Bottom, Top };

    /// The scroller takes the field's place and name. The field moves inside, and is as high as its text from then on.
    static TextFieldScroll& Init(platform::TextField& field, Rest rest = Rest::Bottom,
                                 std::optional<platform::Size> size = std::nullopt);
    /// For help, rules and news: a thumb shows that there is more to read, and a text that fits does not move at all.
    static TextFieldScroll& InitPage(platform::TextField& field);

    void setText(std::string_view text);
    void setHtmlText(std::string_view markup);
    /// For a log: adds a plain line and shows the end, unless the player is holding the text.
    void appendLine(const std::string& line);
    void showEnd() { jumpTo(std::min(farEnd(), 0.0)); }

    /// Whoever changes the text through this calls `rejust` afterwards.
    platform::TextField& textField() const { return *_field; }
    /// Puts the text at the top if that is where it rests, and else within its bounds.
    void rejust();

private:
    void onWheel(double steps) override;
    void onScrolled() override;

    double farEnd() const { return viewLength() - _field->height(); }
    double restingPlace() const override;

    platform::TextFieldPtr _field;
    Rest _rest = Rest::Bottom;
    ScrollBar* _pageBar = nullptr;
};
