#include "launcher/PointerListeners.h"

#include "platform/device/Device.h"

using namespace platform;

namespace {

EventType<> byDevice(EventType<MouseEvent> mouse, EventType<TouchEvent> touch) {
    return {Device::processor() == "x86" ? mouse.name : touch.name};
}

} // namespace

EventType<> PlatformManager::pointerDown() {
    return byDevice(MouseEvent::mouseDown, TouchEvent::touchBegin);
}
EventType<> PlatformManager::pointerUp() {
    return byDevice(MouseEvent::mouseUp, TouchEvent::touchEnd);
}
EventType<> PlatformManager::pointerMove() {
    return byDevice(MouseEvent::mouseMove, TouchEvent::touchMove);
}
