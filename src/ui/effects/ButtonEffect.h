#pragma once

namespace platform {
class DisplayObject;
}

/// Makes things answer a touch. They shrink and grow about their origin, so the layout gives them `origin="center"`.
class ButtonEffect {
public:
    /// From now on it brightens and shrinks a little while it is pressed.
    static void registEffect(platform::DisplayObject& button);
    static void removeEffect(platform::DisplayObject& button);

    /// One short pop, for a figure that has changed.
    static void playBigSmallEffect(platform::DisplayObject& object);
    /// Lights up something that is otherwise transparent, and lets it fade.
    static void flash(platform::DisplayObject& glow);
};
