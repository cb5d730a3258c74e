#include "core/NotBuiltYet.h"
#include "features/generals/AdmiralSystem.h"

void AdmiralSystem::opeAdmiralWindow() {
    notBuiltYet("AdmiralSystem::opeAdmiralWindow");
}

void AdmiralSystem::openAdmiralCenterWindow() {
    notBuiltYet("AdmiralSystem::openAdmiralCenterWindow");
}

void AdmiralSystem::openAttackPanel() {
    notBuiltYet("AdmiralSystem::openAttackPanel");
}

void AdmiralSystem::closeAttackPanel() {
    notBuiltYet("AdmiralSystem::closeAttackPanel");
}
