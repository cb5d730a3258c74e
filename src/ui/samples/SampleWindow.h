#pragma once

#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

/// Opens a window that exists only as a sample, and so has no row in the table of windows.
template <class Window>
void openSampleWindow(WindowManager::Name name) {
    WindowManager::getInstance().addNewWidowPool(name, WindowManager::make<Window>);
    WindowManager::getInstance().openWindow(name);
}
