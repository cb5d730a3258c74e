#include "launcher/PointerListeners.h"

#include "platform/device/Device.h"

using namespace platform;

EventType<> PlatformManager::byDevice(EventType<Mouse> mouse, EventType<Touch> touch) {
    return {Device::processor() == "x86" ? mouse.name : touch.name};
}
