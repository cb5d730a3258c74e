#pragma once

#include "core/DialogOptions.h"

/// While there is a blocker, map and HUD take no input.
namespace GLOBAL {

/// Its dim goes on top of the layer, the windows layer if none is given.
Blocker BlockerAdd(platform::Sprite* layer = nullptr, Dim dim = Dim::Normal);
/// Does nothing if that blocker is already gone.
void BlockerRemove(const Blocker& blocker);
/// Removes the newest, whoever added it.
void BlockerRemove();
void BlockerRemoveAll();
/// Runs now, or when the last blocker goes; a later call takes the place of one that waits.
void BlockerCallback(Action callback);
bool BlockerActive();

} // namespace GLOBAL
