#pragma once

#include <memory>

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform

namespace GLOBAL {

using Layer = std::shared_ptr<platform::Sprite>;
inline Layer ROOT_;
/// From bottom to top.
inline Layer _layerMap, _layerUI, _layerWindows, _layerBroadCast, _layerMessages, _layerTop, _layerTip, _layerLoading;

} // namespace GLOBAL

/// Makes the root and the eight layers of `GLOBAL` inside `game`, and points windows and tips at theirs.
void buildLayersIn(platform::Sprite& game);
/// The same anew, for the next base: all that the old layers held goes with them.
void renewLayers();

/// Takes a panel off its layer. It lives until the handler that runs has ended, which may be its own. Null does
/// nothing.
void dismiss(platform::DisplayObject* panel);

/// One of those layers. Until the game has built them, all dialogs share the layer of the login windows.
platform::Sprite& layerOrLogin(const GLOBAL::Layer& layer);
