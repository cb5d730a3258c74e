#pragma once

#include "core/DialogOptions.h"

/// The veil that darkens what lies beneath a dialog, and takes every touch that is meant for it.
class Dimmer {
public:
    /// On top of a layer, as large as the game.
    static platform::DisplayObject& addTo(platform::Sprite& layer, Dim dim = Dim::Normal);
    /// On top of something that is centred on the screen, and so large that it covers a screen of any shape.
    static platform::DisplayObject& addAllAround(platform::Sprite& container);
};
