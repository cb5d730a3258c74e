#pragma once

#include "core/DialogOptions.h"
#include "platform/display/MovieClip.h"

/// What the message box and the question box share: they spring up over a blocker of their own, above all windows.
/// A box belongs to its layer.
class Box : public platform::Sprite {
public:
    /// On the top layer if none is given.
    static Box& open(platform::Sprite* layer, Dim dim);

    platform::MovieClip& artwork() const { return *_artwork; }
    /// To be called from a listener of one of its parts: the event keeps the box alive until it has passed.
    void close();

private:
    void springUp();

    std::shared_ptr<platform::MovieClip> _artwork;
    Blocker _blocker;
};
