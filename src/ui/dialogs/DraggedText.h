#pragma once

#include "platform/text/TextField.h"
#include "ui/controls/DragGesture.h"
#include "ui/controls/ScrollBar.h"

/// A text that follows the finger, and slides back when it was dragged past an end. It works the symbol "draggedText".
/// Unlike a `TextFieldScroll` it paints only the lines in view, so that pages of any length open fast and stay sharp.
class DraggedText : public platform::Tracked {
public:
    explicit DraggedText(platform::Sprite& artwork);

    void setText(std::string_view text);
    void setHtmlText(std::string_view markup);

private:
    void rewind();
    void onMove();
    void onRelease();
    void onWheel(platform::MouseEvent& wheel);

    double top() const { return _top; }
    void setTop(double top);
    double nearestResting(double top) const;

    platform::Sprite& _view;
    platform::TextField& _field;
    ScrollBar& _bar;
    DragGesture _gesture;
    double _top = 0;             ///< of the text: 0 at first, less as the player reads on
    std::optional<double> _grip; ///< the top less the finger's travel, while it drags
};
