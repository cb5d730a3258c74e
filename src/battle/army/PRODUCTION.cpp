/*
 * Hands the producer to the production window as a weak reference, which owns nothing.
 */
#include "battle/army/PRODUCTION.h"

#include "buildings/kinds/BuildingProducer.h"
#include "ui/WindowManager.h"

void PRODUCTION::Show(BuildingProducer& producer) {
    WindowManager::getInstance().openWindow(WindowManager::ZaobingWindow, platform::Weak(&producer));
}
