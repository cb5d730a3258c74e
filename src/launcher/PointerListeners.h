#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/display/InputEvents.h"

/// Listening to the mouse where there is one, and else to fingers. `handler` takes no event.
namespace PlatformManager {

using Mouse = platform::MouseEvent;
using Touch = platform::TouchEvent;

platform::EventType<> byDevice(platform::EventType<Mouse> mouse, platform::EventType<Touch> touch);

void addMouseClickListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(Mouse::mouseDown, owner, handler);
}
void addMouseDownListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(byDevice(Mouse::mouseDown, Touch::touchBegin), owner, handler);
}
void addMouseUpListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(byDevice(Mouse::mouseUp, Touch::touchEnd), owner, handler);
}
void addMouseMoveListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(byDevice(Mouse::mouseMove, Touch::touchMove), owner, handler);
}
void removeMouseClickListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(Mouse::mouseDown, owner, method);
}
void removeMouseDownListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(byDevice(Mouse::mouseDown, Touch::touchBegin), owner, method);
}
void removeMouseUpListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(byDevice(Mouse::mouseUp, Touch::touchEnd), owner, method);
}
void removeMouseMoveListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(byDevice(Mouse::mouseMove, Touch::touchMove), owner, method);
}

} // namespace PlatformManager
