#pragma once

#include "features/tutorial/Lesson.h"
#include "platform/graphics/Image.h"
#include "ui/controls/HudSheet.h"

/// The tutorial's speech: a slip of text along the foot of the screen, and the speaker on a flickering field monitor.
/// Taps fall through it, unless it waits for one.
class TUTORIALPOPUPMC : public HudSheet {
public:
    TUTORIALPOPUPMC();

    /// The text is markup. Without any, the pop-up hides.
    void Say(const std::string& text, Speaker speaker = Speaker::Adviser, bool blocker = false);
    /// `advance` is called once: at a tap, or after five seconds.
    void setClickAdvance(std::function<void()> advance);
    /// If it would cover this part of the stage, its monitor shrinks, or it moves to the top of the screen.
    void keepClearOf(const platform::Rect& area);

private:
    void flicker();

    platform::ImagePtr _picture;
    int _frame = 0;
    platform::Tracked _waitForTap;
};
