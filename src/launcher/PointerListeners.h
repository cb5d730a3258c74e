#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/display/InputEvents.h"

/// Listening to the mouse where there is one, and else to fingers. `handler` takes no event.
namespace PlatformManager {

platform::EventType<> pointerDown();
platform::EventType<> pointerUp();
platform::EventType<> pointerMove();

void addMouseClickListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(platform::MouseEvent::mouseDown, owner, handler);
}
void addMouseDownListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(pointerDown(), owner, handler);
}
void addMouseUpListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(pointerUp(), owner, handler);
}
void addMouseMoveListener(platform::DisplayObject& target, auto* owner, auto handler) {
    target.addEventListener(pointerMove(), owner, handler);
}
void removeMouseClickListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(platform::MouseEvent::mouseDown, owner, method);
}
void removeMouseDownListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(pointerDown(), owner, method);
}
void removeMouseUpListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(pointerUp(), owner, method);
}
void removeMouseMoveListener(platform::DisplayObject& target, auto* owner, auto method) {
    target.removeEventListener(pointerMove(), owner, method);
}

} // namespace PlatformManager
