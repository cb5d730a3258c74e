#pragma once

#include "features/tutorial/Lesson.h"
#include "platform/display/Sprite.h"

/// The hand that points at what is to be tapped. It stands at the edge of the thing, and its fingertip lies on it; it
/// takes no input, and hides while the thing does not show. Where the screen has no room for it, it points from above.
class TutorialFinger : public platform::Sprite {
public:
    explicit TutorialFinger(Aim aim);

    /// What the thing and the hand take up on the stage; empty while they do not show.
    platform::Rect reach() const { return _reach; }

private:
    void follow();
    void standAt(const platform::Rect& thing, Anchor anchor);

    const Aim _aim;
    platform::Sprite& _hand;
    platform::Rect _reach;
};
