#pragma once

#include "core/DialogOptions.h"
#include "platform/display/Sprite.h"

/// What the message box and the question box share: they spring up over a blocker of their own, above all windows.
/// A box belongs to its layer.
class Box : public platform::Sprite {
public:
    /// Shows a "messageWindow" that has been filled, on the top layer if none is given.
    static Box& open(const platform::SpritePtr& artwork, platform::Sprite* layer, Dim dim);

    /// To be called from a listener of one of its parts: the event keeps the box alive until it has passed.
    void close();

private:
    void springUp(platform::Sprite& artwork);

    Blocker _blocker;
};
