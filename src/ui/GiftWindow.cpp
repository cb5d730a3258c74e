/*
 * Opens the gift window through the window manager, with the tab as its argument.
 */
#include "ui/GiftWindow.h"

#include "ui/WindowManager.h"

void POPUPS::showGiftWindow(int tab) {
    WindowManager::getInstance().openWindow(WindowManager::GiftWindow, tab);
}
