#pragma once

#include "platform/text/TextField.h"
#include "ui/controls/SettlingScroller.h"

/// A long text that is dragged up and down inside the box that the layout gave its field.
///
///     auto& story = TextFieldScroll::Init(field("story"), TextFieldScroll::Rest::Top);
///     story.textField().setHtmlText(text);
///     story.rejust();
class TextFieldScroll : public SettlingScroller {
public:
    /// Where a text rests that is shorter than the box.
    enum class Rest { Bottom, Top };

    /// The field moves inside, and from then on is as high as its text.
    static TextFieldScroll& Init(platform::TextField& field, Rest rest = Rest::Bottom,
                                 std::optional<platform::Size> size = std::nullopt);

    platform::TextField& textField() const { return *_field; }
    /// For a new text: puts it at the top if that is where it rests, and else within its bounds.
    void rejust();

private:
    void onWheel(double steps) override;

    double farEnd() const { return viewLength() - _field->height(); }
    double restingPlace() const override;

    platform::TextFieldPtr _field;
    Rest _rest = Rest::Bottom;
};
