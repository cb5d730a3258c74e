#include "ui/GiftWindow.h"

#include "ui/WindowManager.h"

void POPUPS::showGiftWindow(int tab) {
    if (WindowManager::hasWindow(WindowManager::GiftWindow))
        WindowManager::getInstance().openWindow(WindowManager::GiftWindow, tab);
}
